import type { FunctionCatalogItem } from '../../../api/administration/gateway';

/** What the search and the chosen status leave; both names and the key are searched. */
export function functionsOnShow(
  items: readonly FunctionCatalogItem[],
  search: string,
  status: string | null,
): FunctionCatalogItem[] {
  const wanted = search.trim().toLowerCase();
  return items.filter(
    (item) =>
      (!status || item.status === status) &&
      `${item.feature_key} ${item.name} ${item.name_bn ?? ''}`.toLowerCase().includes(wanted),
  );
}
