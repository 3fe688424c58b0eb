import { expect, test } from 'vitest';
import en from '../locales/en';
import { expandMenuKeyAliases } from './menuAliases';
import { MENU_CATALOG, type MenuItem } from './menuCatalog';
import { findMenuItem, isReleasedAlongChain, isVisibleAlongChain, menuAncestors } from './menuTree';

const all = (items: readonly MenuItem[]): MenuItem[] =>
  items.flatMap((item) => [item, ...all(item.submenus ?? [])]);

test('every entry has a key of its own and a text', () => {
  const entries = all(MENU_CATALOG);
  expect(new Set(entries.map(({ menuKey }) => menuKey)).size).toBe(entries.length);
  for (const { labelKey } of entries) {
    const text = labelKey
      .split('.')
      .reduce<unknown>((group, name) => (group as Record<string, unknown>)?.[name], en);
    expect(text, labelKey).toBeTypeOf('string');
  }
});

test('an entry is open only with all that lies above it', () => {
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
])('%s is stored under %j', (key, keys) => {
  expect(expandMenuKeyAliases(key)).toEqual(keys);
});
