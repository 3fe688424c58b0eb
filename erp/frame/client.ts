import { isNativePlatform } from '../../common/bridge';
import { START_PAGE_LOGOUT, START_PAGE_SWITCH } from '../../common/handoff';
import { createServiceClient } from '../../common/serviceClient';
import { loginPath, signingOut } from '../../common/signingOut';
import { createTokenRenewal, type Tokens } from '../../common/tokenRenewal';
import { API_BASE, withBasePath } from './addresses';
import { readAnswer, serviceFailure } from './publicClient';
import { isSameOwner, storedAccessToken, storedRefreshToken, useSession } from './session';

const session = {
  token: () => useSession.getState().token,
  storedToken: storedAccessToken,
  storedRefreshToken,
  epoch: () => useSession.getState().epoch,
  adopt: ({ access, refresh }: Tokens) => useSession.getState().renew(access, refresh),
  sameOwner: isSameOwner,
};

const renewToken = createTokenRenewal({
  session,
  lock: 'brimvale.erp.refresh',
  request: (refresh) =>
    fetch(`${API_BASE}/gateway/token/refresh`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ refresh }),
    }),
  readTokens: (answer) => answer as Tokens,
});

function serviceHeaders(): Record<string, string> {
  const { schema } = useSession.getState();
  return { Accept: 'application/json', ...(schema && { 'X-Tenant-Schema': schema }) };
}

function endSession(): void {
  useSession.getState().logout();
  if (isNativePlatform()) {
    window.location.replace(signingOut.active ? START_PAGE_LOGOUT : START_PAGE_SWITCH);
  } else if (!window.location.pathname.startsWith(withBasePath('/auth'))) {
    window.location.assign(withBasePath(loginPath('/auth')));
  }
}

/** A successful answer of the ERP service as it came: for files, which are no JSON. */
export const apiSend = createServiceClient({
  base: API_BASE,
  session,
  renew: renewToken,
  extraHeaders: serviceHeaders,
  failure: serviceFailure,
  endSession,
  restart: () => window.location.assign(withBasePath('/')),
});

/** Calls the ERP service as the signed-in person; gives nothing for an answer without content. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await apiSend(path, init));
}
