import { prefsGet } from '../common/device/bridge';
import { localStore, nativeStorage, tabStore } from '../common/device/storage';
import { PENDING_LOGOUTS_KEY } from '../common/session/pendingLogouts';
import { ALERTED_PERSON_KEYS, type Program, PUSH_TOKEN_KEYS } from '../common/session/personalKeys';
import { PORTAL_KEY, REFRESH_KEYS, TOKEN_KEYS } from '../common/session/sharedKeys';
import { LAST_BIZ_KEY, LAST_ID_KEY } from './rememberMe';

/** A portal's folder in the phone app, also used as its stored name. */
export type Portal = Program;

/** The last portal opened since the app started. */
export const SEEN_PORTAL_KEY = '__brvSeenPortal';

/** Keys that are restored from the phone's native storage if the web view has lost its own. */
const HYDRATE_KEYS = [
  PENDING_LOGOUTS_KEY,
  PORTAL_KEY,
  TOKEN_KEYS.customer,
  TOKEN_KEYS.merchant,
  TOKEN_KEYS.erp,
  REFRESH_KEYS.customer,
  LAST_ID_KEY,
  LAST_BIZ_KEY,
  REFRESH_KEYS.merchant,
  // Needed to unregister the phone from push notifications.
  PUSH_TOKEN_KEYS.customer,
  PUSH_TOKEN_KEYS.merchant,
  ALERTED_PERSON_KEYS.merchant,
];

export async function restoreLocalStorage(skipped: string | null): Promise<void> {
  for (const key of HYDRATE_KEYS) {
    if (key === skipped || localStore.get(key) !== null) continue;
    const kept = await prefsGet(key);
    // Checked again after the `await`, so that an old copy doesn't replace a new login.
    if (kept !== null && localStore.get(key) === null) localStore.set(key, kept);
  }
}

export function setPortal(portal: Portal): void {
  nativeStorage.set(PORTAL_KEY, portal);
  tabStore.set(SEEN_PORTAL_KEY, portal);
}

export function forgetPortal(): void {
  nativeStorage.remove(PORTAL_KEY);
  tabStore.remove(SEEN_PORTAL_KEY);
}
