import { withTimeout } from '../../../../common/calls/withTimeout';
import { phonePlugin } from '../../../../common/device/bridge';
import { nativeStorage } from '../../../../common/device/storage';
import { type PushResult, postPush } from '../../../../common/notices/push';
import { PUSH_TOKEN_KEYS } from '../../../../common/session/personalKeys';

/** Push notifications in the phone app, through the phone's own push service. */

type PermissionState = { receive: string };

interface PushPlugin {
  checkPermissions(): Promise<PermissionState>;
  requestPermissions(): Promise<PermissionState>;
  register(): Promise<void>;
  addListener(event: 'registration', listener: (token: { value: string }) => void): unknown;
  addListener(event: 'registrationError', listener: (failure: { error: string }) => void): unknown;
  removeAllListeners(): Promise<void>;
}

const TOKEN_KEY = PUSH_TOKEN_KEYS.merchant;
const REGISTRATION_LIMIT_MS = 15_000;

export const ACCOUNT_REQUIRED = 'Account session required to enable push notifications';

export const nativePushPlugin = () => phonePlugin<PushPlugin>('PushNotifications');

export const isNativePushOn = () => nativeStorage.get(TOKEN_KEY) !== null;

export async function enableNativePush(plugin: PushPlugin): Promise<PushResult> {
  let { receive } = await plugin.checkPermissions();
  if (receive !== 'granted' && receive !== 'denied') ({ receive } = await plugin.requestPermissions());
  if (receive !== 'granted') return { status: 'denied' };

  const token = await withTimeout(
    registrationToken(plugin),
    REGISTRATION_LIMIT_MS,
    'Push registration timed out',
  );
  await postPush(
    'device',
    { fcm_token: token, product: 'crm' },
    { accountRequired: ACCOUNT_REQUIRED, failed: 'Device registration failed' },
  );
  nativeStorage.set(TOKEN_KEY, token);
  return { status: 'subscribed', endpoint: token };
}

/** The plugin reports the result of a registration by an event; the first one counts. */
function registrationToken(plugin: PushPlugin): Promise<string> {
  return new Promise((resolve, reject) => {
    const listening = [
      plugin.addListener('registration', ({ value }) => resolve(value)),
      plugin.addListener('registrationError', ({ error }) =>
        reject(new Error(`Push registration failed: ${error}`)),
      ),
    ];
    Promise.all(listening)
      .then(() => plugin.register())
      .catch(reject);
  });
}

export async function disableNativePush(plugin: PushPlugin): Promise<void> {
  const token = nativeStorage.get(TOKEN_KEY);
  if (token) {
    await postPush('device/unsubscribe', { fcm_token: token }, { accountRequired: '', failed: '' }).catch(
      () => undefined,
    );
  }
  await plugin.removeAllListeners().catch(() => undefined);
  nativeStorage.remove(TOKEN_KEY);
}
