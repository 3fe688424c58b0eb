import { isServiceRefusal } from './isServiceRefusal';
import { withTabLock } from './withTabLock';

export interface Tokens {
  access: string;
  /** Absent if the old one stays valid. */
  refresh?: string | undefined;
}

/** A program's session as the clients use it. Tabs share the storage, but each page has its own state. */
export interface ClientSession {
  /** The access token that this page works with. */
  token(): string | null;
  /** The tokens in storage: another tab may have renewed them, or signed another user in. */
  storedToken(): string | null;
  storedRefreshToken(): string | null;
  /** Changes whenever a session of this page ends. */
  epoch(): number;
  /** Replaces the page's tokens; throws if they are not valid. */
  adopt(tokens: Tokens): void;
  sameOwner(one: string, other: string): boolean;
}

/**
 * - `renewed`: the request may be repeated with the page's token
 * - `takenOver`: the same, but that token was renewed earlier, and may have expired since
 * - `refused`: the login has ended
 * - `otherPerson`: storage now belongs to another user; this page must not act for them
 * - `dropped`: the session that the request belonged to is over
 */
export type Renewal = 'renewed' | 'takenOver' | 'refused' | 'otherPerson' | 'dropped';

/** The tokens could not be renewed because the service is unavailable. They are kept, and the request fails. */
export class RenewalUnavailable extends Error {
  constructor(readonly response: Response) {
    super('token renewal unavailable');
  }
}

interface RenewalOptions {
  session: ClientSession;
  /** Name of the lock that prevents several tabs from using the same refresh token. */
  lock: string;
  request(refreshToken: string): Promise<Response>;
  readTokens(answer: unknown): Tokens;
}

/** Token renewal of the CRM's and the consumer portal's service. */
export const renewalAt = (base: string): Pick<RenewalOptions, 'request' | 'readTokens'> => ({
  request: (refreshToken) =>
    fetch(`${base}/api/v1/auth/token/refresh/`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ refresh_token: refreshToken }),
    }),
  readTokens(answer) {
    const { access_token, refresh_token } = answer as { access_token: string; refresh_token?: string };
    return { access: access_token, refresh: refresh_token };
  },
});

export function createTokenRenewal({ session, lock, request, readTokens }: RenewalOptions) {
  let running: Promise<Renewal> | null = null;

  /** `sent` is the token that was refused. Requests that fail together share one renewal. */
  return function renew(sent: string | null): Promise<Renewal> {
    const current = session.token();
    if (current !== sent) {
      const isSameOwner = current !== null && sent !== null && session.sameOwner(sent, current);
      return Promise.resolve(isSameOwner ? 'takenOver' : 'dropped');
    }
    running ??= withTabLock(lock, () => attempt(sent)).finally(() => {
      running = null;
    });
    return running;
  };

  async function attempt(sent: string | null): Promise<Renewal> {
    const epoch = session.epoch();
    const fromOtherTab = takeOver(sent);
    if (fromOtherTab) return fromOtherTab;
    const refreshToken = session.storedRefreshToken();
    if (!refreshToken) return 'refused';

    const response = await request(refreshToken);
    const isRefused = await isServiceRefusal(response);
    const answer: unknown = response.ok ? await response.json().catch(() => null) : null;
    if (session.epoch() !== epoch) return 'dropped';
    // Another tab may have signed out or signed in another person meanwhile, so the current storage decides.
    if (isRefused || session.storedRefreshToken() !== refreshToken) return takeOver(sent) ?? 'refused';
    if (!answer) throw new RenewalUnavailable(response);
    const tokens = readTokens(answer);
    session.adopt(tokens);
    return sent === null || session.sameOwner(sent, tokens.access) ? 'renewed' : 'otherPerson';
  }

  function takeOver(sent: string | null): Renewal | null {
    const stored = session.storedToken();
    if (!stored || sent === null || stored === sent) return null;
    if (!session.sameOwner(sent, stored)) return 'otherPerson';
    session.adopt({ access: stored });
    return 'takenOver';
  }
}
