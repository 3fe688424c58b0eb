import { isExplanation } from '../../common/failures/failureText';
import { accountOrigin } from '../../common/session/accountOrigin';
import { createPublicClient, createServiceClient, readJsonOrNull } from '../../common/session/serviceClient';
import { createSharedLogin } from '../../common/session/sharedLogin';
import { createTokenRenewal, renewalAt } from '../../common/session/tokenRenewal';
import { getRefreshToken, isOwnToken, storedAccessToken, useAuthStore } from './session';
import { APP_BASE_PATH } from './worker';

export const API_BASE = `${accountOrigin()}/customer`;

/** As the service gives them. */
export interface ConsumerTokens {
  access_token: string;
  /** Missing when the old one lives on. */
  refresh_token?: string;
}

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
  lose: useAuthStore.getState().lose,
  enter: useAuthStore.getState().hydrate,
});
export const followLogin = follow;

const client = (whenLost: () => void) =>
  createServiceClient({ base: API_BASE, session, renew, failure, loseSession: whenLost, restart });

const send = client(loseSession);
const sendForFile = client(leave);
const sendPublic = createPublicClient({ base: API_BASE, failure });

/** Calls the service as the signed-in consumer; gives null for an answer without content. */
export async function apiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await send(path, init));
}

/** Whether the service takes the login no more. Unlike other calls it leads nobody to the login page. */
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

/** Calls the service without a login: a refused password or code must not end a session. */
export async function publicRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await sendPublic(path, init));
}

export async function apiRequestBlob(path: string): Promise<Blob> {
  return (await sendForFile(path)).blob();
}

const readAnswer = async <Answer>(response: Response) =>
  (response.status === 204 ? null : await response.json()) as Answer;
