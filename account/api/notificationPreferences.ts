import { repeatable } from '../../common/calls/sendOnce';
import { apiGet, apiPost } from '../frame/client';

/** Something that happens in a product, and the channels by which the person hears of it. */
export interface NotificationEvent {
  code: string;
  display_name: string;
  description?: string;
  channels: { channel: string; enabled: boolean }[];
}

export const getNotificationPreferences = () =>
  apiGet<{ events: NotificationEvent[] }>('/notification-preferences');
export const setNotificationPreference = repeatable((eventCode: string, channel: string, enabled: boolean) =>
  apiPost('/notification-preferences', { event_code: eventCode, channel, enabled }),
);
