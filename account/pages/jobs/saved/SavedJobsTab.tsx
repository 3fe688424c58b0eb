import { Badge, Button, Card, Group, Stack, Text } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { listSavedJobs, saveJob } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { JobDetailModal } from '../shared/JobDetailModal';
import { useQueryParameter } from '../shared/useQueryParameter';
import { JobAlerts } from './JobAlerts';

export function SavedJobsTab() {
  const t = useTexts();
  const jobs = useLoaded(listSavedJobs);
  const [opened, setOpened] = useQueryParameter('job');
  // The dialog is only mounted when it opens, too late to remember the focused element itself.
  useFocusReturn({ opened: opened !== null });
  const { busy, failure, run } = useActions({ reload: jobs.reload });
  return (
    <Stack maw={860}>
      <JobAlerts />
      <FailureAlert error={failure} />
      <LoadState of={jobs} />
      {jobs.data?.length === 0 && <Text c="dimmed">{t('jobs.noSavedJobs')}</Text>}
      {jobs.data?.map(({ id, title, featured, company_name, location }) => (
        <Card key={id} withBorder padding="md">
          <Group justify="space-between">
            <div>
              <Group gap="xs">
                <b>{title}</b>
                {featured && <Badge color="yellow">{t('jobs.featuredBadge')}</Badge>}
              </Group>
              <Text size="sm" c="dimmed">
                {company_name} · {location}
              </Text>
            </div>
            <Group gap="xs">
              <Button variant="light" onClick={() => setOpened(id)}>
                {t('jobs.viewJob')}
              </Button>
              <Button
                variant="subtle"
                color="red"
                loading={busy === `remove ${id}`}
                onClick={() => run(`remove ${id}`, () => saveJob(id, false))}
              >
                {t('jobs.unsave')}
              </Button>
            </Group>
          </Group>
        </Card>
      ))}
      {opened !== null && (
        <JobDetailModal
          key={opened}
          jobId={Number(opened)}
          isSaved
          onClose={() => {
            setOpened(null);
            // The job may have been removed from the saved ones in the dialog.
            void jobs.reload(true);
          }}
          onApplied={() => void jobs.reload()}
        />
      )}
    </Stack>
  );
}
