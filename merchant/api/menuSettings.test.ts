import { expect, test } from 'vitest';
import { i18n } from '../frame/i18n';
import { findMenuItem } from '../frame/menuTree';
import { countVisibleDescendants, keysToReveal, menuItemMatches, PRODUCT_SWITCH_ENTRY } from './menuSettings';

test.each([
  ['hiding is one key, whatever its older names', 'REPORTS.dashboard', false, {}, ['REPORTS.dashboard']],
  [
    'showing brings hidden groups and older names along',
    'REPORTS.dashboard',
    true,
    { REPORTS: false },
    ['REPORTS', 'REPORTS.dashboard', 'ANA.dashboard'],
  ],
  [
    'groups that show stay as they are',
    'REPORTS.dashboard',
    true,
    {},
    ['REPORTS.dashboard', 'ANA.dashboard'],
  ],
  ['the product switch is no entry of the menu', 'PRODUCT_SWITCH', true, {}, ['PRODUCT_SWITCH']],
  ['a key that nobody knows', 'NOWHERE', true, {}, ['NOWHERE']],
] satisfies [string, string, boolean, Record<string, boolean>, string[]][])(
  '%s',
  (_, menuKey, visible, visibleByKey, keys) => {
    expect(keysToReveal(menuKey, visible, visibleByKey)).toEqual(keys);
  },
);

test('a hidden group shows nothing of what it holds', () => {
  const reports = findMenuItem('REPORTS');
  if (!reports) throw new Error('There is no group of reports');
  expect(countVisibleDescendants(reports, { 'REPORTS.dashboard': true })).toBe(reports.submenus?.length);
  expect(countVisibleDescendants(reports, { REPORTS: false, 'REPORTS.dashboard': true })).toBe(0);
});

test('a search finds a group by what lies in it', () => {
  const reports = findMenuItem('REPORTS');
  if (!reports) throw new Error('There is no group of reports');
  expect(menuItemMatches(reports, 'net profit', i18n.t)).toBe(true);
  expect(menuItemMatches(reports, 'reports.net', i18n.t)).toBe(true);
  expect(menuItemMatches(reports, 'courier', i18n.t)).toBe(false);
  expect(menuItemMatches(PRODUCT_SWITCH_ENTRY, 'product switch', i18n.t)).toBe(true);
});
