import { queryOptions } from '@tanstack/react-query';
import { withRetry } from '../../common/calls/sendOnce';
import { get, post } from './request';

export interface PortalNotification {
  id: number;
  title: string;
  body: string;
  /** Path of the portal page that the notification opens. */
  url: string | null;
  is_read: boolean;
  created_at: string;
}

export interface NotificationList {
  results: PortalNotification[];
  /** `unread_count` includes notifications that are not in `results`. */
  meta: { unread_count: number; has_more: boolean };
}

export function listNotifications({ limit, offset }: { limit?: number; offset?: number } = {}) {
  const page = new URLSearchParams();
  if (limit) page.set('limit', String(limit));
  if (offset) page.set('offset', String(offset));
  const query = page.toString();
  return get<NotificationList>(`/api/v1/notifications/${query && `?${query}`}`);
}

export const markNotificationRead = (id: number) => post(`/api/v1/notifications/${id}/read/`);
export const markAllNotificationsRead = withRetry(() => post('/api/v1/notifications/read-all/'));

export const notificationKeys = {
  all: ['notifications'],
  badge: ['notifications', 'badge'],
  list: (limit: number) => ['notifications', 'list', limit],
};

export const notificationQueries = {
  /** For the unread count alone. */
  badge: () =>
    queryOptions({ queryKey: notificationKeys.badge, queryFn: () => listNotifications({ limit: 1 }) }),
  list: (limit: number) =>
    queryOptions({ queryKey: notificationKeys.list(limit), queryFn: () => listNotifications({ limit }) }),
};
