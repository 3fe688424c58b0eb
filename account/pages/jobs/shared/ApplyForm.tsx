import { Button, Stack, Textarea } from '@mantine/core';
import type { FormEvent } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { applyToJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import type { Loaded } from '../../../shared/useLoaded';

interface ApplyFormProps {
  jobId: number;
  onSettled: Loaded<unknown>['reload'];
  onApplied(): void;
}

export function ApplyForm({ jobId, onSettled, onApplied }: ApplyFormProps) {
  const t = useTexts();
  const [application, setApplication] = usePersistedState(`application ${jobId}`, { cover_note: '' });
  const { busy, failure, run } = useActions({ reload: onSettled });
  function apply(event: FormEvent) {
    event.preventDefault();
    void run('apply', async (once) => {
      await once(applyToJob, { id: jobId, ...application });
      onApplied();
    });
  }
  return (
    <Stack component="form" gap="sm" onSubmit={apply}>
      <Textarea
        autosize
        minRows={2}
        label={t('jobs.coverNote')}
        placeholder={t('jobs.coverNotePh')}
        value={application.cover_note}
        onChange={(event) => setApplication({ cover_note: event.currentTarget.value })}
      />
      <FailureAlert title={t('jobs.applyError')} error={failure} />
      <Button type="submit" variant="filled" loading={busy !== null}>
        {t('jobs.applyButton')}
      </Button>
    </Stack>
  );
}
