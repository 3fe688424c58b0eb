import { Button } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { toggleSavedJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

/** Learns whether the job is saved with the first press. */
export function SaveJobButton({ jobId }: { jobId: number }) {
  const t = useTexts();
  const [isSaved, setIsSaved] = useState(false);
  const { busy, failure, run } = useActions();
  return (
    <>
      <Button
        size="compact-sm"
        color="orange"
        variant={isSaved ? 'filled' : 'light'}
        loading={busy !== null}
        onClick={() => run('save', async () => setIsSaved((await toggleSavedJob(jobId)).saved))}
      >
        {t(isSaved ? 'jobs.savedBadge' : 'jobs.saveJob')}
      </Button>
      <FailureAlert error={failure} />
    </>
  );
}
