import { Alert } from '@mantine/core';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import {
  type Announcement,
  dismissAnnouncement,
  firstUnseenAnnouncement,
  useAnnouncementState,
} from './announcements';
import { MessageBody } from './MessageBody';

interface AnnouncementBannerProps {
  items: readonly Announcement[];
  testId?: string;
}

/** The first announcement that was neither read nor dismissed on this device. */
export function AnnouncementBanner({ items, testId }: AnnouncementBannerProps) {
  const announcement = firstUnseenAnnouncement(items, useAnnouncementState());
  if (!announcement) return null;
  return (
    <Alert
      role="status"
      color="teal"
      icon={<IconSpeakerphone stroke={1.6} />}
      title={<bdi>{announcement.title}</bdi>}
      withCloseButton
      closeButtonLabel="Dismiss"
      onClose={() => dismissAnnouncement(announcement.id)}
      data-testid={testId}
    >
      <MessageBody body={announcement.body} link={announcement.link_url} />
    </Alert>
  );
}
