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
  /** Content of the access token. */
  claims: Record<string, unknown>;
  /** The account login that opened this one by a hand-off, if any. */
  accountLogin: AccountLogin | undefined;
  refreshToken: string;
  /** The previous refresh token, and until when it is still accepted. */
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
 * Token-based logins. Requests of an ended login get a 401. A used refresh token is accepted for another minute,
 * because the response with its successor is lost if the user leaves the page.
 */
class Logins {
  readonly #secret = randomBytes(32);
  readonly #open = new Map<number, Login>();
  #lastId = 0;
  /** Access tokens are numbered, so that no two are the same. */
  #lastToken = 0;
  /** Access tokens with a lower number are treated as expired. */
  #firstValid = 1;
  /** Lifetime of access tokens in seconds. */
  lifetime = 15 * 60;

  open(service: TokenService, claims: Login['claims'], request: Request, accountLogin?: AccountLogin) {
    const now = new Date().toISOString();
    const login: Login = {
      id: ++this.#lastId,
      service,
      claims,
      accountLogin,
      refreshToken: newRefreshToken(),
      ...requestDevice(request),
      startedAt: now,
      lastSeenAt: now,
    };
    this.#open.set(login.id, login);
    return this.#tokens(login);
  }

  /** Without `rotate` the refresh token stays the same. */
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

  /** The login of an access token. */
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

export function bearerToken(request: Request): string | null {
  return /^Bearer (.+)$/.exec(request.headers.get('Authorization') ?? '')?.[1] ?? null;
}

/** Device and IP address of a request, for the lists of sessions. */
export function requestDevice(request: Request) {
  const agent = request.headers.get('User-Agent') ?? '';
  const browser = /(Firefox|Edg|Chrome|Safari)\//.exec(agent)?.[1] ?? 'Browser';
  const system = /(Android|iPhone|Windows|Mac OS X|Linux)/.exec(agent)?.[1] ?? 'unknown device';
  return { device: `${browser} on ${system}`, ip: request.headers.get('X-Forwarded-For') ?? '127.0.0.1' };
}
