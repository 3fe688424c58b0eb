import { withTimeout } from '../calls/withTimeout';
import { localStore } from '../device/storage';
import { failureText } from '../failures/failureText';
import { accountErrorDetail, accountFetch } from '../session/accountFetch';

export type PushResult =
  | { status: 'subscribed'; endpoint: string }
  | { status: 'denied' }
  | { status: 'unsupported' }
  | { status: 'account_auth_required'; detail: string }
  | { status: 'error'; detail: string };

interface PushOptions {
  /** The product whose alerts this browser asks for. */
  product: 'account' | 'erp' | 'crm';
  endpointKey: string;
  /** Scope of the program's service worker, which holds the subscription. */
  scope(): string;
  register(): Promise<ServiceWorkerRegistration | null>;
  /** Maximum number of attempts to get a subscription from the browser. */
  attempts: 1 | 2;
  accountRequiredText: string;
}

const WORKER_LIMIT_MS = 15_000;
const CHECK_LIMIT_MS = 3_000;
const RETRY_PAUSE_MS = 200;

class AccountLoginRequired extends Error {}

export function pushFailure(error: unknown): PushResult {
  // The browser's message for a refused subscription is useful, the one for a network error is not.
  const isCut = error instanceof TypeError;
  const detail = error instanceof Error && !isCut ? error.message : failureText(error);
  return { status: error instanceof AccountLoginRequired ? 'account_auth_required' : 'error', detail };
}

/** Posts to the account service's push endpoints. */
export async function postPush(
  path: string,
  body: object,
  texts: { accountRequired: string; failed: string },
): Promise<void> {
  const response = await accountFetch(`/push/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  if (response.status === 401) throw new AccountLoginRequired(texts.accountRequired);
  if (!response.ok) {
    throw new Error((await accountErrorDetail(response)) ?? `${texts.failed} (${response.status})`);
  }
}

/** Alerts of one product in this browser. Only asks for permission when alerts are being switched on. */
export function createPushSubscriber(options: PushOptions) {
  const { endpointKey, product } = options;

  const remember = (endpoint: string) => localStore.set(endpointKey, endpoint);

  async function currentSubscription(): Promise<PushSubscription | null> {
    if (!('serviceWorker' in navigator) || !('PushManager' in window)) return null;
    const registration = await navigator.serviceWorker.getRegistration(options.scope());
    return (await registration?.pushManager.getSubscription()) ?? null;
  }

  const send = (subscription: PushSubscription) => {
    const { endpoint, keys } = subscription.toJSON();
    return postPush(
      'subscribe',
      { subscription: { endpoint, keys: { p256dh: keys?.p256dh, auth: keys?.auth } }, product },
      { accountRequired: options.accountRequiredText, failed: 'Subscribe failed' },
    );
  };

  async function activeRegistration(): Promise<ServiceWorkerRegistration> {
    const known = await navigator.serviceWorker.getRegistration(options.scope());
    if (known?.active) return known;
    const registration = await options.register();
    if (!registration) {
      throw new Error('Service worker registration failed. Hard-refresh (Ctrl+Shift+R) and try again.');
    }
    return withTimeout(
      activated(registration),
      WORKER_LIMIT_MS,
      'Service worker did not become active in time. Hard-refresh and try again.',
    );
  }

  async function subscribe(registration: ServiceWorkerRegistration): Promise<PushSubscription> {
    const request = {
      userVisibleOnly: true,
      applicationServerKey: decodeVapidKey(await fetchVapidPublicKey()),
    };
    try {
      return await registration.pushManager.subscribe(request);
    } catch (error) {
      if (options.attempts === 1) throw error;
      await (await registration.pushManager.getSubscription())?.unsubscribe();
      await new Promise((resolve) => setTimeout(resolve, RETRY_PAUSE_MS));
      return registration.pushManager.subscribe(request);
    }
  }

  return {
    async enable(): Promise<PushResult> {
      if (!('Notification' in window && 'serviceWorker' in navigator && 'PushManager' in window)) {
        return { status: 'unsupported' };
      }
      const permission =
        Notification.permission === 'default'
          ? await Notification.requestPermission()
          : Notification.permission;
      if (permission !== 'granted') return { status: 'denied' };
      try {
        const registration = await activeRegistration();
        const subscription =
          (await registration.pushManager.getSubscription()) ?? (await subscribe(registration));
        await send(subscription);
        remember(subscription.endpoint);
        return { status: 'subscribed', endpoint: subscription.endpoint };
      } catch (error) {
        // The service doesn't have the subscription: alerts would show as on and never arrive.
        await currentSubscription()
          .then((unknown) => unknown?.unsubscribe())
          .catch(() => undefined);
        return pushFailure(error);
      }
    },

    /** Whether alerts are on in this browser. If it doesn't answer, the stored endpoint decides. */
    async isOn(): Promise<boolean> {
      try {
        const subscription = await withTimeout(
          currentSubscription(),
          CHECK_LIMIT_MS,
          'Timed out checking push subscription',
        );
        if (subscription) remember(subscription.endpoint);
        return subscription !== null;
      } catch {
        return localStore.get(endpointKey) !== null;
      }
    },

    /** Only rejects if the browser refuses to remove the subscription. */
    async disable(): Promise<void> {
      const subscription = await currentSubscription();
      if (subscription) {
        await postPush(
          'unsubscribe',
          { endpoint: subscription.endpoint },
          { accountRequired: '', failed: '' },
        ).catch(() => undefined);
        await subscription.unsubscribe();
      }
      localStore.remove(endpointKey);
    },

    /** Hands an existing subscription to the account that is signed in now; never fails. */
    async renew(): Promise<void> {
      try {
        const subscription = await currentSubscription();
        if (!subscription) return;
        await send(subscription);
        remember(subscription.endpoint);
      } catch {
        // The next session check tries again.
      }
    },
  };
}

async function fetchVapidPublicKey(): Promise<string> {
  const response = await accountFetch('/push/vapid-public-key');
  if (!response.ok) throw new Error(`VAPID key fetch failed (${response.status})`);
  const { public_key: key } = (await response.json()) as { public_key?: string };
  if (!key?.trim()) throw new Error('VAPID public_key missing');
  return key.trim();
}

export function decodeVapidKey(text: string): Uint8Array<ArrayBuffer> {
  const base64 = text.replace(/-/g, '+').replace(/_/g, '/');
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

/** Resolves once the registration has an active worker. */
function activated(registration: ServiceWorkerRegistration): Promise<ServiceWorkerRegistration> {
  return new Promise((resolve) => {
    const check = () => {
      if (registration.active) resolve(registration);
    };
    const watch = (worker: ServiceWorker | null) => worker?.addEventListener('statechange', check);
    watch(registration.installing);
    watch(registration.waiting);
    registration.addEventListener('updatefound', () => watch(registration.installing));
    check();
  });
}
