import { Button, Textarea } from '@mantine/core';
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
  const apply = () =>
    run('apply', async (once) => {
      await once(applyToJob, { id: jobId, ...application });
      onApplied();
    });
  return (
    <>
      <Textarea
        autosize
        minRows={2}
        label={t('jobs.coverNote')}
        placeholder={t('jobs.coverNotePh')}
        value={application.cover_note}
        onChange={(event) => setApplication({ cover_note: event.currentTarget.value })}
      />
      <FailureAlert title={t('jobs.applyError')} error={failure} />
      <Button variant="filled" loading={busy !== null} onClick={apply}>
        {t('jobs.applyButton')}
      </Button>
    </>
  );
}
