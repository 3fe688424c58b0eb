import { Stack, Text, Title } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import { failureText } from '../../../../common/failureText';
import {
  listAllAnnouncements,
  type PublishedAnnouncement,
  setAnnouncementActive,
} from '../../../api/announcements';
import { refreshAnnouncements } from '../../../shared/announcementList';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { StaffPage } from '../shared/StaffPage';
import { AnnouncementItem } from './AnnouncementItem';
import { PublishForm } from './PublishForm';

export default function AnnouncementsAdminPage() {
  const published = useLoaded(listAllAnnouncements);
  const { busy, run } = useActions();
  const items = published.data ?? [];

  function add(item: PublishedAnnouncement) {
    published.put((known = []) => [item, ...known.filter(({ id }) => id !== item.id)]);
    refreshAnnouncements();
  }

  const setActive = ({ id }: PublishedAnnouncement, active: boolean) =>
    run(String(id), async () => {
      try {
        const { item } = await setAnnouncementActive(id, active);
        published.put((known) => known?.map((one) => (one.id === item.id ? item : one)));
        refreshAnnouncements();
      } catch (error) {
        notifications.show({
          color: 'red',
          title: 'Could not update',
          message: failureText(error),
        });
      }
    });

  return (
    <StaffPage
      icon={IconSpeakerphone}
      color="teal"
      title="Announcements"
      maxWidth={760}
      testId="announcements-page"
    >
      <PublishForm onPublished={add} />
      <Title order={2}>All announcements</Title>
      <LoadState of={published} failureTitle="Could not load announcements." />
      {published.data?.length === 0 && <Text c="dimmed">No announcements yet.</Text>}
      <Stack gap="xs">
        {items.map((item) => (
          <AnnouncementItem
            key={item.id}
            item={item}
            saving={busy === String(item.id)}
            onSetActive={(active) => setActive(item, active)}
          />
        ))}
      </Stack>
    </StaffPage>
  );
}
