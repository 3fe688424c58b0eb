import { buildQueueFilterParams, DEFAULT_QUEUE_FILTERS } from '../../../api/sales/queueFilters';
import type { CrossSellFilters } from '../../../api/staff/crossSell';

/** Defaults of the filters that are missing in the URL. */
export const CROSS_SELL_START = {
  ...DEFAULT_QUEUE_FILTERS,
  q: '',
  employee: '',
  classification: '',
  status: '',
  page_size: 50,
};
type View = Omit<typeof CROSS_SELL_START, 'page_size'>;

/** The filters that also apply to the counts of the employees. */
export const countFilters = ({ placed_at_gte, placed_at_lte, classification, status, q }: View) => ({
  date_from: placed_at_gte,
  date_to: placed_at_lte,
  classification,
  status_filter: status,
  q: q.trim(),
});

export const listFilters = (view: View): CrossSellFilters => ({
  ...Object.fromEntries(
    Object.entries(buildQueueFilterParams(view)).filter(([, value]) => value !== undefined),
  ),
  ...countFilters(view),
  employee_user_id: view.employee,
});

interface Colleague {
  id: number;
  full_name?: string;
  active?: boolean;
}

/** Employees with orders come first. Those without are only included while they are active. */
export function employeePills(counts: Readonly<Record<string, number>>, directory: readonly Colleague[]) {
  const known = directory
    .filter(({ id, active }) => (counts[id] ?? 0) > 0 || active !== false)
    .map(({ id, full_name }) => ({ id, label: full_name || `#${id}`, count: counts[id] ?? 0 }));
  const others = Object.entries(counts)
    .filter(([id]) => Number.isFinite(Number(id)) && !known.some((pill) => pill.id === Number(id)))
    .map(([id, count]) => ({ id: Number(id), label: `#${id}`, count }));
  return [...known, ...others].sort(
    (one, other) => other.count - one.count || one.label.localeCompare(other.label),
  );
}
