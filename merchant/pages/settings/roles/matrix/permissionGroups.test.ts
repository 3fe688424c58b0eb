import { expect, test } from 'vitest';
import type { HrmPermission } from '../../../../api/staff/roles';
import { groupPermissions, modulesOf, NO_FILTER, permissionLabel } from './permissionGroups';

const permission = (code: string, module_code = ''): HrmPermission => ({
  code,
  module_code,
  label_bn: '',
  category: code.startsWith('field') ? 'field_mask' : code.slice(0, code.indexOf('.')),
});

const CATALOGUE = [
  permission('feature.order', 'ord '),
  permission('feature.expense', 'BIL'),
  permission('feature.report', 'ANA'),
  permission('action.analytics.view_profit', 'ANA'),
  permission('action.settings.print_templates.manage', 'SET'),
  permission('action.order.view_cross_sell', 'ORD'),
  permission('queue.commission_review', 'ZZZ'),
  permission('field.contact.phone'),
  permission('other.thing'),
];

const codes = (filter: Partial<typeof NO_FILTER>) =>
  Object.fromEntries(
    groupPermissions(CATALOGUE, { ...NO_FILTER, ...filter }, 'en').groups.map((group) => [
      group.category.value,
      group.modules.flatMap((module) => module.permissions.map(({ code }) => code)),
    ]),
  );

test('a permission is listed in all groups that it matches, or in none', () => {
  expect(codes({})).toEqual({
    feature: ['feature.order'],
    report: ['action.analytics.view_profit', 'feature.report'],
    queue: ['queue.commission_review'],
    action: ['action.order.view_cross_sell'],
    settings: ['action.settings.print_templates.manage'],
    billing: ['feature.expense', 'queue.commission_review'],
    field_mask: ['field.contact.phone'],
  });
});

test('combines the filters with the search', () => {
  expect(codes({ category: 'billing', module: 'BIL' })).toEqual({ billing: ['feature.expense'] });
  expect(codes({ search: ' Cross SELL ' })).toEqual({ action: ['action.order.view_cross_sell'] });
  expect(codes({ category: 'report', module: 'ORD' })).toEqual({});
  // It matches the filter, though it is in no group.
  expect(groupPermissions(CATALOGUE, { ...NO_FILTER, search: 'other.thing' }, 'en').isEmpty).toBe(false);
});

test('lists permissions without a module last, and shows codes as readable labels', () => {
  expect(modulesOf(CATALOGUE)).toEqual(['ANA', 'BIL', 'ORD', 'SET', 'ZZZ', 'OTHER']);
  expect(permissionLabel(permission('feature.report'), 'en')).toBe('Report');
  expect(permissionLabel(permission('action.order.view_cross_sell'), 'en')).toBe('Order view cross sell');
  expect(permissionLabel(permission('feature.report'), 'bn')).toBe('feature.report');
});
