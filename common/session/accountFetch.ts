import { localStore } from '../device/storage';
import { isExplanation } from '../failures/failureText';
import { accountOrigin } from './accountOrigin';
import { cancelPendingLogout, isLogoutPending, sendPendingLogouts } from './pendingLogouts';
import { PERSON_KEYS } from './personalKeys';

/** These requests set the cookie of a new login, unless a second factor is still missing. */
const SIGN_INS = ['/auth/login', '/auth/mfa/verify'];
/** These do so for a new account. */
const VERIFICATIONS = ['/auth/verify-email', '/auth/verify-otp'];
const OWNER_REQUEST = '/link/suggestions';

let shownAccount = (): string | null => null;

/** Called once by each program: gives the account that the page shows, or null if there is none or it is unknown. */
export function setAccountGetter(find: () => string | null): void {
  shownAccount = find;
}

/**
 * Whether the cookie is that of the account on this page: all tabs share it, and another one may have signed another
 * user in.
 */
export function isCookieOfPageAccount(): boolean {
  const shown = shownAccount();
  const current = localStore.get(PERSON_KEYS.account);
  return shown === null || current === null || current === shown;
}

/**
 * A request to the account service, whose login is a cookie. The cookie is not sent if it belongs to another person
 * than the page shows, or to one whose sign-out has not reached the service yet; requests that need a login are then
 * refused. `findsOwner`: for the request that finds out whose cookie it is.
 */
export async function accountFetch(
  path: string,
  init: RequestInit = {},
  findsOwner = false,
): Promise<Response> {
  await sendPendingLogouts();
  const isSignIn = SIGN_INS.includes(path) || VERIFICATIONS.includes(path);
  const maySendCookie = isSignIn || (!isLogoutPending() && (findsOwner || isCookieOfPageAccount()));
  const response = await fetch(`${accountOrigin()}/api${path}`, {
    ...init,
    credentials: maySendCookie ? 'include' : 'omit',
  });
  if (response.ok && (isSignIn || path === OWNER_REQUEST)) await storeAccountId(path, response.clone());
  return response;
}

async function storeAccountId(path: string, response: Response): Promise<void> {
  const answer = (await response.json().catch(() => null)) as {
    account_id?: number;
    mfa_required?: boolean;
  } | null;
  if (!answer || answer.mfa_required) return;
  if (SIGN_INS.includes(path)) cancelPendingLogout();
  // After a sign-in the account's id is only known from a later call; until then no other tab may use the cookie.
  localStore.set(PERSON_KEYS.account, String(answer.account_id ?? ''));
}

/** The service's own error message, if the response has one. */
export async function accountErrorDetail(response: Response): Promise<string | null> {
  try {
    const body: unknown = await response.json();
    const detail = (body as { detail?: unknown } | null)?.detail;
    return isExplanation(detail) ? detail : null;
  } catch {
    return null;
  }
}

/** For an unverified e-mail address the service has no code, only this message. */
export const asksToVerifyEmail = (words: string): boolean => /verify your email/i.test(words);
