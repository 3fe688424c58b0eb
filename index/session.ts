import { prefsGet } from '../common/device/bridge';
import { localStore, nativeStorage, tabStore } from '../common/device/storage';
import { OWED_KEY } from '../common/session/owed';
import { ALERTED_PERSON_KEYS, type Program, PUSH_TOKEN_KEYS } from '../common/session/personalKeys';
import { PORTAL_KEY, REFRESH_KEYS, TOKEN_KEYS } from '../common/session/sharedKeys';
import { LAST_BIZ_KEY, LAST_ID_KEY } from './rememberMe';

/** A portal's folder in the phone app, which is also the name by which it is remembered. */
export type Portal = Program;

/** The portal chosen last since the app started. */
export const SEEN_PORTAL_KEY = '__brvSeenPortal';

/** What the phone's durable store gives back when the web view has lost its storage. */
const HYDRATE_KEYS = [
  OWED_KEY,
  PORTAL_KEY,
  TOKEN_KEYS.customer,
  TOKEN_KEYS.merchant,
  TOKEN_KEYS.erp,
  REFRESH_KEYS.customer,
  LAST_ID_KEY,
  LAST_BIZ_KEY,
  REFRESH_KEYS.merchant,
  // Or nobody could take the phone's alerts back from them.
  PUSH_TOKEN_KEYS.customer,
  PUSH_TOKEN_KEYS.merchant,
  ALERTED_PERSON_KEYS.merchant,
];

export async function copyBack(skipped: string | null): Promise<void> {
  for (const key of HYDRATE_KEYS) {
    if (key === skipped || localStore.get(key) !== null) continue;
    const kept = await prefsGet(key);
    // Somebody may have signed in meanwhile; an old copy never replaces a fresh login.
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
