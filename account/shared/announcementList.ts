import { useEffect, useState } from 'react';
import type { Announcement } from '../../common/announcements';
import { apiGet } from '../frame/client';

const fetchAnnouncements = () => apiGet<{ items?: Announcement[] }>('/announcements/');

let cached: Promise<Announcement[]> | null = null;

/** One list for the bell and the banner. A failed load counts as an empty list until the page is reloaded. */
function loadAnnouncements(): Promise<Announcement[]> {
  cached ??= fetchAnnouncements().then(
    ({ items }) => items ?? [],
    () => [],
  );
  return cached;
}

export function useAnnouncements(): readonly Announcement[] {
  const [items, setItems] = useState<readonly Announcement[]>([]);
  useEffect(() => {
    let shown = true;
    void loadAnnouncements().then((list) => shown && setItems(list));
    return () => {
      shown = false;
    };
  }, []);
  return items;
}
