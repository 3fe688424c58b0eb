import { Button } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { saveJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

interface SaveJobButtonProps {
  jobId: number;
  /** The state that the page knows of when it renders the button. */
  wasSaved: boolean;
}

export function SaveJobButton({ jobId, wasSaved }: SaveJobButtonProps) {
  const t = useTexts();
  const [isSaved, setIsSaved] = useState(wasSaved);
  const { busy, failure, run } = useActions();
  return (
    <>
      <Button
        size="compact-sm"
        color="orange"
        variant={isSaved ? 'filled' : 'light'}
        loading={busy !== null}
        onClick={() => run('save', async () => setIsSaved((await saveJob(jobId, !isSaved)).saved))}
      >
        {t(isSaved ? 'jobs.savedBadge' : 'jobs.saveJob')}
      </Button>
      <FailureAlert error={failure} />
    </>
  );
}
