import { useRef } from 'react';
import {
  type AnnouncementDraft,
  listAllAnnouncements,
  publishAnnouncement,
} from '../../../api/announcements';
import { ApiError } from '../../../frame/client';

type Published = Awaited<ReturnType<typeof publishAnnouncement>>;

/**
 * Publishes once, also when the answer got lost after the service had done it: whoever presses again then gets
 * what is out already, instead of telling everybody twice. `known` are the announcements on the page.
 */
export function usePublish(known: readonly { id: number }[]) {
  /** What was there before an attempt that nobody answered. */
  const before = useRef<readonly { id: number }[] | null>(null);

  return async (draft: AnnouncementDraft): Promise<Published> => {
    if (before.current) {
      const older = new Set(before.current.map(({ id }) => id));
      const item = (await listAllAnnouncements()).find(
        ({ id, title, body }) => !older.has(id) && title === draft.title && body === draft.body,
      );
      before.current = null;
      if (item) return { item };
    }
    try {
      return await publishAnnouncement(draft);
    } catch (error) {
      if (!(error instanceof ApiError)) before.current = known;
      throw error;
    }
  };
}
