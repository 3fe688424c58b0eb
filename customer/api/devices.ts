import { phonePlugin } from '../../common/device/bridge';
import { nativeStorage } from '../../common/device/storage';
import { PUSH_TOKEN_KEYS } from '../../common/session/personalKeys';
import { del, post } from './request';

/** The phone that receives the consumer's push notifications. Signing out takes it back by itself. */

export const isNativePushAvailable = () => phonePlugin('PushNotifications') !== null;

export async function registerPushDevice(platform: string, token: string): Promise<void> {
  await post('/api/v1/devices/', { platform, token });
  nativeStorage.set(PUSH_TOKEN_KEYS.customer, token);
}

/** Before an account is deleted, and its login with it. It must not keep anybody from that. */
export async function unregisterStoredDevice(): Promise<void> {
  const token = nativeStorage.get(PUSH_TOKEN_KEYS.customer);
  if (!token) return;
  nativeStorage.remove(PUSH_TOKEN_KEYS.customer);
  await del('/api/v1/devices/', { token }).catch(() => undefined);
}
