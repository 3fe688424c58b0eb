import { createHmac, randomBytes, randomUUID } from 'node:crypto';
import { Refusal } from './refusal';
import { table } from './store';

export type TokenService = 'crm' | 'consumer' | 'erp';

interface Login {
  id: number;
  service: TokenService;
  /** What the access token says of the person. */
  claims: Record<string, unknown>;
  refreshToken: string;
  device: string;
  ip: string;
  startedAt: string;
  lastSeenAt: string;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** Logins that live in tokens. A refresh token works once; ending a login makes its next request a 401. */
class Logins {
  readonly #secret = randomBytes(32);
  readonly #open = new Map<number, Login>();
  #lastId = 0;
  /** Tokens issued earlier count as expired. */
  #validFrom = 0;
  /** Seconds that an access token lives. */
  lifetime = 15 * 60;

  open(service: TokenService, claims: Login['claims'], request: Request) {
    const now = new Date().toISOString();
    const login: Login = {
      id: ++this.#lastId,
      service,
      claims,
      refreshToken: '',
      ...visitor(request),
      startedAt: now,
      lastSeenAt: now,
    };
    this.#open.set(login.id, login);
    return this.#tokens(login);
  }

  refresh(service: TokenService, refreshToken: string) {
    const login = [...this.#open.values()].find(
      (one) => one.service === service && one.refreshToken === refreshToken,
    );
    if (!login) throw new Refusal(401, 'This login has ended', 'invalid_refresh_token');
    return this.#tokens(login);
  }

  /** The login that a request carries. */
  of(service: TokenService, token: string | null | undefined): Login {
    const [header, payload, signature] = (token ?? '').split('.');
    if (payload && signature === this.#sign(`${header}.${payload}`)) {
      const claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
      const login = this.#open.get(claims.login);
      const alive = claims.exp * 1000 > Date.now() && claims.issued >= this.#validFrom;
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
    this.#validFrom = performance.timeOrigin + performance.now();
  }

  #tokens(login: Login) {
    login.refreshToken = randomUUID().replaceAll('-', '');
    const issued = performance.timeOrigin + performance.now();
    const exp = Math.floor(issued / 1000) + this.lifetime;
    const head = encode({ alg: 'HS256', typ: 'JWT' });
    const body = encode({ ...login.claims, exp, issued, login: login.id });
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
