import { useQuery } from '@tanstack/react-query';
import { accountOrigin } from '../session/accountOrigin';
import { type Announcement, lastAnnouncements } from './announcements';

/** Public: sent without cookies, so that any origin may ask. */
async function fetchAnnouncements(): Promise<Announcement[]> {
  const response = await fetch(`${accountOrigin()}/api/announcements/`);
  if (!response.ok) throw new Error(`announcements ${response.status}`);
  return lastAnnouncements.keep(((await response.json()) as { items?: Announcement[] }).items ?? []);
}

const NONE: never[] = [];

export function useAnnouncements() {
  const { data, isError } = useQuery({
    queryKey: ['account-announcements'],
    queryFn: fetchAnnouncements,
    initialData: lastAnnouncements.read,
    initialDataUpdatedAt: 0,
    staleTime: 5 * 60_000,
    retry: false,
  });
  return { items: data ?? NONE, failed: isError };
}
