import { sameOriginPath } from '../../common/addresses/links';
import { isNativePlatform } from '../../common/device/bridge';
import { ExplainedError } from '../../common/failures/failureText';
import { accountFetch, setAccountGetter } from '../../common/session/accountFetch';
import { createServiceClient } from '../../common/session/serviceClient';
import { createSharedLogin } from '../../common/session/sharedLogin';
import { createTokenRenewal, renewalAt } from '../../common/session/tokenRenewal';
import { ACCOUNT_BASE, API_BASE, APP_BASE_PATH, withBasePath } from './addresses';
import { readAnswer, serviceFailure } from './publicClient';
import { isSameOwner, storedAccessToken, storedRefreshToken, takeReturnPath, useAuthStore } from './session';

export interface AuthTokens {
  access_token: string;
  refresh_token: string;
}

const session = {
  token: () => useAuthStore.getState().token,
  storedToken: storedAccessToken,
  storedRefreshToken,
  epoch: () => useAuthStore.getState().epoch,
  adopt: useAuthStore.getState().renew,
  sameOwner: isSameOwner,
};

const renewToken = createTokenRenewal({
  session,
  lock: 'brimvale.crm.refresh',
  ...renewalAt(API_BASE),
});

function buildHeader(): Record<string, string> {
  const commit = document.querySelector<HTMLMetaElement>('meta[name="build-commit"]')?.content.trim();
  return commit ? { 'X-Client-Build': commit } : {};
}

const sharedLogin = createSharedLogin({
  program: 'merchant',
  session,
  base: APP_BASE_PATH,
  loginPage: '/login',
  expire: useAuthStore.getState().expire,
  enter: () => window.location.assign(withBasePath(sameOriginPath(takeReturnPath()))),
});
export const followLogin = sharedLogin.follow;

/** The sign-in page has no user, even if a session exists: another user may sign in there. */
const isSignInPage = () => window.location.pathname.startsWith(withBasePath('/login'));
setAccountGetter(() => (session.token() && !isSignInPage() ? useAuthStore.getState().account : null));

/** Calls the CRM service and returns the raw response, for files. */
export const apiSend = createServiceClient({
  base: API_BASE,
  session,
  renew: renewToken,
  extraHeaders: buildHeader,
  failure: serviceFailure,
  loseSession: sharedLogin.loseSession,
  restart: sharedLogin.restart,
});

/** Calls the CRM service as the signed-in user. Returns undefined for a response without content. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await apiSend(path, init));
}

/** Calls the account service, which authenticates by cookie. Paths are relative to `/api`. */
export async function accountApiRequest<Answer = unknown>(
  path: string,
  init: RequestInit = {},
): Promise<Answer> {
  const headers = new Headers(init.headers);
  if (!headers.has('Content-Type')) headers.set('Content-Type', 'application/json');
  const response = await accountFetch(path, { ...init, headers });
  if (!response.ok) throw new ExplainedError(`Account API error (${response.status})`);
  if (!response.headers.get('Content-Type')?.includes('application/json')) {
    throw new ExplainedError(`Account API error (${response.status}: non-JSON response)`);
  }
  return response.json() as Promise<Answer>;
}

/** The URL of a picture or file that a CRM record refers to. */
export function resolveMediaUrl(reference: string | null | undefined): string | undefined {
  const text = reference?.trim();
  if (!text) return undefined;
  if (/^https?:\/\//i.test(text)) return ownMedia(text) ?? text.replace(/^http:/i, 'https:');
  const path = text.startsWith('/') ? text : `/${text}`;
  return /^https?:\/\//.test(API_BASE) ? API_BASE + path : withBasePath(path);
}

/**
 * Media on the platform's own hosts are loaded from the page's origin. Inside the phone app that origin only has the
 * app's files, so they are loaded from the service.
 */
function ownMedia(address: string): string | undefined {
  const [, host = '', path] = /^https?:\/\/([^/]+)(?:\/crm)?(\/media\/.+)$/i.exec(address) ?? [];
  const isOwn =
    /^(localhost|127\.0\.0\.1)(:\d+)?$/i.test(host) || ACCOUNT_BASE.endsWith(`//${host.toLowerCase()}`);
  if (!path || !isOwn) return undefined;
  return isNativePlatform() ? API_BASE + path : withBasePath(path);
}
