import type { ListView } from '../../../../common/office/table/addressView';
import { HUB_DEFAULT_ORDERING, HUB_PAGE_SIZES, hubDefaultColumn } from '../../../api/orders/orderHub';
import type { OrderListParams, WorkflowCode } from '../../../api/orders/orders';
import type { QueueFilters } from '../../../api/sales/queueFilters';

/**
 * Which orders the board shows. Each member is a parameter of the page's address, and goes on to the service under the
 * same name, but for the three that `hubFilter` names.
 */
export interface HubView extends ListView, QueueFilters {
  workflow: WorkflowCode;
  /** A column's key; empty for the one in which the workflow begins. */
  column: string;
  q: string;
  assigned: boolean;
  /** A part of the column `incomplete`; empty for all of it. */
  sub: string;
  /** The recycle bin in the place of the live orders. */
  recycled: boolean;
  /** When there are any only these orders are listed: all but the newest of each repeated phone. Not in the address. */
  ids: readonly number[];
}

/** What an address without parameters means. They are written in this order. */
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

/** The column that is open; the recycle bin has but one. */
export const openColumn = ({ workflow, column, recycled }: HubView) =>
  recycled ? 'all' : column || hubDefaultColumn(workflow);

/** What the service is asked for, without paging. */
export function hubFilter(view: HubView): OrderListParams {
  const { workflow, column, sub, page_size, ...filter } = view;
  return {
    ...filter,
    workflow_code: workflow,
    workflow_column_key: openColumn(view),
    incomplete_subbucket: sub,
  };
}

/** Members that mean nothing beside the others are empty, so that each view has one address. */
const tidy = (view: HubView): HubView => ({
  ...view,
  column: view.column === hubDefaultColumn(view.workflow) ? '' : view.column,
  sub: view.column === 'incomplete' ? view.sub : '',
  duplicates_scope: view.show_duplicates ? view.duplicates_scope || 'column' : '',
});

/** What an address from elsewhere says. The assignment and the recycle bin belong to the order queue. */
export function settleView(view: HubView): HubView {
  if (view.workflow !== 'approved') return tidy({ ...view, workflow: 'raw' });
  return tidy({ ...view, unassigned: false, assigned: false, recycled: false });
}

/** The view after a change, with everything that the change brings along. */
export function changeView(view: HubView, change: Partial<HubView>): HubView {
  const next = { ...view, ...change };
  if (change.recycled !== undefined) {
    next.column = change.recycled ? 'all' : '';
    if (change.recycled) Object.assign(next, { assigned: false, unassigned: false });
  }
  if (change.column !== undefined) next.recycled = false;
  if (change.unassigned) next.assigned = false;
  if (change.assigned) Object.assign(next, { unassigned: false, recycled: false });

  // Incomplete orders seldom repeat among themselves: the customer has mostly ordered properly since.
  const opensIncomplete = next.column === 'incomplete' && view.column !== 'incomplete';
  const opensDuplicates = next.show_duplicates && !view.show_duplicates;
  if (next.column === 'incomplete' && next.show_duplicates && (opensIncomplete || opensDuplicates)) {
    next.duplicates_scope = 'workflow';
  }
  const settled = tidy(next);
  // Orders that were picked out of one list mean nothing in another.
  const isSameList = isSame({ ...settled, ids: view.ids, page_size: view.page_size }, view);
  return change.ids || isSameList ? settled : { ...settled, ids: [] };
}

export const isSame = (one: HubView, other: HubView) => JSON.stringify(one) === JSON.stringify(other);

/** Workflow, column and recycle bin stay. */
export const clearFilters = ({ workflow, column, recycled }: HubView): HubView => ({
  ...HUB_START,
  workflow,
  column,
  recycled,
});

/** Whether the column's own count no longer tells how many orders are listed. */
export const hasFilters = (view: HubView) =>
  !isSame(view, { ...clearFilters(view), ordering: view.ordering, page_size: view.page_size });
