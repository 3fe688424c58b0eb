import { isServiceRefusal } from './isServiceRefusal';
import { readFiles } from './readFiles';
import { type ClientSession, type Renewal, RenewalUnavailable } from './tokenRenewal';

interface ServiceClientOptions {
  base: string;
  session: ClientSession;
  renew(sentToken: string | null): Promise<Renewal>;
  /** Headers for every request with a token; a caller's own header of the same name takes precedence. */
  extraHeaders?(): Record<string, string>;
  /** Creates the program's own error for an error response; `fallback` is the message if the response has none. */
  failure(response: Response, fallback: string): Promise<Error>;
  /** Called if the service no longer accepts the login: opens the sign-in page. */
  loseSession(): void;
  /** Called if another person has signed in from another tab: reloads the program for them. */
  restart(): void;
}

const READING_LIMIT_MS = 30_000;

/** Timeout for reading: a stalled connection would never fail by itself. */
export const readTimeout = ({ method = 'GET' }: RequestInit) =>
  method === 'GET' ? AbortSignal.timeout(READING_LIMIT_MS) : null;

/**
 * Sends requests with a bearer token. After a 401 the token is renewed and the request repeated once, else the session
 * ends. Only resolves to successful responses.
 */
export function createServiceClient(options: ServiceClientOptions) {
  const { base, session, failure } = options;

  return async function send(path: string, init: RequestInit = {}, mayRepeat = true): Promise<Response> {
    const body = await readFiles(init.body);
    const token = session.token();
    const headers = jsonHeaders(init);
    if (token) headers.set('Authorization', `Bearer ${token}`);
    for (const [name, value] of Object.entries(options.extraHeaders?.() ?? {})) {
      if (!headers.has(name)) headers.set(name, value);
    }
    const response = await fetch(base + path, { signal: readTimeout(init), ...init, body, headers });
    if (response.status !== 401) return accepted(response, failure);

    const renewal = mayRepeat ? await renewed(token) : await refusalOf(response);
    if (renewal === 'takenOver') return send(path, init);
    if (renewal === 'renewed') return send(path, init, false);
    // Read first: the response's body is no longer available once the page is left.
    const refusal = await failure(response, 'unauthorized');
    if (renewal === 'refused') options.loseSession();
    if (renewal === 'otherPerson') options.restart();
    throw refusal;
  };

  async function renewed(token: string | null): Promise<Renewal> {
    try {
      return await options.renew(token);
    } catch (error) {
      if (error instanceof RenewalUnavailable)
        throw await failure(error.response, statusText(error.response));
      throw error;
    }
  }
}

/** If a new token is refused as well, the login has ended, unless the response came from a gateway. */
async function refusalOf(response: Response): Promise<Renewal> {
  return (await isServiceRefusal(response)) ? 'refused' : 'dropped';
}

/** The same without a login: nothing is renewed or ended. */
export function createPublicClient({ base, failure }: Pick<ServiceClientOptions, 'base' | 'failure'>) {
  return async (path: string, init: RequestInit = {}): Promise<Response> =>
    accepted(
      await fetch(base + path, { ...init, body: await readFiles(init.body), headers: jsonHeaders(init) }),
      failure,
    );
}

function jsonHeaders(init: RequestInit): Headers {
  const headers = new Headers(init.headers);
  // The browser sets a form's content type itself, with its boundary.
  if (init.body && !(init.body instanceof FormData) && !headers.has('Content-Type')) {
    headers.set('Content-Type', 'application/json');
  }
  return headers;
}

async function accepted(response: Response, failure: ServiceClientOptions['failure']): Promise<Response> {
  if (response.ok) return response;
  throw await failure(response, statusText(response));
}

/** An HTML page in place of data, as from a proxy, has the status "OK". */
const statusText = (response: Response) =>
  response.ok ? 'unexpected_response' : response.statusText || 'request_failed';

export async function readJsonOrNull(response: Response): Promise<unknown> {
  try {
    return await response.json();
  } catch {
    return null;
  }
}
