import { localStore, nativeStorage } from '../device/storage';
import { accountOrigin } from './accountOrigin';
import { isServiceRefusal } from './isServiceRefusal';
import { withTabLock } from './withTabLock';

/**
 * Sign-out calls that have not reached the services yet. Users can sign out offline: the calls are stored, and
 * repeated at every start and before each call to the account service. Until they succeed, that service's cookie is
 * not used.
 */
export const PENDING_LOGOUTS_KEY = 'brimvale.owed';

export type Call = readonly [method: 'POST' | 'DELETE', path: string, body?: object];

export interface PendingLogout {
  /** Sent in this order: the logout comes last, since the others need the login. */
  calls: readonly Call[];
  /** The tokens of the login that ends; without them the account's cookie is sent. */
  login?: { program: keyof typeof RENEWALS; access: string; refresh: string };
}

const LOGOUT_PATH = '/api/auth/logout';
export const LOGOUT: Call = ['POST', LOGOUT_PATH, {}];

/** Where tokens are renewed, and the names of the refresh token and of the access token there. */
const RENEWALS = {
  customer: ['/customer/api/v1/auth/token/refresh/', 'refresh_token', 'access_token'],
  merchant: ['/crm/api/v1/auth/token/refresh/', 'refresh_token', 'access_token'],
  erp: ['/erp/api/gateway/token/refresh', 'refresh', 'access'],
} as const;

/** A stalled connection must not delay the next sign-in for longer. */
const LIMIT_MS = 10_000;

function readPending(): PendingLogout[] {
  try {
    return JSON.parse(localStore.get(PENDING_LOGOUTS_KEY) ?? '[]') as PendingLogout[];
  } catch {
    return [];
  }
}

function write(pending: readonly PendingLogout[]): void {
  if (pending.length > 0) nativeStorage.set(PENDING_LOGOUTS_KEY, JSON.stringify(pending));
  else nativeStorage.remove(PENDING_LOGOUTS_KEY);
}

const keyOf = (logout: PendingLogout) => JSON.stringify(logout);

/** Reads the storage again, as other tabs may have added calls. */
const replace = (key: string, next: readonly PendingLogout[]) =>
  write(readPending().flatMap((one) => (keyOf(one) === key ? next : [one])));

const isLogout = ([, path]: Call) => path === LOGOUT_PATH;

/** Whether the account's cookie still belongs to a user who has signed out. */
export const isLogoutPending = (): boolean => readPending().some(({ calls }) => calls.some(isLogout));

/** For a new login, which has replaced the one that was to end. */
export function cancelPendingLogout(): void {
  const rest = readPending().map((one) => ({ ...one, calls: one.calls.filter((call) => !isLogout(call)) }));
  write(rest.filter(({ calls }) => calls.length > 0));
}

/** Stores calls that have to reach the service, however long that takes; `sendPendingLogouts` sends them. */
export function queueLogout(logout: PendingLogout): void {
  const pending = readPending();
  // All calls with the cookie are one entry, or the logout could be sent before the others.
  const before = logout.login ? undefined : pending.find(({ login }) => !login);
  const calls = [...(before?.calls ?? []), ...logout.calls];
  const inOrder = [...calls.filter((call) => !isLogout(call)), ...calls.filter(isLogout).slice(0, 1)];
  write([...pending.filter((one) => one !== before), { ...logout, calls: inOrder }]);
}

/** Sent once, without a retry. */
export const sendLogoutOnce = (logout: PendingLogout): void => void deliver(logout);

let running: Promise<void> | null = null;

/** Sends all stored calls; resolves when each has been tried, and never rejects. */
export async function sendPendingLogouts(): Promise<void> {
  if (readPending().length === 0) return;
  running ??= withTabLock(PENDING_LOGOUTS_KEY, sendAll).finally(() => {
    running = null;
  });
  await running;
}

async function sendAll(): Promise<void> {
  const pending = readPending();
  const tried = new Set(pending.map(keyOf));
  await Promise.all(
    pending.map(async (logout) => {
      if (await deliver(logout)) replace(keyOf(logout), []);
      else tried.add(keyOf(logout));
    }),
  );
  if (readPending().some((one) => !tried.has(keyOf(one)))) await sendAll();
}

async function deliver(logout: PendingLogout): Promise<boolean> {
  try {
    for (const call of logout.calls) if (!(await isDelivered(await send(logout, call)))) return false;
    return true;
  } catch {
    return false;
  }
}

/** Whether the service has got the call. A refusal counts too, such as when the login has expired. */
const isDelivered = async (response: Response) =>
  response.ok ? !response.headers.get('Content-Type')?.includes('html') : isServiceRefusal(response);

async function send(logout: PendingLogout, call: Call): Promise<Response> {
  const response = await request(call, logout.login?.access);
  if (response.status !== 401 || !(await renewTokens(logout))) return response;
  return request(call, logout.login?.access);
}

/** Without a token the account's cookie is sent. */
function request([method, path, body]: Call, token?: string): Promise<Response> {
  return fetch(accountOrigin() + path, {
    method,
    headers: {
      ...(body && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
    },
    body: body && JSON.stringify(body),
    credentials: token === undefined ? 'include' : 'omit',
    // The page may be left right after.
    keepalive: true,
    signal: AbortSignal.timeout(LIMIT_MS),
  });
}

/** Throws if the service has neither renewed nor refused. */
async function renewTokens(logout: PendingLogout): Promise<boolean> {
  const { login } = logout;
  if (!login) return false;
  const [path, refreshName, accessName] = RENEWALS[login.program];
  const response = await request(['POST', path, { [refreshName]: login.refresh }], '');
  if (await isServiceRefusal(response)) return false;
  const tokens = (await response.json()) as Record<string, string | undefined>;
  const access = tokens[accessName];
  if (!access) throw new Error('no tokens');
  const key = keyOf(logout);
  // A refresh token works once.
  logout.login = { ...login, access, refresh: tokens[refreshName] ?? login.refresh };
  replace(key, [logout]);
  return true;
}
