import { expect, test } from 'vitest';
import type { FunctionCatalogItem } from '../../../api/settings/functionController';
import { filterFunctions, groupFunctions } from './functionGroups';

const item = (feature_key: string, module_code: string, name: string, name_bn: string | null = null) =>
  ({ feature_key, module_code, name, name_bn, description: null }) as FunctionCatalogItem;

const ITEMS = [
  item('menu.BUSINESS_SETTINGS', 'SETUP', 'Business'),
  item('orders.scanner', 'ORD', 'Scanner', 'অর্ডার স্ক্যানার'),
  item('orders.import', 'ORD', 'Import'),
  item('menu.NEW', 'XYZ', 'New'),
  item('menu.HOME', 'NAV', 'Home'),
];
const ALL = { search: '', category: null, descending: false };

test('sorting reverses the functions within a group, but not the groups', () => {
  const groups = (descending: boolean) =>
    groupFunctions(filterFunctions(ITEMS, { ...ALL, descending }, 'en')).map(
      ({ code, functions }) => `${code}: ${functions.map(({ name }) => name).join(', ')}`,
    );
  expect(groups(false)).toEqual(['NAV: Home', 'CRM: Import, Scanner', 'BIZ_BUSINESS: Business', 'XYZ: New']);
  expect(groups(true)[1]).toBe('CRM: Scanner, Import');
});

test.each([
  [{ search: ' SCAN ' }, ['orders.scanner']],
  [{ search: 'স্ক্যানার' }, ['orders.scanner']],
  [{ category: 'feature' as const }, ['orders.import', 'orders.scanner']],
])('the filter %o finds %j', (filter, keys) => {
  expect(filterFunctions(ITEMS, { ...ALL, ...filter }, 'en').map(({ feature_key }) => feature_key)).toEqual(
    keys,
  );
});
