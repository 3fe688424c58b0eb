import { expect, test } from 'vitest';
import type { FunctionCatalogItem } from '../../../api/functionCatalog';
import { filterFunctions, moduleChoices } from './functionFilters';

const item = (feature_key: string, module_code: string, name: string, name_bn = ''): FunctionCatalogItem => ({
  feature_key,
  module_code,
  name,
  name_bn,
  description: '',
  status: 'on',
  version: '1.0',
  release_stage: '',
});

const ITEMS = [
  item('orders.scanner', 'ORD', 'Order scanner', 'অর্ডার স্ক্যানার'),
  item('module.jobs', 'MOD', 'Careers'),
  item('erp.payroll', 'ERP', 'Payroll'),
  item('menu.lab', 'LAB', 'Orders of tomorrow'),
];

test('modules are sorted by code, and a module without a name shows its code', () => {
  expect(moduleChoices(ITEMS).map(({ label }) => label)).toEqual(['ERP', 'LAB', 'Modules', 'CRM']);
});

test.each([
  [' JOBS ', null, ['module.jobs']],
  ['স্ক্যানার', null, ['orders.scanner']],
  ['order', null, ['orders.scanner', 'menu.lab']],
  ['order', 'LAB', ['menu.lab']],
  ['', 'ERP', ['erp.payroll']],
  ['payroll', 'ORD', []],
])('searching for "%s" in module %s lists only matching functions', (search, module, keys) => {
  expect(filterFunctions(ITEMS, { search, module }).map(({ feature_key }) => feature_key)).toEqual(keys);
});
