import { localStore, nativeStorage } from '../device/storage';
import { queueLogout } from '../session/pendingLogouts';
import { ALERTED_PERSON_KEYS, PUSH_ENDPOINT_KEYS, PUSH_TOKEN_KEYS } from '../session/personalKeys';

/**
 * The alerts that the account service sends to this device. They continue after signing out of a single program, and
 * end when another person signs in there, or when all logins end.
 */
type AlertingProgram = keyof typeof PUSH_ENDPOINT_KEYS;

export function setAlertedPerson(program: keyof typeof ALERTED_PERSON_KEYS, person: string): void {
  const before = localStore.get(ALERTED_PERSON_KEYS[program]);
  if (before !== null && before !== person) unsubscribeAlerts(program);
  nativeStorage.set(ALERTED_PERSON_KEYS[program], person);
}

export function unsubscribeAlerts(program: AlertingProgram): void {
  const endpoint = localStore.get(PUSH_ENDPOINT_KEYS[program]);
  if (endpoint) {
    queueLogout({ calls: [['POST', '/api/push/unsubscribe', { endpoint }]] });
    void dropSubscription(endpoint).catch(() => undefined);
  }
  localStore.remove(PUSH_ENDPOINT_KEYS[program]);
  if (program !== 'account') nativeStorage.remove(ALERTED_PERSON_KEYS[program]);
  if (program !== 'merchant') return;
  // The phone app doesn't use web push, but a token of the phone's push service.
  const token = localStore.get(PUSH_TOKEN_KEYS.merchant);
  if (token) queueLogout({ calls: [['POST', '/api/push/device/unsubscribe', { fcm_token: token }]] });
  nativeStorage.remove(PUSH_TOKEN_KEYS.merchant);
}

/** Ends the browser's subscription. */
async function dropSubscription(endpoint: string): Promise<void> {
  const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? [];
  for (const { pushManager } of registrations) {
    const subscription = await pushManager?.getSubscription();
    if (subscription?.endpoint === endpoint) await subscription.unsubscribe();
  }
}
