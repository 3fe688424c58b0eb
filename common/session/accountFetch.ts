import { localStore } from '../device/storage';
import { isExplanation } from '../failures/failureText';
import { accountOrigin } from './accountOrigin';
import { forgetOwedLogout, isLogoutOwed, tellOwed } from './owed';
import { PERSON_KEYS } from './personalKeys';

/** These answer with the cookie of a new login, unless a second factor is still missing. */
const SIGN_INS = ['/auth/login', '/auth/mfa/verify'];
/** These may, when the address is that of a new account. */
const VERIFICATIONS = ['/auth/verify-email', '/auth/verify-otp'];
const WHO_IS_IT = '/link/suggestions';

let shownAccount = (): string | null => null;

/** Said once by each program: the account of whoever it shows, null when it shows nobody or doesn't know. */
export function showsAccount(find: () => string | null): void {
  shownAccount = find;
}

/** All tabs share the cookie, and somebody else may have signed in from another one. */
export function isCookieOfShown(): boolean {
  const shown = shownAccount();
  const current = localStore.get(PERSON_KEYS.account);
  return shown === null || current === null || current === shown;
}

/**
 * A request to the account service, whose login is a cookie. Every program reads the answer by its own rules. The cookie
 * stays behind when it is that of another person than the page shows, or of one who has signed out without the service
 * having heard of it; the service then refuses what needs a login. `asksWho`: it is to tell whose cookie it is.
 */
export async function accountFetch(path: string, init: RequestInit = {}, asksWho = false): Promise<Response> {
  await tellOwed();
  const opens = SIGN_INS.includes(path) || VERIFICATIONS.includes(path);
  const mayGo = opens || (!isLogoutOwed() && (asksWho || isCookieOfShown()));
  const response = await fetch(`${accountOrigin()}/api${path}`, {
    ...init,
    credentials: mayGo ? 'include' : 'omit',
  });
  if (response.ok && (opens || path === WHO_IS_IT)) await notePerson(path, response.clone());
  return response;
}

async function notePerson(path: string, response: Response): Promise<void> {
  const answer = (await response.json().catch(() => null)) as {
    account_id?: number;
    mfa_required?: boolean;
  } | null;
  if (!answer || answer.mfa_required) return;
  if (SIGN_INS.includes(path)) forgetOwedLogout();
  // Who has just signed in is only known at the next question; no other tab may act for them until then.
  localStore.set(PERSON_KEYS.account, String(answer.account_id ?? ''));
}

/** The service's own words for a failure, when the answer has any. */
export async function accountErrorDetail(response: Response): Promise<string | null> {
  try {
    const body: unknown = await response.json();
    const detail = (body as { detail?: unknown } | null)?.detail;
    return isExplanation(detail) ? detail : null;
  } catch {
    return null;
  }
}

/** Only the service's words tell that the e-mail address is still to be proved. */
export const asksToVerifyEmail = (words: string): boolean => /verify your email/i.test(words);
