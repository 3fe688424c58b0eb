import { randomUUID } from 'node:crypto';
import { type AccountLogin, logins, requestDevice } from './logins';
import { Refusal } from './refusal';
import { type Store, table } from './store';

const COOKIE = 'brimvale_account';

/** Logins of the account service, kept in an HttpOnly cookie. */
class AccountLogins {
  readonly #open = new Map<string, AccountLogin>();

  /** Returns the `Set-Cookie` value of the new login. */
  open(accountId: number, request: Request): string {
    const secret = randomUUID();
    const now = new Date().toISOString();
    this.#open.set(secret, {
      ref: randomUUID().slice(0, 8),
      accountId,
      ...requestDevice(request),
      startedAt: now,
      lastSeenAt: now,
    });
    return `${COOKIE}=${secret}; Path=/; HttpOnly; SameSite=Lax; Max-Age=2592000`;
  }

  readonly closingCookie = `${COOKIE}=; Path=/; HttpOnly; SameSite=Lax; Max-Age=0`;

  of(request: Request): AccountLogin {
    const login = this.#open.get(secretOf(request));
    if (!login) throw new Refusal(401, 'Authentication required');
    login.lastSeenAt = new Date().toISOString();
    return login;
  }

  list(accountId: number): AccountLogin[] {
    return [...this.#open.values()].filter((login) => login.accountId === accountId);
  }

  end(match: (login: AccountLogin) => boolean): void {
    for (const [secret, login] of this.#open) if (match(login)) this.#open.delete(secret);
  }

  endOwn(request: Request): void {
    this.#open.delete(secretOf(request));
  }
}

const secretOf = (request: Request) =>
  new RegExp(`(?:^|; )${COOKIE}=([^;]+)`).exec(request.headers.get('Cookie') ?? '')?.[1] ?? '';

export const accountLogins = table(() => new AccountLogins());

/** Ends account logins together with the product logins that they opened. A plain log-out leaves those open. */
export function endAccountLogins(store: Store, match: (login: AccountLogin) => boolean): void {
  store.get(accountLogins).end(match);
  store.get(logins).end(({ accountLogin }) => accountLogin !== undefined && match(accountLogin));
}
