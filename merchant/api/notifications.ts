import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../common/office/calls/defineChange';
import { get, post } from './request';

/** Notifications for the signed-in user. */

interface StaffNotification {
  id: number;
  title_bn: string;
  body_bn?: string | null;
  read: boolean;
  created_at: string;
}

export interface StaffNotificationList {
  items?: StaffNotification[];
  unread_count?: number;
}

export const STAFF_NOTIFICATIONS_KEY = ['me-notifications'] as const;

export const listStaffNotifications = (limit = 50) =>
  get<StaffNotificationList>(`/api/v1/me/notifications/?limit=${limit}`);
export const staffNotificationsQuery = () =>
  queryOptions({ queryKey: STAFF_NOTIFICATIONS_KEY, queryFn: () => listStaffNotifications(), retry: false });
export const markAllRead = defineChange({
  send: () => post('/api/v1/me/notifications/read/', { all: true }),
  invalidates: () => [STAFF_NOTIFICATIONS_KEY],
  retry: 'idempotent',
});
