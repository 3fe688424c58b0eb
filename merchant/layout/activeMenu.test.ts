import { expect, test } from 'vitest';
import { MENU_CATALOG } from '../frame/menuCatalog';
import { activeMenuKeys } from './activeMenu';

test.each([
  ['/', ['HOME']],
  ['/orders', ['CRM', 'ORD']],
  ['/orders?workflow=raw&column=hold', ['CRM', 'ORD']],
  ['/orders?workflow=approved&column=shipped', ['CRM', 'CRM_ORDERS_APPROVED']],
  ['/orders/new', ['CRM', 'ORD.CREATE']],
  ['/orders/512', []],
  ['/contacts/', []],
  ['/messages/advanced', ['INB', 'INB.advanced']],
  ['/settings/roles', ['BRIMVALE_SETTINGS', 'BUSINESS.hrm', 'HRM_SUITE', 'HRM_SUITE.roles']],
])('the page %s highlights the menu items %j', (address, keys) => {
  const { pathname, search } = new URL(address, 'http://crm.example');
  expect([...activeMenuKeys(MENU_CATALOG, pathname, search)]).toEqual(keys);
});
