import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

let logins: typeof import('./logins');
let owed: typeof import('./pendingLogouts');
let setAccountGetter: typeof import('./accountFetch').setAccountGetter;
let kept: Map<string, string>;
let keptInTab: Map<string, string>;
let sent: string[];
/** The mocked response to a request; undefined for a network error. */
let answer: (call: string) => Response | undefined;

const store = (map: Map<string, string>) => ({
  getItem: (key: string) => map.get(key) ?? null,
  setItem: (key: string, value: string) => map.set(key, value),
  removeItem: (key: string) => map.delete(key),
});
const accepted = () => Response.json({});

beforeEach(async () => {
  vi.resetModules();
  kept = new Map();
  keptInTab = new Map();
  sent = [];
  answer = accepted;
  vi.stubGlobal('localStorage', store(kept));
  vi.stubGlobal('sessionStorage', store(keptInTab));
  vi.stubGlobal('fetch', async (path: string, { method, body, headers }: RequestInit) => {
    const token = (headers as Record<string, string>).Authorization?.replace('Bearer ', '');
    const call = [method, path, body, token && `as ${token}`].filter(Boolean).join(' ');
    sent.push(call);
    const response = answer(call);
    if (!response) throw new TypeError('Failed to fetch');
    return response;
  });
  logins = await import('./logins');
  owed = await import('./pendingLogouts');
  ({ setAccountGetter } = await import('./accountFetch'));
});
afterEach(() => vi.unstubAllGlobals());

const DEVICE = 'brimvale.customer-portal.fcm_token';
const PUSH = 'brimvale-crm-push-endpoint';
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('logging out everywhere', () => {
  beforeEach(() => {
    logins.startLogin('customer', { access: 'c1', refresh: 'r1' }, '01711000001');
    logins.startLogin('merchant', { access: 'm1', refresh: 'r2' }, '1 7');
    kept.set(DEVICE, 'phone').set(PUSH, 'https://push.example/1').set('brimvale.theme', 'dark');
  });

  test('keeps the settings of the device, and notifies each service in order', async () => {
    keptInTab.set('brimvale.unanswered', '{"a payment":"/crm/orders/1"}');
    logins.endAllLogins();
    expect([...keptInTab.keys()]).toEqual([]);
    expect(owed.isLogoutPending()).toBe(true);
    await owed.sendPendingLogouts();
    await settled();
    expect([...kept.keys()]).toEqual(['brimvale.theme']);
    const place = (call: string) => sent.findIndex((one) => one.startsWith(call));
    expect(place('DELETE /customer/api/v1/devices/ {"token":"phone"} as c1')).toBeLessThan(
      place('POST /customer/api/v1/auth/logout/ as c1'),
    );
    expect(place('POST /api/push/unsubscribe')).toBeLessThan(place('POST /api/auth/logout'));
    expect(place('POST /crm/api/v1/auth/logout/ {} as m1')).toBeGreaterThanOrEqual(0);
    expect(sent).toHaveLength(5);
  });

  test('is resent until each service has responded, with new tokens if the old ones expired', async () => {
    answer = () => undefined;
    logins.endAllLogins();
    await owed.sendPendingLogouts();
    answer = () => new Response('<html>', { headers: { 'Content-Type': 'text/html' } });
    await owed.sendPendingLogouts();
    expect(owed.isLogoutPending()).toBe(true);
    // The CRM's tokens must not be stored any more, not even in the pending calls.
    expect(kept.get(owed.PENDING_LOGOUTS_KEY)).not.toContain('m1');

    sent = [];
    answer = (call) => {
      if (call.includes('/token/refresh/')) return Response.json({ access_token: 'c2', refresh_token: 'r3' });
      return call.endsWith('as c1') ? Response.json({ detail: 'expired' }, { status: 401 }) : accepted();
    };
    await owed.sendPendingLogouts();
    expect(kept.has(owed.PENDING_LOGOUTS_KEY)).toBe(false);
    expect(sent).toContain('DELETE /customer/api/v1/devices/ {"token":"phone"} as c2');
  });

  test('only cancels push notifications once a new login has replaced the old one', async () => {
    answer = () => undefined;
    logins.endAllLogins();
    await owed.sendPendingLogouts();
    owed.cancelPendingLogout();
    sent = [];
    answer = accepted;
    await owed.sendPendingLogouts();
    expect(sent).toContain('POST /api/push/unsubscribe {"endpoint":"https://push.example/1"}');
    expect(sent.join()).not.toContain('/api/auth/logout');
  });
});

