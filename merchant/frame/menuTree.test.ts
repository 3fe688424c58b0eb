import { expect, test } from 'vitest';
import en from '../locales/en';
import { expandMenuKeyAliases } from './menuAliases';
import { MENU_CATALOG, type MenuItem } from './menuCatalog';
import {
  findMenuItem,
  flattenMenu,
  isReleasedAlongChain,
  isVisibleAlongChain,
  menuAncestors,
  sortMenuByPosition,
} from './menuTree';

test('every menu item has a unique key and a label', () => {
  const entries = flattenMenu(MENU_CATALOG);
  expect(new Set(entries.map(({ menuKey }) => menuKey)).size).toBe(entries.length);
  for (const { labelKey } of entries) {
    const text = labelKey
      .split('.')
      .reduce<unknown>((group, name) => (group as Record<string, unknown>)?.[name], en);
    expect(text, labelKey).toBeTypeOf('string');
  }
});

test('a menu item is visible only if all of its parents are', () => {
  expect(menuAncestors('BUSINESS.security')).toEqual(['BRIMVALE_SETTINGS']);
  expect(menuAncestors('HELP.CRM')).toEqual(['CRM']);
  expect(findMenuItem('nothing')).toBeNull();
  expect(isVisibleAlongChain('ORD', (key) => key !== 'CRM')).toBe(false);
  expect(isReleasedAlongChain('ORD', (key) => key !== 'menu.CRM')).toBe(false);
  expect(isReleasedAlongChain('ORD', (key) => key !== 'menu.CAT')).toBe(true);
});

test.each([
  ['SET.menu', ['BUSINESS.menu', 'SET.menu']],
  ['ACC', ['ACC.overview', 'ACC']],
  ['HRM_SUITE', ['HRM_SUITE']],
])('the menu key %s is stored as %j', (key, keys) => {
  expect(expandMenuKeyAliases(key)).toEqual(keys);
});

test.each([
  ['no positions', {}, 'A(xy) B C'],
  ['a position between two others', { C: 15 }, 'A(xy) C B'],
  ['equal positions', { A: 50, B: 50 }, 'C A(xy) B'],
  ['an invalid position', { C: '5' as unknown as number }, 'A(xy) B C'],
  ['a position in a submenu', { x: 25 }, 'A(yx) B C'],
])('sorts the menu with %s', (_, positions: Record<string, number>, order) => {
  const entry = (menuKey: string, submenus?: MenuItem[]): MenuItem => ({
    menuKey,
    labelKey: 'nav.crm',
    icon: '',
    enabled: true,
    ...(submenus && { submenus }),
  });
  const tree = [entry('A', [entry('x'), entry('y')]), entry('B'), entry('C')];
  const names = (items: readonly MenuItem[]) => items.map(({ menuKey }) => menuKey).join('');
  const sorted = sortMenuByPosition(tree, positions);
  expect(sorted.map((one) => one.menuKey + (one.submenus ? `(${names(one.submenus)})` : '')).join(' ')).toBe(
    order,
  );
});
