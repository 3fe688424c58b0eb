import { useSyncExternalStore } from 'react';
import { type Announcement, lastAnnouncements } from '../../common/notices/announcements';
import { fetchAnnouncements } from '../api/announcements';

interface AnnouncementList {
  items: readonly Announcement[];
  failed: boolean;
}

/** Shared by the bell and the banner. */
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
  // Ignores stale responses.
  if (mine !== asked) return;
  list = answer;
  for (const listener of listeners) listener();
}

/** Reloads the list after an announcement was published or hidden. */
export const refreshAnnouncements = load;

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  // Retries after a failure when another page opens.
  if (asked === 0 || list?.failed) void load();
  return () => listeners.delete(listener);
}

export const useAnnouncementList = (): AnnouncementList =>
  useSyncExternalStore(subscribe, () => list ?? BEFORE);
