import { withRetry } from '../../common/calls/sendOnce';
import { apiGet, apiPost } from '../frame/client';

/** A kind of event in a product and the notification channels that are enabled for it. */
export interface NotificationEvent {
  code: string;
  display_name: string;
  description?: string;
  channels: { channel: string; enabled: boolean }[];
}

export const getNotificationPreferences = () =>
  apiGet<{ events: NotificationEvent[] }>('/notification-preferences');
export const setNotificationPreference = withRetry((eventCode: string, channel: string, enabled: boolean) =>
  apiPost('/notification-preferences', { event_code: eventCode, channel, enabled }),
);
