import type { FunctionCatalogItem } from '../../../api/functionCatalog';
import type { ReleaseStatus } from '../../../frame/accountRecord';

export const FUNCTION_STATUSES: readonly ReleaseStatus[] = ['off', 'founder_only', 'on'];

export function functionStatusColor(status: ReleaseStatus): string {
  if (status === 'on') return 'teal';
  return status === 'founder_only' ? 'brimViolet' : 'gray';
}

/** Names of the product areas by the service's code. */
const MODULE_CODE_LABELS: Record<string, string> = {
  ACC: 'Account',
  MOD: 'Modules',
  ORD: 'CRM',
  ERP: 'ERP',
  CONSUMER: 'Consumer',
};

/** The areas that have functions, sorted by code. */
export function moduleChoices(items: readonly FunctionCatalogItem[]): { code: string; label: string }[] {
  const codes = [...new Set(items.map(({ module_code }) => module_code))].sort();
  return codes.map((code) => ({ code, label: MODULE_CODE_LABELS[code] ?? code }));
}

export function filterFunctions(
  items: readonly FunctionCatalogItem[],
  { search, module }: { search: string; module: string | null },
): FunctionCatalogItem[] {
  const query = search.trim().toLowerCase();
  return items.filter(
    ({ module_code, feature_key, name, name_bn, description }) =>
      (module === null || module_code === module) &&
      [feature_key, name, name_bn, description].some((text) => (text ?? '').toLowerCase().includes(query)),
  );
}
