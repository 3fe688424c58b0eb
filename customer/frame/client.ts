import { isExplanation } from '../../common/failures/failureText';
import { accountOrigin } from '../../common/session/accountOrigin';
import { createPublicClient, createServiceClient, readJsonOrNull } from '../../common/session/serviceClient';
import { createSharedLogin } from '../../common/session/sharedLogin';
import { createTokenRenewal, renewalAt } from '../../common/session/tokenRenewal';
import { getRefreshToken, isOwnToken, storedAccessToken, useAuthStore } from './session';
import { APP_BASE_PATH } from './worker';

export const API_BASE = `${accountOrigin()}/customer`;

/** The service's token response. */
export interface ConsumerTokens {
  access_token: string;
  /** Missing if the old one stays valid. */
  refresh_token?: string;
}

/** An error response of the consumer service; `detail` is the message to show. */
export class ApiError extends Error {
  constructor(
    readonly status: number,
    readonly detail: string,
    /** False if `detail` is no message from the service but only names the status, such as after a gateway's error. */
    readonly isExplained = true,
  ) {
    super(detail);
  }
}

async function failure(response: Response, fallback: string): Promise<ApiError> {
  const body = (await readJsonOrNull(response)) as { detail?: unknown } | null;
  return isExplanation(body?.detail)
    ? new ApiError(response.status, body.detail)
    : new ApiError(response.status, fallback, false);
}

const session = {
  token: () => useAuthStore.getState().token,
  storedToken: storedAccessToken,
  storedRefreshToken: getRefreshToken,
  epoch: () => useAuthStore.getState().epoch,
  adopt: useAuthStore.getState().renew,
  sameOwner: isOwnToken,
};

const renew = createTokenRenewal({
  session,
  lock: 'brimvale.customer-portal.refresh',
  ...renewalAt(API_BASE),
});

const { leave, loseSession, restart, follow } = createSharedLogin({
  program: 'customer',
  session,
  base: APP_BASE_PATH.slice(0, -1),
  loginPage: '/login',
  expire: useAuthStore.getState().expire,
  enter: useAuthStore.getState().hydrate,
});
export const followLogin = follow;

const client = (whenLost: () => void) =>
  createServiceClient({ base: API_BASE, session, renew, failure, loseSession: whenLost, restart });

const send = client(loseSession);
const sendForFile = client(leave);
const sendPublic = createPublicClient({ base: API_BASE, failure });

/** Sends a request as the signed-in consumer; resolves to null for an empty response. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await send(path, init));
}

/** Whether the login has expired or ended. Unlike other requests this doesn't redirect to the login page. */
export async function isLoginOver(): Promise<boolean> {
  let isOver = false;
  const ask = client(() => {
    isOver = true;
  });
  await ask('/api/v1/auth/me/', { cache: 'no-store' }).catch((error: unknown) => {
    if (!isOver) throw error;
  });
  return isOver;
}

/** Sends a request without a token, so that a wrong password or code doesn't end the session. */
export async function publicRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await sendPublic(path, init));
}

export async function apiRequestBlob(path: string): Promise<Blob> {
  return (await sendForFile(path)).blob();
}

const readAnswer = async <Answer>(response: Response) =>
  (response.status === 204 ? null : await response.json()) as Answer;
