import { Button, Textarea } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { applyToJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import type { Loaded } from '../../../shared/useLoaded';

interface ApplyFormProps {
  jobId: number;
  onTried: Loaded<unknown>['reload'];
  onApplied(): void;
}

export function ApplyForm({ jobId, onTried, onApplied }: ApplyFormProps) {
  const t = useTexts();
  const [note, setNote] = useState('');
  const { busy, failure, run } = useActions({ readAgain: onTried });
  const apply = () =>
    run('apply', async (wish) => {
      await applyToJob({ id: jobId, cover_note: note }, wish);
      onApplied();
    });
  return (
    <>
      <Textarea
        autosize
        minRows={2}
        label={t('jobs.coverNote')}
        placeholder={t('jobs.coverNotePh')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
      <FailureAlert title={t('jobs.applyError')} error={failure} />
      <Button variant="filled" loading={busy !== null} onClick={apply}>
        {t('jobs.applyButton')}
      </Button>
    </>
  );
}
