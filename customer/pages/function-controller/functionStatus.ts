import type { FunctionCatalogItem, FunctionStatus } from '../../api/functions';

export const FUNCTION_STATUS_OPTIONS: { value: FunctionStatus; label: string }[] = [
  { value: 'on', label: 'On (all users)' },
  { value: 'founder_only', label: 'Founder only' },
  { value: 'off', label: 'Off (nobody)' },
];

const STATUSES: Partial<Record<string, { label: string; color: string }>> = {
  on: { label: 'On', color: 'green' },
  founder_only: { label: 'Founder only', color: 'violet' },
  off: { label: 'Off', color: 'red' },
};

export const functionStatusLabel = (status: string) => STATUSES[status]?.label ?? status;
export const functionStatusColor = (status: string | null) => STATUSES[status ?? '']?.color ?? 'gray';

type Searched = Pick<FunctionCatalogItem, 'feature_key' | 'name' | 'name_bn' | 'status'>;

/** Filters by key or name, in either language, and by status; null means all. */
export function findFunctions<Item extends Searched>(
  items: readonly Item[],
  search: string,
  status: string | null,
): Item[] {
  const wanted = search.trim().toLowerCase();
  return items.filter(
    (item) =>
      (!status || item.status === status) &&
      `${item.feature_key} ${item.name} ${item.name_bn ?? ''}`.toLowerCase().includes(wanted),
  );
}
