import { expect, test } from 'vitest';
import type { MenuAccess } from '../../frame/menuAccess';
import en from '../../locales/en';
import { groupMenuSections } from './menuSections';
import { isMenuItemRendered, searchMenu, sidebarMenu } from './sidebarMenu';

const labelOf = ({ labelKey }: { labelKey: string }) =>
  String(labelKey.split('.').reduce<unknown>((texts, name) => (texts as Record<string, unknown>)[name], en));

const menuOf = (rights: Partial<MenuAccess>, choices = {}) =>
  sidebarMenu(
    { isMenuVisible: () => true, hasPermission: () => true, hasFunctionAccess: () => true, ...rights },
    { positions: {}, helpLinks: {}, ...choices },
  );

const sections = (menu: ReturnType<typeof menuOf>) =>
  groupMenuSections(menu.filter(isMenuItemRendered)).map(({ items }) =>
    items.map(({ menuKey }) => menuKey).join(' '),
  );

test('groups the menu items into sections, and applies custom positions', () => {
  const menu = menuOf({}, { positions: { WEB: 5, REPORTS: 1 } });
  expect(sections(menu)).toEqual([
    'HOME',
    'CRM',
    'CAT CHK IVL CDR',
    'INB CNF FUP WFA ACC',
    'HRM_SUITE',
    'SETUP_ALL BUSINESS_SETTINGS REPORTS',
    'WEB BUG',
  ]);
});

test('hides a group without permission, but its permitted pages can be found by search', () => {
  const menu = menuOf({ hasPermission: (code) => code === 'feature.new_order' });
  expect(sections(menu)).toEqual(['HOME', 'CHK CDR', 'FUP WFA', 'SETUP_ALL BUSINESS_SETTINGS', 'BUG WEB']);
  expect(searchMenu(menu, ' ORDER', labelOf).map(({ label }) => label)).toEqual(['CRM / Create Order']);
});

test.each([
  [
    'order',
    ['Create Order', 'Order Queue', 'Approved Orders', 'Daily Orders'].map((page) => `CRM / ${page}`),
  ],
  ['messages', ['Messages']],
  ['help', []],
  ['dialer', []],
])('searching for %s finds %j', (text, labels) => {
  expect(searchMenu(menuOf({}), text, labelOf).map(({ label }) => label)).toEqual(labels);
});

test.each([
  ['https://help.example/orders', 'https://help.example/orders'],
  ['javascript:alert(1)', 'https://docs.brimvale.example/crm-orders'],
])('a help link changed to %s opens %s', (address, opened) => {
  const crm = menuOf({}, { helpLinks: { 'HELP.CRM': address } }).find(({ menuKey }) => menuKey === 'CRM');
  expect(crm?.submenus?.at(-1)?.externalUrl).toBe(opened);
});
