import { isExplanation } from '../../common/failures/failureText';
import { accountFetch } from '../../common/session/accountFetch';
import { accountOrigin } from '../../common/session/accountOrigin';
import { readingLimit } from '../../common/session/serviceClient';

/** An answer that refuses, with the service's own words when it has any. */
export class ApiError extends Error {
  readonly isExplained: boolean;

  constructor(
    readonly status: number,
    detail?: unknown,
  ) {
    const isExplained = isExplanation(detail);
    super(isExplained ? detail : `Request failed (${status})`);
    this.isExplained = isExplained;
  }
}

export const isUnauthorized = (error: unknown) => error instanceof ApiError && error.status === 401;

let askAgain = () => {};

/** Said once: what to do when an answer, or its absence, makes it doubtful whether the login still holds. */
export function whenLoginIsInDoubt(check: () => void): void {
  askAgain = check;
}

interface Outgoing {
  method?: string;
  /** JSON text. */
  body?: string;
  /** What a missing answer means is found out by the caller. */
  isLast?: boolean;
}

async function apiRequest<Answer>(path: string, outgoing: Outgoing = {}): Promise<Answer> {
  try {
    return await send<Answer>(path, outgoing);
  } catch (error) {
    // Also a change whose answer got lost may have ended the login.
    const isUnanswered = !(error instanceof ApiError) && outgoing.method !== undefined && !outgoing.isLast;
    if (isUnanswered || isUnauthorized(error)) askAgain();
    throw error;
  }
}

/** For the person of the cookie: every other request goes only for the one that the page shows. */
export const askWhoIsSignedIn = <Answer>(path: string) => send<Answer>(path, {}, true);

/** For what ends the login by itself. */
export const apiPostLast = <Answer = unknown>(path: string, body: object) =>
  apiRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body), isLast: true });

/**
 * One request to the account service. An answer that is not JSON, such as a proxy's error page, fails as the
 * parser says and never as an `ApiError`: it tells nothing about the request, least of all who is signed in.
 */
async function send<Answer>(
  path: string,
  { method = 'GET', body }: Outgoing,
  asksWho?: boolean,
): Promise<Answer> {
  const headers = {
    Accept: 'application/json',
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
  };
  const request = { method, body, headers };
  const response = await accountFetch(path, { signal: readingLimit(request), ...request }, asksWho);
  const text = await response.text();
  const answer: unknown = text ? JSON.parse(text) : null;
  if (!response.ok) throw new ApiError(response.status, (answer as { detail?: unknown } | null)?.detail);
  return answer as Answer;
}

export const apiGet = <Answer>(path: string) => apiRequest<Answer>(path);
export const apiPost = <Answer = unknown>(path: string, body?: object) =>
  apiRequest<Answer>(path, { method: 'POST', body: body && JSON.stringify(body) });
export const apiPatch = <Answer>(path: string, body: object) =>
  apiRequest<Answer>(path, { method: 'PATCH', body: JSON.stringify(body) });
export const apiDelete = <Answer>(path: string) => apiRequest<Answer>(path, { method: 'DELETE' });

/** The full address of a picture that the service names; inside the phone app its paths lead nowhere. */
export const absoluteAssetUrl = (address: string) =>
  address.startsWith('/') ? accountOrigin() + address : address;

export const brandingFileUrl = (name: 'logo' | 'favicon') => `${accountOrigin()}/api/branding/file/${name}`;
