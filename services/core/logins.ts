import { createHmac, randomBytes, randomUUID } from 'node:crypto';
import { Refusal } from './refusal';
import { table } from './store';

export type TokenService = 'crm' | 'consumer' | 'erp';

/** A login of the account service. */
export interface AccountLogin {
  ref: string;
  accountId: number;
  device: string;
  ip: string;
  startedAt: string;
  lastSeenAt: string;
}

interface Login {
  id: number;
  service: TokenService;
  /** What the access token says of the person. */
  claims: Record<string, unknown>;
  /** Where the person has come from by a hand-off. */
  accountLogin: AccountLogin | undefined;
  refreshToken: string;
  /** The refresh token before, and until when it still counts. */
  former?: { token: string; goodUntil: number };
  device: string;
  ip: string;
  startedAt: string;
  lastSeenAt: string;
}

const newRefreshToken = () => randomUUID().replaceAll('-', '');
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

const MINUTE = 60_000;

/**
 * Logins that live in tokens. Ending a login makes its next request a 401. A refresh token works once, and for a
 * minute more: the answer with its successor gets lost when the page that asked is left.
 */
class Logins {
  readonly #secret = randomBytes(32);
  readonly #open = new Map<number, Login>();
  #lastId = 0;
  /** Access tokens are numbered, so that no two are the same. */
  #lastToken = 0;
  /** Those with a lower number count as expired. */
  #firstValid = 1;
  /** Seconds that an access token lives. */
  lifetime = 15 * 60;

  open(service: TokenService, claims: Login['claims'], request: Request, accountLogin?: AccountLogin) {
    const now = new Date().toISOString();
    const login: Login = {
      id: ++this.#lastId,
      service,
      claims,
      accountLogin,
      refreshToken: newRefreshToken(),
      ...visitor(request),
      startedAt: now,
      lastSeenAt: now,
    };
    this.#open.set(login.id, login);
    return this.#tokens(login);
  }

  /** Without `rotate` the refresh token stays the one it is. */
  refresh(service: TokenService, token: string, rotate = true) {
    const ofService = this.list((one) => one.service === service);
    const login = ofService.find(({ refreshToken }) => refreshToken === token);
    if (login && !rotate) return this.#tokens(login);
    if (login) {
      login.former = { token, goodUntil: Date.now() + MINUTE };
      login.refreshToken = newRefreshToken();
      return this.#tokens(login);
    }
    const repeated = ofService.find(({ former }) => former?.token === token && former.goodUntil > Date.now());
    if (repeated) return this.#tokens(repeated);
    throw new Refusal(401, 'This login has ended', 'invalid_refresh_token');
  }

  /** The login that a request carries. */
  of(service: TokenService, token: string | null | undefined): Login {
    const [header, payload, signature] = (token ?? '').split('.');
    if (payload && signature === this.#sign(`${header}.${payload}`)) {
      const claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
      const login = this.#open.get(claims.login);
      const alive = claims.exp * 1000 > Date.now() && claims.number >= this.#firstValid;
      if (login?.service === service && alive) {
        login.lastSeenAt = new Date().toISOString();
        return login;
      }
    }
    throw new Refusal(401, 'Authentication required', 'not_authenticated');
  }

  list(match: (login: Login) => boolean): Login[] {
    return [...this.#open.values()].filter(match);
  }

  end(match: (login: Login) => boolean): void {
    for (const login of this.list(match)) this.#open.delete(login.id);
  }

  expireAccessTokens(): void {
    this.#firstValid = this.#lastToken + 1;
  }

  #tokens(login: Login) {
    const exp = Math.floor(Date.now() / 1000) + this.lifetime;
    const head = encode({ alg: 'HS256', typ: 'JWT' });
    const body = encode({ ...login.claims, exp, number: ++this.#lastToken, login: login.id });
    return {
      access_token: `${head}.${body}.${this.#sign(`${head}.${body}`)}`,
      refresh_token: login.refreshToken,
    };
  }

  #sign(text: string): string {
    return createHmac('sha256', this.#secret).update(text).digest('base64url');
  }
}

export const logins = table(() => new Logins());

export function bearer(request: Request): string | null {
  return /^Bearer (.+)$/.exec(request.headers.get('Authorization') ?? '')?.[1] ?? null;
}

/** What the lists of sessions tell of a request's sender. */
export function visitor(request: Request) {
  const agent = request.headers.get('User-Agent') ?? '';
  const browser = /(Firefox|Edg|Chrome|Safari)\//.exec(agent)?.[1] ?? 'Browser';
  const system = /(Android|iPhone|Windows|Mac OS X|Linux)/.exec(agent)?.[1] ?? 'unknown device';
  return { device: `${browser} on ${system}`, ip: request.headers.get('X-Forwarded-For') ?? '127.0.0.1' };
}
