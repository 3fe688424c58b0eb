import { accountFetch } from '../../common/accountFetch';
import { accountOrigin } from '../../common/accountOrigin';

/** An answer that refuses, with the service's own words when it has any. */
export class ApiError extends Error {
  readonly isExplained: boolean;

  constructor(
    readonly status: number,
    detail?: unknown,
  ) {
    const words = typeof detail === 'string' ? detail : '';
    super(words || `Request failed (${status})`);
    this.isExplained = words !== '';
  }
}

interface Outgoing {
  method?: string;
  /** JSON text. */
  body?: string;
}

/**
 * One request to the account service. An answer that is not JSON, such as a proxy's error page, fails as the
 * parser says and never as an `ApiError`: it tells nothing about the request, least of all who is signed in.
 */
async function apiRequest<Answer>(path: string, { method = 'GET', body }: Outgoing = {}): Promise<Answer> {
  const headers = {
    Accept: 'application/json',
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
  };
  const response = await accountFetch(path, { method, body, headers });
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
