import { Button, Textarea } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { ExplainedError } from '../../../../common/failureText';
import { applyToJob, getJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

export function ApplyForm({ jobId, onApplied }: { jobId: number; onApplied(): Promise<void> }) {
  const t = useTexts();
  const [note, setNote] = useState('');
  const { busy, failure, run } = useActions();
  const apply = () =>
    run('apply', async () => {
      try {
        await applyToJob(jobId, note);
      } catch {
        // The answer may have got lost after the application was taken.
        const isIn = await getJob(jobId).then(
          ({ has_applied }) => has_applied,
          () => false,
        );
        if (!isIn) throw new ExplainedError(t('jobs.applyError'));
      }
      await onApplied();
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
      <FailureAlert error={failure} />
      <Button variant="filled" loading={busy !== null} onClick={apply}>
        {t('jobs.applyButton')}
      </Button>
    </>
  );
}
