import type { FunctionCatalogItem } from '../../../api/settings/functionController';

const FUNCTION_GROUP_ORDER = [
  'NAV',
  'CRM',
  'CAT',
  'CHK',
  'IVL',
  'CDR',
  'ACC',
  'INB',
  'CHT',
  'CNF',
  'FUP',
  'WFA',
  'DIA',
  'ODM',
  'AUT',
  'CMP',
  'AIV',
  'SETUP',
  'BIZ_BUSINESS',
  'BIZ_APP',
  'RPT',
  'SYS',
];

export type FunctionCategory = 'nav' | 'feature';

/** Functions of the menu and the settings only hide a page; the others are also enforced by the service. */
export const functionCategoryOf = (key: string): FunctionCategory =>
  key.startsWith('menu.') || key.startsWith('settings.') ? 'nav' : 'feature';

function functionGroupOf({ feature_key: key, module_code }: FunctionCatalogItem): string {
  if (key.startsWith('menu.BUSINESS')) return 'BIZ_BUSINESS';
  if (key === 'menu.BRIMVALE_SETTINGS') return 'BIZ_APP';
  return module_code === 'ORD' ? 'CRM' : module_code;
}

function rankOf(group: string): number {
  const index = FUNCTION_GROUP_ORDER.indexOf(group);
  return index < 0 ? FUNCTION_GROUP_ORDER.length : index;
}

export const functionDisplayName = ({ name, name_bn }: FunctionCatalogItem, language: string) =>
  (language.startsWith('bn') && name_bn) || name;

export interface FunctionFilter {
  search: string;
  category: FunctionCategory | null;
  descending: boolean;
}

export function filterFunctions(
  items: readonly FunctionCatalogItem[],
  { search, category, descending }: FunctionFilter,
  language: string,
): FunctionCatalogItem[] {
  const text = search.trim().toLowerCase();
  const found = items
    .filter(
      ({ feature_key, name, name_bn, description }) =>
        (!category || functionCategoryOf(feature_key) === category) &&
        [feature_key, name, name_bn, description].some((part) => part?.toLowerCase().includes(text)),
    )
    .sort((one, other) =>
      functionDisplayName(one, language).localeCompare(functionDisplayName(other, language)),
    );
  return descending ? found.reverse() : found;
}

/** Groups the functions. The groups are in the order of the menu. */
export function groupFunctions(items: readonly FunctionCatalogItem[]) {
  const groups = new Map<string, FunctionCatalogItem[]>();
  for (const item of items) {
    const code = functionGroupOf(item);
    groups.set(code, [...(groups.get(code) ?? []), item]);
  }
  return [...groups]
    .map(([code, functions]) => ({ code, functions }))
    .sort((one, other) => rankOf(one.code) - rankOf(other.code) || one.code.localeCompare(other.code));
}
