import { CONSUMER_KEY, forgetPerson } from './personalKeys';
import { CONSUMER_API_CACHE, REFRESH_KEYS, TOKEN_KEYS } from './sharedKeys';
import { localStore, nativeStorage } from './storage';

/** A consumer's session in this browser, as the portal and the phone app's start page begin and end it. */

export interface ConsumerLogin {
  access_token: string;
  /** Missing when the old one lives on. */
  refresh_token?: string | undefined;
  /** Missing in the answer to a hand-off. */
  customer?: { phone?: string | undefined } | undefined;
}

/** Signs a consumer in. Whoever was signed in until now may be another, so that session ends first, in every tab. */
export function startConsumerSession(login: ConsumerLogin): void {
  const phone = login.customer?.phone;
  const isBack = phone !== undefined && phone === localStore.get(CONSUMER_KEY);
  if (isBack) loseConsumerLogin();
  else endConsumerSession();
  renewConsumerLogin(login);
}

/** New tokens of the same consumer. */
export function renewConsumerLogin({ access_token, refresh_token }: ConsumerLogin): void {
  if (refresh_token) nativeStorage.set(REFRESH_KEYS.customer, refresh_token);
  nativeStorage.set(TOKEN_KEYS.customer, access_token);
}

/**
 * For a login that has ended by itself: the page and the typed words stay for the same consumer's return, and go as
 * soon as somebody else comes.
 */
export function loseConsumerLogin(): void {
  nativeStorage.remove(REFRESH_KEYS.customer);
  nativeStorage.remove(TOKEN_KEYS.customer);
  forgetAnswers();
}

export function endConsumerSession(): void {
  forgetPerson('customer');
  forgetAnswers();
}

/** Without the worker, which neither the start page nor a page that was reloaded past it can reach. */
function forgetAnswers(): void {
  void globalThis.caches?.delete(CONSUMER_API_CACHE).catch(() => undefined);
}
