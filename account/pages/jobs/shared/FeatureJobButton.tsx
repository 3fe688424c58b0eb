import { Button } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { setJobFeatured } from '../../../api/jobModeration';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

/** For the platform's staff. */
export function FeatureJobButton({ jobId, featured }: { jobId: number; featured: boolean }) {
  const t = useTexts();
  const { suggestions } = useAuth();
  const [isFeatured, setIsFeatured] = useState(featured);
  const { busy, failure, run } = useActions();
  if (suggestions?.is_platform_staff !== true) return null;
  return (
    <>
      <Button
        size="compact-sm"
        color="yellow"
        variant="light"
        loading={busy !== null}
        onClick={() =>
          run('feature', async () => setIsFeatured((await setJobFeatured(jobId, !isFeatured)).featured))
        }
      >
        {t(isFeatured ? 'jobs.unfeature' : 'jobs.featureJob')}
      </Button>
      <FailureAlert error={failure} />
    </>
  );
}
