import { CloseButton } from '@mantine/core';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import classes from './AnnouncementBanner.module.css';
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

/** The first announcement that was neither read nor dismissed on this device: one line that unfolds. */
export function AnnouncementBanner({ items, testId }: AnnouncementBannerProps) {
  const announcement = firstUnseenAnnouncement(items, useAnnouncementState());
  if (!announcement) return null;
  const { id, title, body, link_url } = announcement;
  return (
    <div role="status" className={classes.banner} data-testid={testId}>
      <details key={id}>
        <summary>
          <IconSpeakerphone size={18} stroke={1.6} />
          <span className={classes.line}>
            <b>
              <bdi>{title}</bdi>
            </b>
            {/* How it begins; it stands in full below, once that is open. */}
            <span className={classes.beginning} aria-hidden>
              <bdi>{body}</bdi>
            </span>
          </span>
          <IconChevronDown size={18} stroke={1.6} className={classes.arrow} />
        </summary>
        <div className={classes.body}>
          <MessageBody body={body} link={link_url} />
        </div>
      </details>
      <CloseButton iconSize={18} aria-label="Dismiss" onClick={() => dismissAnnouncement(id)} />
    </div>
  );
}
