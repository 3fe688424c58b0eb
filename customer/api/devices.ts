import { phonePlugin } from '../../common/device/bridge';
import { nativeStorage } from '../../common/device/storage';
import { PUSH_TOKEN_KEYS } from '../../common/session/personalKeys';
import { del, post } from './request';

/** Registration of the phone for push notifications. Signing out removes it automatically. */

export const isNativePushAvailable = () => phonePlugin('PushNotifications') !== null;

export async function registerPushDevice(platform: string, token: string): Promise<void> {
  await post('/api/v1/devices/', { platform, token });
  nativeStorage.set(PUSH_TOKEN_KEYS.customer, token);
}

/** Called before the account is deleted, while the login still works. Never rejects, so as not to prevent that. */
export async function unregisterStoredDevice(): Promise<void> {
  const token = nativeStorage.get(PUSH_TOKEN_KEYS.customer);
  if (!token) return;
  nativeStorage.remove(PUSH_TOKEN_KEYS.customer);
  await del('/api/v1/devices/', { token }).catch(() => undefined);
}
