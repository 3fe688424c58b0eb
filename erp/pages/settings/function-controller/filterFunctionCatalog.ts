import type { FunctionCatalogItem } from '../../../api/administration/gateway';

/** Filters functions by status and by text in the key and both names. */
export function filterFunctionCatalog(
  items: readonly FunctionCatalogItem[],
  search: string,
  status: string | null,
): FunctionCatalogItem[] {
  const searched = search.trim().toLowerCase();
  return items.filter(
    (item) =>
      (!status || item.status === status) &&
      `${item.feature_key} ${item.name} ${item.name_bn ?? ''}`.toLowerCase().includes(searched),
  );
}
