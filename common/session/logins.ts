import { forgetPerson } from '../calls/owner';
import { isNativePlatform } from '../device/bridge';
import { localStore, nativeStorage, tabStore } from '../device/storage';
import { setAlertedPerson, unsubscribeAlerts } from '../notices/alerts';
import { newId } from '../values/newId';
import { isCookieOfPageAccount } from './accountFetch';
import { endServiceSession } from './endServiceSession';
import { sendPendingLogouts } from './pendingLogouts';
import { forgetLeftPages } from './persistedPages';
import { deleteCachedResponses, forgetCaches } from './personalCaches';
import {
  CONSUMER_LOGIN_KEY,
  PERSON_KEYS,
  PERSONAL_KEYS,
  type Program,
  type TokenProgram,
} from './personalKeys';
import { REFRESH_KEYS, TOKEN_KEYS } from './sharedKeys';
import type { Tokens } from './tokenRenewal';

/**
 * The logins on this device, one for each program. Four operations have the same names everywhere:
 *
 * - start: a sign-in. Data of another person is removed first.
 * - renew: new tokens for the same login.
 * - expire: the service no longer accepts the login. The person's data and typed input are kept for their return.
 * - end: a sign-out. The person's data is removed, and the services are notified.
 *
 * "Log out" in the account hub ends all logins and the alerts on this device; in the consumer portal only the portal's
 * own login. In the CRM and the ERP it also ends the same person's account login, which would open them again for the
 * next user. Inside the phone app the start page is opened next and ends the rest. Each program's `frame/session.ts`
 * calls these functions and updates its page.
 */

let isSignedOut = false;

/** Whether the person of this page has signed out. */
export const hasSignedOut = () => isSignedOut;

/** Inside the phone app the plain path may sign in again; this one ends the login everywhere. */
export const loginPath = (path = '/login') => (isSignedOut ? `${path}?logout=1` : path);

/** Without `person` it counts as another person's login. */
export function startLogin(program: TokenProgram, tokens: Tokens, person?: string | null): void {
  isSignedOut = false;
  // Other tabs act on the access token: the new one takes its place in one step, once everything else is in order.
  if (!person || person !== localStore.get(PERSON_KEYS[program]))
    clearAllButToken(program, localStore.get(PERSON_KEYS.account));
  else if (program === 'customer') deleteCachedResponses();
  nativeStorage.remove(REFRESH_KEYS[program]);
  if (person) nativeStorage.set(PERSON_KEYS[program], person);
  if (program === 'customer') localStore.set(CONSUMER_LOGIN_KEY, newId());
  else if (person) setAlertedPerson(program, person);
  renewLogin(program, tokens);
  // If the storage is full or blocked, it still has the last person's token.
  const key = TOKEN_KEYS[program];
  if (localStore.get(key) !== tokens.access) localStore.remove(key);
  void sendPendingLogouts();
}

export function renewLogin(program: TokenProgram, { access, refresh }: Tokens): void {
  // The ERP keeps its login in this browser alone, without a copy in the phone's durable store.
  const store = program === 'erp' ? localStore : nativeStorage;
  if (refresh) store.set(REFRESH_KEYS[program], refresh);
  store.set(TOKEN_KEYS[program], access);
}

export function expireLogin(program: TokenProgram): void {
  nativeStorage.remove(REFRESH_KEYS[program]);
  nativeStorage.remove(TOKEN_KEYS[program]);
  if (program === 'customer') deleteCachedResponses();
}

/** Whether the login has ended by itself, so that the same person is expected back. */
export const isLoginExpired = (program: TokenProgram): boolean =>
  localStore.get(PERSON_KEYS[program]) !== null && !localStore.get(TOKEN_KEYS[program]);

/** Deleting an account in one program doesn't sign out of the others. */
export function endLogin(program: TokenProgram, reason: 'logout' | 'deletion' = 'logout'): void {
  isSignedOut = reason === 'logout';
  if (program !== 'customer' && !isNativePlatform() && isCookieOfPageAccount()) clearLogin('account');
  clearLogin(program);
  void sendPendingLogouts();
}

export function endAllLogins(): void {
  isSignedOut = true;
  for (const program of ['account', 'erp', 'merchant'] as const) unsubscribeAlerts(program);
  for (const program of ['customer', 'merchant', 'erp', 'account'] as const) clearLogin(program);
  // In the phone app the start page sends the calls: a late request of this page could end the next login.
  if (!isNativePlatform()) void sendPendingLogouts();
}

function clearLogin(program: Program): void {
  clearAllButToken(program);
  nativeStorage.remove(TOKEN_KEYS[program]);
}

/** `account`: input typed with that account is kept. */
function clearAllButToken(program: Program, account?: string | null): void {
  endServiceSession(program);
  forgetCaches(program);
  forgetLeftPages(account);
  forgetPerson();
  for (const key of PERSONAL_KEYS[program]) {
    nativeStorage.remove(key);
    tabStore.remove(key);
  }
}
