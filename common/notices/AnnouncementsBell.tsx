import type { TablerIcon } from '@tabler/icons-react';
import {
  type Announcement,
  countUnreadAnnouncements,
  markAnnouncementsRead,
  useAnnouncementState,
} from './announcements';
import { BellPopover } from './BellPopover';

interface AnnouncementsBellProps {
  items: readonly Announcement[];
  icon: TablerIcon;
  compact?: boolean;
  testId?: string;
  failure?: string | undefined;
}

/** The platform's announcements, with the number of those not read on this device. */
export function AnnouncementsBell({ items, compact = false, ...button }: AnnouncementsBellProps) {
  const state = useAnnouncementState();
  return (
    <BellPopover
      {...button}
      label="Announcements"
      compact={compact}
      unread={countUnreadAnnouncements(items, state)}
      emptyText="No announcements yet."
      entries={items.map(({ id, title, body, link_url, created_at }) => ({
        id,
        title,
        body,
        link: link_url,
        date: dateText(created_at),
        unread: !state.read.includes(id),
      }))}
      onClose={() => markAnnouncementsRead(items.map(({ id }) => id))}
    />
  );
}

/** In the browser's own date format; empty for an invalid timestamp. */
function dateText(timestamp: string): string {
  const date = new Date(timestamp);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString();
}
