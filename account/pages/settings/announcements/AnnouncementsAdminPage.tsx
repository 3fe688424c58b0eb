import { Stack, Text, Title } from '@mantine/core';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { listAllAnnouncements, setAnnouncementActive } from '../../../api/announcements';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { refreshAnnouncements } from '../../../shared/useAnnouncementList';
import { useLoaded } from '../../../shared/useLoaded';
import { StaffPage } from '../shared/StaffPage';
import { AnnouncementItem } from './AnnouncementItem';
import { PublishForm } from './PublishForm';

export default function AnnouncementsAdminPage() {
  const published = useLoaded(listAllAnnouncements);
  /** Reloads this page's list and the public one in the bell and the banner. */
  const reload = (inBackground: boolean) =>
    Promise.all([published.reload(inBackground), refreshAnnouncements()]);
  const { busy, failure, run } = useActions({ reload });

  return (
    <StaffPage
      icon={IconSpeakerphone}
      color="teal"
      title="Announcements"
      maxWidth={760}
      testId="announcements-page"
    >
      <PublishForm onSettled={reload} />
      <Title order={2}>All announcements</Title>
      <FailureAlert title="Could not update" error={failure} />
      <LoadState of={published} failureTitle="Could not load announcements." />
      {published.data?.length === 0 && <Text c="dimmed">No announcements yet.</Text>}
      <Stack gap="xs">
        {published.data?.map((item) => (
          <AnnouncementItem
            key={item.id}
            item={item}
            saving={busy === String(item.id)}
            onSetActive={(active) => run(String(item.id), () => setAnnouncementActive(item.id, active))}
          />
        ))}
      </Stack>
    </StaffPage>
  );
}
