import type { HrmPermission } from '../../../../api/staff/roles';
import type { TextKey } from '../../../../frame/textKey';
import { humanizeCode } from '../roleNames';

/** Labels, groups and filters for the permissions of a role. */

const isBilling = (code: string) =>
  code === 'feature.expense' ||
  ['billing', 'commission', 'cross_sell_rates', 'incomplete_conversion'].some((word) => code.includes(word));
const isSettings = (code: string) => code.startsWith('action.settings.') && !isBilling(code);
const isReport = (code: string) =>
  !isBilling(code) &&
  !isSettings(code) &&
  (code.includes('report') || code.startsWith('action.analytics.view_'));
const isUncategorized = (code: string) => !isReport(code) && !isSettings(code) && !isBilling(code);

interface Category {
  value: string;
  labelKey: TextKey;
  /** A permission can belong to several categories, or to none. */
  includes(permission: HrmPermission): boolean;
}

export const PERMISSION_CATEGORIES = [
  {
    value: 'feature',
    labelKey: 'hrm.catFeature',
    includes: ({ category, code }) => category === 'feature' && isUncategorized(code),
  },
  { value: 'report', labelKey: 'hrm.catReport', includes: ({ code }) => isReport(code) },
  { value: 'queue', labelKey: 'hrm.catQueue', includes: ({ category }) => category === 'queue' },
  {
    value: 'action',
    labelKey: 'hrm.catAction',
    includes: ({ category, code }) => category === 'action' && isUncategorized(code),
  },
  { value: 'settings', labelKey: 'hrm.catSettings', includes: ({ code }) => isSettings(code) },
  { value: 'billing', labelKey: 'hrm.catBilling', includes: ({ code }) => isBilling(code) },
  { value: 'field_mask', labelKey: 'hrm.catField', includes: ({ category }) => category === 'field_mask' },
] as const satisfies readonly Category[];

export type PermissionCategory = (typeof PERMISSION_CATEGORIES)[number];

const MODULE_LABELS: Readonly<Record<string, TextKey>> = {
  ORD: 'hrm.moduleORD',
  CNT: 'hrm.moduleCNT',
  ANA: 'hrm.moduleANA',
  HRM: 'hrm.moduleHRM',
  SET: 'hrm.moduleSET',
  SVC: 'hrm.moduleSVC',
  CON: 'hrm.moduleCON',
  CNF: 'hrm.moduleCNF',
  PAY: 'hrm.modulePAY',
  INV: 'hrm.moduleINV',
  BIL: 'hrm.moduleBIL',
};
const OTHER = 'OTHER';

export const moduleLabelKey = (module: string): TextKey => MODULE_LABELS[module] ?? 'hrm.moduleOther';
const moduleOf = ({ module_code }: HrmPermission) => module_code?.trim().toUpperCase() || OTHER;

const compareModules = (one: string, other: string) =>
  Number(one === OTHER) - Number(other === OTHER) || one.localeCompare(other);

export const modulesOf = (permissions: readonly HrmPermission[]) =>
  [...new Set(permissions.map(moduleOf))].sort(compareModules);

/** `action.order.view_cross_sell` reads "Order view cross sell". */
export function permissionLabel({ code, label_bn }: HrmPermission, language: string): string {
  if (language !== 'en') return label_bn || code;
  const parts = code.split('.').filter(Boolean);
  return humanizeCode(parts.slice(parts.length >= 3 ? -2 : -1).join('_'));
}

export interface MatrixFilter {
  /** `all`, or one of the values above. */
  category: string;
  /** `all`, or a module. */
  module: string;
  search: string;
}

export const NO_FILTER: MatrixFilter = { category: 'all', module: 'all', search: '' };

/** The categories with matching permissions, which are grouped by module. */
export function groupPermissions(
  permissions: readonly HrmPermission[],
  { category, module, search }: MatrixFilter,
  language: string,
) {
  const text = search.trim().toLowerCase();
  const chosen = PERMISSION_CATEGORIES.find(({ value }) => value === category);
  const matching = permissions.filter(
    (permission) =>
      (!chosen || chosen.includes(permission)) &&
      (module === 'all' || moduleOf(permission) === module) &&
      [permission.code, permissionLabel(permission, language), permission.module_code ?? ''].some((part) =>
        part.toLowerCase().includes(text),
      ),
  );
  const byLabel = (one: HrmPermission, other: HrmPermission) =>
    permissionLabel(one, language).localeCompare(permissionLabel(other, language));
  const groups = PERMISSION_CATEGORIES.flatMap((each) => {
    const inCategory = matching.filter(each.includes);
    if (inCategory.length === 0) return [];
    const modules = modulesOf(inCategory).map((code) => ({
      code,
      permissions: inCategory.filter((permission) => moduleOf(permission) === code).sort(byLabel),
    }));
    return [{ category: each, permissions: inCategory, modules }];
  });
  return { isEmpty: matching.length === 0, groups };
}
