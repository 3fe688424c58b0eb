import { useSyncExternalStore } from 'react';
import { type Announcement, lastAnnouncements } from '../../common/notices/announcements';
import { fetchAnnouncements } from '../api/announcements';

interface AnnouncementList {
  items: readonly Announcement[];
  failed: boolean;
}

/** One list for the bell and the banner. */
let list: AnnouncementList | null = null;
let asked = 0;
const listeners = new Set<() => void>();
const BEFORE: AnnouncementList = { items: lastAnnouncements.read() ?? [], failed: false };

async function load(): Promise<void> {
  asked += 1;
  const mine = asked;
  const answer = await fetchAnnouncements().then(
    (items) => ({ items, failed: false }),
    () => ({ items: list?.items ?? BEFORE.items, failed: true }),
  );
  // An answer to an older question is dropped.
  if (mine !== asked) return;
  list = answer;
  for (const listener of listeners) listener();
}

/** After something was published or hidden: whoever shows the list reads it again. */
export const refreshAnnouncements = load;

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  // A page that opens after a failure asks again.
  if (asked === 0 || list?.failed) void load();
  return () => listeners.delete(listener);
}

export const useAnnouncementList = (): AnnouncementList =>
  useSyncExternalStore(subscribe, () => list ?? BEFORE);
