import { useSyncExternalStore } from 'react';
import { cachedResponse } from '../device/cachedResponse';
import { localStore } from '../device/storage';

export interface Announcement {
  id: number;
  title: string;
  body: string;
  link_url?: string | null;
  created_at: string;
  active?: boolean;
}

export const lastAnnouncements = cachedResponse<Announcement[]>('announcements');

export interface AnnouncementState {
  dismissed: readonly number[];
  read: readonly number[];
}

const KEYS = {
  dismissed: 'brimvale.announcements.dismissed',
  read: 'brimvale.announcements.read',
} as const;
const KEPT_IDS = 200;

/** Which announcements were seen on this device; the account hub, the ERP and the CRM share the two lists. */
let state: AnnouncementState = { dismissed: readIds(KEYS.dismissed), read: readIds(KEYS.read) };
const listeners = new Set<() => void>();

function readIds(key: string): number[] {
  try {
    const ids: unknown = JSON.parse(localStore.get(key) ?? '[]');
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'number') : [];
  } catch {
    return [];
  }
}

function add(list: keyof AnnouncementState, ids: readonly number[]): void {
  const known = new Set(state[list]);
  const fresh = ids.filter((id) => !known.has(id));
  if (fresh.length === 0) return;
  state = { ...state, [list]: [...state[list], ...fresh] };
  // Another program may have added marks since this one started; joining keeps both.
  const stored = readIds(KEYS[list]);
  const joined = [...new Set([...stored, ...fresh])];
  localStore.set(KEYS[list], JSON.stringify(joined.slice(-KEPT_IDS)));
  for (const listener of listeners) listener();
}

export const dismissAnnouncement = (id: number) => add('dismissed', [id]);
export const markAnnouncementsRead = (ids: readonly number[]) => add('read', ids);

export function useAnnouncementState(): AnnouncementState {
  return useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    () => state,
  );
}

export function firstUnseenAnnouncement(
  items: readonly Announcement[],
  { dismissed, read }: AnnouncementState,
): Announcement | null {
  return items.find(({ id }) => !dismissed.includes(id) && !read.includes(id)) ?? null;
}

export function countUnreadAnnouncements(
  items: readonly Announcement[],
  { read }: AnnouncementState,
): number {
  return items.filter(({ id }) => !read.includes(id)).length;
}
