import { isExplanation } from '../../common/failures/failureText';
import { accountFetch } from '../../common/session/accountFetch';
import { accountOrigin } from '../../common/session/accountOrigin';
import { readTimeout } from '../../common/session/serviceClient';

/** An error response, with the service's own message if it has one. */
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

/** Registers the session check that runs after a 401, or after a change without a response. */
export function registerSessionCheck(check: () => void): void {
  askAgain = check;
}

interface Outgoing {
  method?: string;
  /** JSON. */
  body?: string;
  /** A missing response triggers no session check: the caller finds out what happened. */
  isLast?: boolean;
}

async function apiRequest<Answer>(path: string, outgoing: Outgoing = {}): Promise<Answer> {
  try {
    return await send<Answer>(path, outgoing);
  } catch (error) {
    // A change whose response got lost may have ended the session, too.
    const isUnanswered = !(error instanceof ApiError) && outgoing.method !== undefined && !outgoing.isLast;
    if (isUnanswered || isUnauthorized(error)) askAgain();
    throw error;
  }
}

/** Always sent with the cookie. Other requests go without it if it belongs to another account than the page shows. */
export const apiGetWithCookie = <Answer>(path: string) => send<Answer>(path, {}, true);

/** For calls that end the session themselves. */
export const apiPostEndingSession = <Answer = unknown>(path: string, body: object) =>
  apiRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body), isLast: true });

/**
 * One request to the account service. A response that is not JSON, such as a proxy's error page, throws the parser's
 * error and never an `ApiError`, since it didn't come from the service.
 */
async function send<Answer>(
  path: string,
  { method = 'GET', body }: Outgoing,
  findsOwner?: boolean,
): Promise<Answer> {
  const headers = {
    Accept: 'application/json',
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
  };
  const request = { method, body, headers };
  const response = await accountFetch(path, { signal: readTimeout(request), ...request }, findsOwner);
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

/** Full URL of an image from the service, since relative paths don't work inside the phone app. */
export const absoluteAssetUrl = (address: string) =>
  address.startsWith('/') ? accountOrigin() + address : address;

export const brandingFileUrl = (name: 'logo' | 'favicon') => `${accountOrigin()}/api/branding/file/${name}`;