test.each([
  ['merchant', 'erp', true, '1'],
  ['erp', 'merchant', true, '1'],
  ['customer', 'merchant', false, '1'],
  // Another user has signed in to the account since.
  ['erp', 'merchant', false, '2'],
] as const)(
  'a logout from %s keeps %s signed in, and ends the account session: %s (of user %s)',
  async (program, other, isEnded, account) => {
    setAccountGetter(() => '1');
    logins.startLogin(program, { access: 'a1' }, '1');
    logins.startLogin(other, { access: 'b1' }, '1');
    kept.set('brimvale.account.person', account);
    logins.endLogin(program);
    await settled();
    expect([...kept.values()]).toContain('b1');
    expect(sent.includes('POST /api/auth/logout {}')).toBe(isEnded);
    // The ERP's token may not say which session it is.
    expect(sent.join()).not.toContain('undefined');
    expect(kept.has('brimvale.account.person')).toBe(!isEnded);
  },
);

test.each([
  ['the same user keeps', '1 7', true],
  ['another user gets no', '1 8', false],
])('after a logout from the CRM, %s push notifications', async (_, person, isOn) => {
  logins.startLogin('merchant', { access: 'm1' }, '1 7');
  kept.set(PUSH, 'https://push.example/1');
  logins.endLogin('merchant');
  logins.startLogin('merchant', { access: 'm2' }, person);
  await settled();
  expect(kept.has(PUSH)).toBe(isOn);
  expect(sent.some((call) => call.includes('/api/push/unsubscribe'))).toBe(!isOn);
});

test.each([
  ['the same user', '1 7', '/orders?q=Rima'],
  ['another user', '1 8', undefined],
  ['an unknown user', undefined, undefined],
])('after the session expired, restores the last page only for the same user: %s', (_, person, route) => {
  logins.startLogin('merchant', { access: 'm1', refresh: 'r1' }, '1 7');
  kept.set('crm.last_route', '/orders?q=Rima');
  logins.expireLogin('merchant');
  expect(logins.isLoginExpired('merchant')).toBe(true);
  logins.startLogin('merchant', { access: 'm2' }, person);
  expect(kept.get('crm.last_route')).toBe(route);
  expect(logins.isLoginExpired('merchant')).toBe(false);
  // The last login's refresh token must not renew this one.
  expect(kept.has('brimvale.crm.refresh_token')).toBe(false);
});

test.each([
  ['the same account', '1', 'Uttara'],
  ['another account', '2', undefined],
])('restores text typed in the ERP only for the same account: %s', async (_, account, typed) => {
  const { persistPage, readPersistedInput, registerForm } = await import('./persistedPages');
  logins.startLogin('erp', { access: 'e1' }, '1');
  registerForm(() => ({ name: 'branch', typed: 'Uttara' }));
  persistPage('erp', '/settings/company');
  kept.set('brimvale.account.person', account);
  logins.startLogin('merchant', { access: 'm1' }, '1 7');
  expect(readPersistedInput('branch')).toBe(typed);
});

test('removes the tokens of the previous user even if the storage is full', () => {
  logins.startLogin('merchant', { access: 'm1', refresh: 'r1' }, '1 7');
  const setItem = () => {
    throw new DOMException('full', 'QuotaExceededError');
  };
  vi.stubGlobal('localStorage', { ...store(kept), setItem });
  logins.startLogin('merchant', { access: 'm2', refresh: 'r2' }, '1 8');
  expect([...kept.values()].join()).not.toMatch(/m1|r1/);
});
