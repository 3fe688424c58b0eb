import { beforeEach, describe, expect, test } from 'vitest';
import { decodeSessionClaims, useAuthStore } from './session';

const token = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.s`;
const rima = { tenant_id: 1, user_id: 7, role: 'owner' };
const store = () => useAuthStore.getState();
const start = (access: string) => store().start({ access });

beforeEach(() => store().expire());

test.each([
  [
    'numbers as text',
    { tenant_id: '7', user_id: '3', role: 'admin' },
    { tenant_id: 7, user_id: 3, role: 'admin' },
  ],
  ['an expiry', { ...rima, exp: 99 }, { ...rima, exp: 99 }],
  ['no role', { tenant_id: 1, user_id: 7 }, null],
  ['no company', { user_id: 7, role: 'owner' }, null],
  ['a name instead of an ID', { ...rima, user_id: 'rima' }, null],
])('reads token claims with %s', (_, claims, decoded) => {
  expect(decodeSessionClaims(token(claims))).toEqual(decoded);
});

test('rejects an invalid token and keeps the current session', () => {
  start(token(rima));
  for (const broken of ['', 'a.b.c', 'nonsense']) {
    expect(() => start(broken)).toThrow('invalid_token');
  }
  expect(store().claims?.user_id).toBe(7);
});

describe('access rights', () => {
  const row = (menu_key: string, visible: boolean | null, role_id: number | null = null) => ({
    menu_key,
    visible,
    role_id,
    position_override: null,
  });

  test('are kept when the token is renewed, but not when another user signs in', () => {
    start(token(rima));
    store().setGates(['feature.order'], [], {});
    store().renew({ access: token({ ...rima, exp: 5 }) });
    expect(store().hasPermission('feature.order')).toBe(true);
    start(token({ ...rima, tenant_id: 2 }));
    expect(store().gatesLoaded).toBe(false);
    expect(store().hasPermission('feature.order')).toBe(false);
  });

  test.each([
    ['no rules', [], 'BUSINESS.menu', true],
    ['a rule without a value', [row('WEB', null)], 'WEB', true],
    ['a later rule of the company', [row('WEB', false), row('WEB', true)], 'WEB', true],
    [
      'a rule for a role under an old key',
      [row('BUSINESS.menu', false), row('SET.menu', true, 3)],
      'BUSINESS.menu',
      true,
    ],
    ['a hidden first child with the same old key', [row('ACC.overview', false)], 'ACC', false],
  ])('show or hide a menu item with %s', (_, rows, key, visible) => {
    store().setGates([], rows, {});
    expect(store().isMenuVisible(key)).toBe(visible);
  });

  test.each([
    ['menu.WEB', undefined, true, true],
    ['orders.smart_import', undefined, false, false],
    ['menu.WEB', 'off', false, false],
    ['menu.WEB', 'founder_only', false, true],
    ['orders.scanner', 'beta', false, false],
    ['orders.duplicate_detection', undefined, true, true],
  ])('decide who can use %s with the status %s', (key, status, forOwner, forFounder) => {
    const functions = status ? { [key]: { status: status as 'on' } } : {};
    for (const [role, open] of [
      ['owner', forOwner],
      ['founder', forFounder],
    ] as const) {
      start(token({ ...rima, role }));
      store().setGates([], [], functions);
      expect(store().hasFunctionAccess(key)).toBe(open);
    }
  });
});
