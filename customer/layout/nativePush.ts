import { phonePlatform, phonePlugin } from '../../common/device/bridge';

/** Push notifications of the phone app; there are none in browsers. */

interface PushData {
  /** Path of a portal page; other URLs are ignored. */
  url?: string;
  /** Id of the same notification in the portal's own list. */
  nid?: string | number;
}

interface Push {
  title?: string;
  body?: string;
  data?: PushData;
}

interface Listener {
  remove(): Promise<void>;
}

interface PushPlugin {
  addListener(event: 'registration', hear: (token: { value: string }) => void): Promise<Listener>;
  addListener(event: 'pushNotificationReceived', hear: (push: Push) => void): Promise<Listener>;
  addListener(
    event: 'pushNotificationActionPerformed',
    hear: (tap: { notification: Push }) => void,
  ): Promise<Listener>;
  checkPermissions(): Promise<{ receive: string }>;
  requestPermissions(): Promise<{ receive: string }>;
  register(): Promise<void>;
}

interface LocalPlugin {
  addListener(
    event: 'localNotificationActionPerformed',
    hear: (tap: { notification: { extra?: PushData } }) => void,
  ): Promise<Listener>;
  schedule(options: { notifications: object[] }): Promise<unknown>;
}

export interface NativePushHandle {
  /** Asks for the permission; further calls do nothing. */
  request(): Promise<void>;
  remove(): void;
}

/** Resolves to null without the plugin and on iOS. */
export async function registerPushNotifications(
  onToken: (platform: string, token: string) => void,
  onOpenUrl: (path: string) => void,
  onNotificationId: (id: string) => void,
): Promise<NativePushHandle | null> {
  const push = phonePlugin<PushPlugin>('PushNotifications');
  if (!push || phonePlatform() === 'ios') return null;
  const local = phonePlugin<LocalPlugin>('LocalNotifications');

  function open({ url, nid }: PushData = {}): void {
    if (nid !== undefined) onNotificationId(String(nid));
    if (url?.startsWith('/')) onOpenUrl(url);
  }

  const listeners = [
    await push.addListener('registration', ({ value }) => onToken('android', value)),
    await push.addListener('pushNotificationActionPerformed', ({ notification }) => open(notification.data)),
    // Android shows no push notification while the app is open, so a local one is shown instead.
    await push.addListener('pushNotificationReceived', (received) => {
      const notification = toLocalNotification(received);
      if (notification) void local?.schedule({ notifications: [notification] }).catch(() => undefined);
    }),
    await local?.addListener('localNotificationActionPerformed', ({ notification }) =>
      open(notification.extra),
    ),
  ];

  const granted = ({ receive }: { receive: string }) => receive === 'granted';
  let asked = await push.checkPermissions().then(granted, () => false);
  if (asked) void push.register().catch(() => undefined);

  return {
    async request() {
      if (asked) return;
      asked = true;
      // Errors are ignored: the portal works without push.
      if (await push.requestPermissions().then(granted, () => false)) {
        await push.register().catch(() => undefined);
      }
    },
    remove() {
      for (const listener of listeners) void listener?.remove();
    },
  };
}

/** The local notification for a push that arrives while the app is open; null if it has no text. */
export function toLocalNotification({ title = '', body = '', data: { url, nid } = {} }: Push) {
  if (!title && !body) return null;
  const id = Math.floor(Math.random() * (2 ** 31 - 1));
  return {
    id,
    title,
    body,
    extra: { ...(url?.startsWith('/') && { url }), ...(nid !== undefined && { nid }) },
  };
}
