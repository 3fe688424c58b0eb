import { sameOriginPath } from '../../common/addresses/links';
import { setAccountGetter } from '../../common/session/accountFetch';
import { isLoginExpired } from '../../common/session/logins';
import { createServiceClient } from '../../common/session/serviceClient';
import { createSharedLogin } from '../../common/session/sharedLogin';
import { createTokenRenewal, type Tokens } from '../../common/session/tokenRenewal';
import { API_BASE, APP_BASE_PATH, RECOVERY_PAGES, withBasePath } from './addresses';
import { isPauseRedirectSuppressed } from './pause';
import { readResponse, serviceFailure } from './publicClient';
import {
  isSameOwner,
  readClaims,
  storedAccessToken,
  storedRefreshToken,
  takeReturnPath,
  useSession,
} from './session';

const session = {
  token: () => useSession.getState().token,
  storedToken: storedAccessToken,
  storedRefreshToken,
  epoch: () => useSession.getState().epoch,
  adopt: useSession.getState().renew,
  sameOwner: isSameOwner,
};

const renewToken = createTokenRenewal({
  session,
  lock: 'brimvale.erp.refresh',
  request: (refresh) =>
    fetch(`${API_BASE}/gateway/token/refresh`, {
      method: 'POST',
      headers: { Accept: 'application/json', 'Content-Type': 'application/json' },
      body: JSON.stringify({ refresh }),
    }),
  readTokens: (response) => response as Tokens,
});

function serviceHeaders(): Record<string, string> {
  const { schema } = useSession.getState();
  return { Accept: 'application/json', ...(schema && { 'X-Tenant-Schema': schema }) };
}

const sharedLogin = createSharedLogin({
  program: 'erp',
  session,
  base: APP_BASE_PATH,
  loginPage: '/auth',
  // The owner can still save the recovery file after the login was lost, but not after signing out.
  isKept: () =>
    (isPauseRedirectSuppressed() && isLoginExpired('erp')) ||
    RECOVERY_PAGES.map(withBasePath).includes(window.location.pathname),
  expire: useSession.getState().expire,
  enter: () => window.location.assign(withBasePath(sameOriginPath(takeReturnPath()))),
});
export const followLogin = sharedLogin.follow;

setAccountGetter(() => {
  const { brimvale_account_id: account } = readClaims(session.token());
  return account === undefined ? null : String(account);
});

/** Returns the raw response of the ERP service, for files. */
export const apiSend = createServiceClient({
  base: API_BASE,
  session,
  renew: renewToken,
  extraHeaders: serviceHeaders,
  failure: serviceFailure,
  loseSession: sharedLogin.loseSession,
  restart: sharedLogin.restart,
});

/** Sends an authenticated request to the ERP service. Returns undefined if the response has no content. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readResponse(await apiSend(path, init));
}
