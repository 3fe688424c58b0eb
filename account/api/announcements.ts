import type { Announcement } from '../../common/announcements';
import { apiGet, apiPatch, apiPost } from '../frame/client';
import { makeOnce } from './makeOnce';

/** What everybody sees, and what the platform's staff publish. */

export interface PublishedAnnouncement extends Announcement {
  active: boolean;
  /** When it also went out as a notification. */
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
  (await apiGet<{ items?: Announcement[] }>('/announcements/')).items ?? [];

export const listAllAnnouncements = async () =>
  (await apiGet<{ items?: PublishedAnnouncement[] }>('/founder/announcements/')).items ?? [];
export const publishAnnouncement = makeOnce({
  make: (draft: AnnouncementDraft) => apiPost<PublishAnswer>('/founder/announcements/', draft),
  list: listAllAnnouncements,
  isIt: ({ title, body }, draft) => title === draft.title && body === draft.body,
  answerFor: (item): PublishAnswer => ({ item }),
});
export const setAnnouncementActive = (id: number, active: boolean) =>
  apiPatch<{ item: PublishedAnnouncement }>(`/founder/announcements/${id}/`, { active });
