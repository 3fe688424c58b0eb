import { CloseButton } from '@mantine/core';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import {
  type Announcement,
  dismissAnnouncement,
  firstUnseenAnnouncement,
  useAnnouncementState,
} from './announcements';
import { MessageBody } from './MessageBody';
import { NoticeLine } from './NoticeLine';

interface AnnouncementBannerProps {
  items: readonly Announcement[];
  testId?: string;
}

/** The first announcement that was neither read nor dismissed on this device, as a collapsible line. */
export function AnnouncementBanner({ items, testId }: AnnouncementBannerProps) {
  const announcement = firstUnseenAnnouncement(items, useAnnouncementState());
  if (!announcement) return null;
  const { id, title, body, link_url } = announcement;
  return (
    <div role="status" data-testid={testId}>
      <NoticeLine
        key={id}
        color="teal"
        icon={<IconSpeakerphone size={18} stroke={1.6} />}
        title={<bdi>{title}</bdi>}
        folded={
          <>
            <b>{title}</b> {body}
          </>
        }
        end={
          <CloseButton size={30} iconSize={16} aria-label="Dismiss" onClick={() => dismissAnnouncement(id)} />
        }
      >
        <MessageBody body={body} link={link_url} />
      </NoticeLine>
    </div>
  );
}
