import { expect, test } from 'vitest';
import { i18n } from '../../../frame/i18n';
import { findMenuItem } from '../../../frame/menuTree';
import {
  countShown,
  isShown,
  keysToShow,
  keyToHide,
  menuItemMatches,
  PRODUCT_SWITCH_ENTRY,
  readMenuScope,
} from './menuScope';

const row = (menu_key: string, visible: boolean | null, role_id: number | null = null) => ({
  menu_key,
  visible,
  role_id,
  position_override: null,
});

test.each([
  [
    'the hidden group above it',
    'REPORTS.dashboard',
    { REPORTS: false },
    ['REPORTS', 'REPORTS.dashboard', 'ANA.dashboard'],
  ],
  ['no group that is visible already', 'REPORTS.dashboard', {}, ['REPORTS.dashboard', 'ANA.dashboard']],
  ['the product switch', 'PRODUCT_SWITCH', {}, ['PRODUCT_SWITCH']],
  ['an unknown key', 'NOWHERE', {}, ['NOWHERE']],
] satisfies [string, string, Record<string, boolean>, string[]][])(
  'showing an entry shows %s',
  (_, menuKey, visibleByKey, keys) => {
    expect(keysToShow(menuKey, { visibleByKey })).toEqual(keys);
  },
);

test('the menu settings of a role override those of the company, even under an alias', () => {
  const rows = [
    row('SET.couriers', true, 4),
    row('SETUP.courier', false),
    row('CNF', false),
    row('CNF', null, 4),
  ];
  const role = readMenuScope(rows, 4);
  expect([isShown('SETUP.courier', role), isShown('CNF', role)]).toEqual([true, false]);
  expect([...role.overridden]).toEqual(['SETUP.courier']);
  expect(isShown('SETUP.courier', readMenuScope(rows, 3))).toBe(false);
});

test('a group with an alias can be hidden again after it was shown', () => {
  const hidden = readMenuScope([row('ACC', false)], null);
  const shown = readMenuScope(
    keysToShow('ACC', hidden).map((key) => row(key, true)),
    null,
  );
  const key = keyToHide('ACC', shown);
  const again = readMenuScope([row('ACC.overview', true), row('ACC', true), row(key, false)], null);
  expect(isShown('ACC', again)).toBe(false);
  expect(keyToHide('BUSINESS.menu', readMenuScope([row('SET.menu', true)], null))).toBe('BUSINESS.menu');
});

test('a hidden group hides its entries, and can be found by searching for them', () => {
  const reports = findMenuItem('REPORTS');
  if (!reports) throw new Error('There is no group of reports');
  expect(countShown([reports], { visibleByKey: { REPORTS: false, 'REPORTS.dashboard': true } }).shown).toBe(
    0,
  );
  expect(menuItemMatches(reports, 'net profit', i18n.t)).toBe(true);
  expect(menuItemMatches(reports, 'reports.net', i18n.t)).toBe(true);
  expect(menuItemMatches(reports, 'courier', i18n.t)).toBe(false);
  expect(menuItemMatches(PRODUCT_SWITCH_ENTRY, 'product switch', i18n.t)).toBe(true);
});
