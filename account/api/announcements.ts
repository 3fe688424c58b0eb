import { newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { type Announcement, lastAnnouncements } from '../../common/notices/announcements';
import { containsValues } from '../../common/values/containsValues';
import { apiGet, apiPatch, apiPost } from '../frame/client';

/** Announcements: the public list, and publishing them for the platform's staff. */

export interface PublishedAnnouncement extends Announcement {
  active: boolean;
  /** Set if it was also sent as a push notification. */
  pushed_at?: string | null;
}

interface AnnouncementDraft {
  title: string;
  body: string;
  link_url?: string | undefined;
  push: boolean;
}

interface PublishAnswer {
  item: PublishedAnnouncement;
  push?: { sent: number; failed: number; accounts: number };
}

export const fetchAnnouncements = async () =>
  lastAnnouncements.keep((await apiGet<{ items?: Announcement[] }>('/announcements/')).items ?? []);

export const listAllAnnouncements = async () =>
  (await apiGet<{ items?: PublishedAnnouncement[] }>('/founder/announcements/')).items ?? [];
export const publishAnnouncement = sendOnce(
  (draft: AnnouncementDraft) => apiPost<PublishAnswer>('/founder/announcements/', draft),
  newIn(
    async () => (await listAllAnnouncements()).map((item) => ({ id: item.id, item })),
    ({ item }, { push: _, ...sent }) => containsValues(item, sent),
  ),
);
export const setAnnouncementActive = withRetry((id: number, active: boolean) =>
  apiPatch<{ item: PublishedAnnouncement }>(`/founder/announcements/${id}/`, { active }),
);
