import { phonePlugin } from '../../common/bridge';
import { nativeStorage } from '../../common/storage';
import { del, post } from './request';

/** The phone that receives the consumer's push notifications. */

/** The push token that the service knows. */
export const FCM_TOKEN_KEY = 'brimvale.customer-portal.fcm_token';

export const isNativePushAvailable = () => phonePlugin('PushNotifications') !== null;

export const registerPushDevice = (platform: string, token: string) =>
  post('/api/v1/devices/', { platform, token });
const unregisterPushDevice = (token: string) => del('/api/v1/devices/', { token });

/** Before a login ends. Whether the service takes note must not keep anybody from signing out. */
export async function unregisterStoredDevice(): Promise<void> {
  const token = nativeStorage.get(FCM_TOKEN_KEY);
  if (!token) return;
  nativeStorage.remove(FCM_TOKEN_KEY);
  await unregisterPushDevice(token).catch(() => undefined);
}
