import type { ListView } from '../../../../common/office/table/addressView';
import { HUB_DEFAULT_ORDERING, HUB_PAGE_SIZES, hubDefaultColumn } from '../../../api/orders/orderHub';
import type { OrderListParams, WorkflowCode } from '../../../api/orders/orders';
import type { QueueFilters } from '../../../api/sales/queueFilters';

/**
 * The filters of the board. Each one is a parameter in the URL, and is sent to the service under the same name, except
 * for the three that `hubListParams` names.
 */
export interface HubView extends ListView, QueueFilters {
  workflow: WorkflowCode;
  /** A column's key; empty for the workflow's default column. */
  column: string;
  q: string;
  assigned: boolean;
  /** A subbucket of the column `incomplete`; empty for all of them. */
  sub: string;
  /** Whether the recycle bin is shown instead of the active orders. */
  recycled: boolean;
  /**
   * If not empty, only these orders are listed: all but the newest one of each duplicate phone number. Not in the URL.
   */
  ids: readonly number[];
}

/** Defaults for parameters that are missing in the URL. They are written in this order. */
export const HUB_START: HubView = {
  workflow: 'raw',
  column: '',
  q: '',
  source: '',
  placed_at_gte: '',
  placed_at_lte: '',
  status_updated_at_gte: '',
  status_updated_at_lte: '',
  show_duplicates: false,
  duplicates_scope: '',
  unassigned: false,
  assigned: false,
  sub: '',
  ordering: HUB_DEFAULT_ORDERING,
  page_size: HUB_PAGE_SIZES.usual,
  recycled: false,
  ids: [],
};

/** The selected column. The recycle bin has only one. */
export const selectedColumn = ({ workflow, column, recycled }: HubView) =>
  recycled ? 'all' : column || hubDefaultColumn(workflow);

/** Request parameters, without paging. */
export function hubListParams(view: HubView): OrderListParams {
  const { workflow, column, sub, page_size, ...filter } = view;
  return {
    ...filter,
    workflow_code: workflow,
    workflow_column_key: selectedColumn(view),
    incomplete_subbucket: sub,
  };
}

/** Clears filters that have no effect in combination with the others, so that each view has a single URL. */
const clearUnusedFilters = (view: HubView): HubView => ({
  ...view,
  column: view.column === hubDefaultColumn(view.workflow) ? '' : view.column,
  sub: view.column === 'incomplete' ? view.sub : '',
  duplicates_scope: view.show_duplicates ? view.duplicates_scope || 'column' : '',
});

/** Normalizes the view of a URL. The assignment filters and the recycle bin only exist in the order queue. */
export function normalizeView(view: HubView): HubView {
  if (view.workflow !== 'approved') return clearUnusedFilters({ ...view, workflow: 'raw' });
  return clearUnusedFilters({ ...view, unassigned: false, assigned: false, recycled: false });
}

/** Applies a change, including other filters that it affects. */
export function changeView(view: HubView, change: Partial<HubView>): HubView {
  const next = { ...view, ...change };
  if (change.recycled !== undefined) {
    next.column = change.recycled ? 'all' : '';
    if (change.recycled) Object.assign(next, { assigned: false, unassigned: false });
  }
  if (change.column !== undefined) next.recycled = false;
  if (change.unassigned) next.assigned = false;
  if (change.assigned) Object.assign(next, { unassigned: false, recycled: false });

  // Duplicates of incomplete orders are mostly in other columns: the customer has completed an order since.
  const opensIncomplete = next.column === 'incomplete' && view.column !== 'incomplete';
  const opensDuplicates = next.show_duplicates && !view.show_duplicates;
  if (next.column === 'incomplete' && next.show_duplicates && (opensIncomplete || opensDuplicates)) {
    next.duplicates_scope = 'workflow';
  }
  const normalized = clearUnusedFilters(next);
  // Picked orders only apply to the list from which they were picked.
  const isSameList = isSameView({ ...normalized, ids: view.ids, page_size: view.page_size }, view);
  return change.ids || isSameList ? normalized : { ...normalized, ids: [] };
}

export const isSameView = (one: HubView, other: HubView) => JSON.stringify(one) === JSON.stringify(other);

/** Keeps the workflow, the column and the recycle bin. */
export const clearFilters = ({ workflow, column, recycled }: HubView): HubView => ({
  ...HUB_START,
  workflow,
  column,
  recycled,
});

/** Whether the list is filtered, so that the column's own count doesn't apply. */
export const hasFilters = (view: HubView) =>
  !isSameView(view, { ...clearFilters(view), ordering: view.ordering, page_size: view.page_size });
