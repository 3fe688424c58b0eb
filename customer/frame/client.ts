import { accountOrigin } from '../../common/accountOrigin';
import { isNativePlatform } from '../../common/bridge';
import type { ConsumerLogin } from '../../common/consumerSession';
import { START_PAGE_LOGOUT, START_PAGE_SWITCH } from '../../common/handoff';
import { createPublicClient, createServiceClient, readJsonOrNull } from '../../common/serviceClient';
import { loginPath, signingOut } from '../../common/signingOut';
import { createTokenRenewal, type Tokens } from '../../common/tokenRenewal';
import {
  getRefreshToken,
  isOwnToken,
  loseSession,
  renewSession,
  storedAccessToken,
  useAuthStore,
} from './session';
import { APP_BASE_PATH } from './worker';

export const API_BASE = `${accountOrigin()}/customer`;
const LOGIN_PAGE = `${APP_BASE_PATH}login`;

/** A failed answer of the consumer service; `detail` is the text to show. */
export class ApiError extends Error {
  constructor(
    readonly status: number,
    readonly detail: string,
    /** Whether the text was written for people; else it only names the status, as a gateway gives it. */
    readonly isExplained = true,
  ) {
    super(detail);
  }
}

export async function failure(response: Response, fallback: string): Promise<ApiError> {
  const body = (await readJsonOrNull(response)) as { detail?: unknown } | null;
  return typeof body?.detail === 'string' && body.detail
    ? new ApiError(response.status, body.detail)
    : new ApiError(response.status, fallback, false);
}

const session = {
  token: () => useAuthStore.getState().token,
  storedToken: storedAccessToken,
  storedRefreshToken: getRefreshToken,
  epoch: () => useAuthStore.getState().epoch,
  adopt: ({ access, refresh }: Tokens) => renewSession({ access_token: access, refresh_token: refresh }),
  sameOwner: isOwnToken,
};

const renew = createTokenRenewal({
  session,
  lock: 'brimvale.customer-portal.refresh',
  request: (refreshToken) =>
    fetch(`${API_BASE}/api/v1/auth/token/refresh/`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ refresh_token: refreshToken }),
    }),
  readTokens(answer) {
    const { access_token, refresh_token } = answer as ConsumerLogin;
    return { access: access_token, refresh: refresh_token };
  },
});

/** The login has ended: the page is left, since more of its requests are about to fail. */
function leave(): void {
  loseSession();
  if (isNativePlatform()) {
    window.location.replace(signingOut.active ? START_PAGE_LOGOUT : START_PAGE_SWITCH);
  } else if (window.location.pathname !== LOGIN_PAGE) {
    window.location.assign(loginPath(LOGIN_PAGE));
  }
}

const client = (endSession: () => void) =>
  createServiceClient({
    base: API_BASE,
    session,
    renew,
    failure,
    endSession,
    restart: () => window.location.assign(APP_BASE_PATH),
  });

const send = client(leave);
const sendForFile = client(loseSession);
const sendPublic = createPublicClient({ base: API_BASE, failure });

/** Calls the service as the signed-in consumer; gives null for an answer without content. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await send(path, init));
}

/** Calls the service without a login: a refused password or code must not end a session. */
export async function publicRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await sendPublic(path, init));
}

export async function apiRequestBlob(path: string): Promise<Blob> {
  return (await sendForFile(path)).blob();
}

const readAnswer = async <Answer>(response: Response) =>
  (response.status === 204 ? null : await response.json()) as Answer;
