import { HUB_PAGE_SIZES, hubDefaultColumn } from '../../../api/orders/orderHub';
import type { OrderListParams, WorkflowCode } from '../../../api/orders/orders';
import { DEFAULT_QUEUE_FILTERS, type QueueFilters } from '../../../api/sales/queueFilters';

/** Which orders the hub shows. The page's address says the same, as far as it differs from the usual. */
export interface HubView extends QueueFilters {
  workflow: WorkflowCode;
  columnKey: string;
  /** The recycle bin in place of the live orders. */
  recycled: boolean;
  search: string;
  assigned: boolean;
  /** Within the column `incomplete`; empty for all of it. */
  incompleteSubbucket: string;
  pageSize: number;
}

/** Address parameters that hold a text as it is, in their order there. */
const TEXTS = {
  q: 'search',
  source: 'source',
  placed_at_gte: 'placedAtGte',
  placed_at_lte: 'placedAtLte',
  status_updated_at_gte: 'updatedAtGte',
  status_updated_at_lte: 'updatedAtLte',
} as const;
const TEXT_ENTRIES = Object.entries(TEXTS) as [keyof typeof TEXTS, (typeof TEXTS)[keyof typeof TEXTS]][];

export function readHubView(address: URLSearchParams): HubView {
  const text = (name: string) => address.get(name) ?? '';
  const workflow = text('workflow') === 'approved' ? 'approved' : 'raw';
  const isOnInQueue = (name: string) => workflow === 'raw' && text(name) === '1';
  const pageSize = Number(text('page_size'));
  return {
    workflow,
    columnKey: text('column') || hubDefaultColumn(workflow),
    recycled: isOnInQueue('recycled'),
    search: text('q'),
    source: text('source'),
    placedAtGte: text('placed_at_gte'),
    placedAtLte: text('placed_at_lte'),
    updatedAtGte: text('status_updated_at_gte'),
    updatedAtLte: text('status_updated_at_lte'),
    showDuplicates: text('show_duplicates') === '1',
    duplicatesScope: text('duplicates_scope') === 'workflow' ? 'workflow' : 'column',
    unassigned: isOnInQueue('unassigned'),
    assigned: isOnInQueue('assigned'),
    incompleteSubbucket: text('sub'),
    ordering: text('ordering') || DEFAULT_QUEUE_FILTERS.ordering,
    pageSize: HUB_PAGE_SIZES.offered.includes(pageSize) ? pageSize : HUB_PAGE_SIZES.usual,
  };
}

/** The address of a view, always written the same way. */
export function buildOrderHubSearchParams(view: HubView): URLSearchParams {
  const address = new URLSearchParams();
  const set = (name: string, value: string, when: unknown = value) => when && address.set(name, value);
  set('workflow', view.workflow, view.workflow !== 'raw');
  set('column', view.columnKey, view.columnKey !== hubDefaultColumn(view.workflow));
  for (const [name, member] of TEXT_ENTRIES) set(name, view[member]);
  set('show_duplicates', '1', view.showDuplicates);
  set('duplicates_scope', view.duplicatesScope, view.showDuplicates);
  set('unassigned', '1', view.unassigned);
  set('assigned', '1', view.assigned);
  set('sub', chosenSubbucket(view));
  set('ordering', view.ordering, view.ordering !== DEFAULT_QUEUE_FILTERS.ordering);
  set('page_size', String(view.pageSize), view.pageSize !== HUB_PAGE_SIZES.usual);
  set('recycled', '1', view.recycled);
  return address;
}

const chosenSubbucket = (view: HubView) => (view.columnKey === 'incomplete' ? view.incompleteSubbucket : '');

/** What the panel of filters shows and changes. */
export const queueFiltersOf = (view: HubView): QueueFilters => ({
  source: view.source,
  placedAtGte: view.placedAtGte,
  placedAtLte: view.placedAtLte,
  updatedAtGte: view.updatedAtGte,
  updatedAtLte: view.updatedAtLte,
  ordering: view.ordering,
  unassigned: view.unassigned,
  showDuplicates: view.showDuplicates,
  duplicatesScope: view.duplicatesScope,
});

/** The view after a change, with everything that the change brings along. */
export function changeView(view: HubView, change: Partial<HubView>): HubView {
  const next = { ...view, ...change };
  if (change.recycled !== undefined) {
    next.columnKey = change.recycled ? 'all' : hubDefaultColumn(view.workflow);
    if (change.recycled) Object.assign(next, { assigned: false, unassigned: false });
  }
  if (change.columnKey !== undefined) {
    next.recycled = false;
    if (next.columnKey !== 'incomplete') next.incompleteSubbucket = '';
  }
  if (change.unassigned) next.assigned = false;
  if (change.assigned) Object.assign(next, { unassigned: false, recycled: false });

  // Incomplete orders seldom repeat among themselves: the customer has mostly ordered properly since.
  const opensIncomplete = next.columnKey === 'incomplete' && view.columnKey !== 'incomplete';
  const opensDuplicates = next.showDuplicates && !view.showDuplicates;
  if (next.columnKey === 'incomplete' && next.showDuplicates && (opensIncomplete || opensDuplicates)) {
    next.duplicatesScope = 'workflow';
  }
  return next;
}

/** Workflow, column and recycle bin stay. */
export const clearFilters = (view: HubView): HubView => ({
  ...view,
  ...DEFAULT_QUEUE_FILTERS,
  search: '',
  assigned: false,
  incompleteSubbucket: '',
  pageSize: HUB_PAGE_SIZES.usual,
});

/** Whether the column's own count no longer tells how many orders are listed. */
export const hasFilters = (view: HubView) =>
  TEXT_ENTRIES.some(([, member]) => view[member] !== '') ||
  view.showDuplicates ||
  view.unassigned ||
  view.assigned ||
  chosenSubbucket(view) !== '';

/** The column that is listed: the recycle bin has no columns. */
export const effectiveColumn = (view: HubView) => (view.recycled ? 'all' : view.columnKey);

/** The filter as the service takes it, without paging. */
export const hubFilterParams = (view: HubView): OrderListParams => ({
  workflow_code: view.workflow,
  workflow_column_key: effectiveColumn(view),
  q: view.search || undefined,
  source: view.source || undefined,
  placed_at_gte: view.placedAtGte || undefined,
  placed_at_lte: view.placedAtLte || undefined,
  status_updated_at_gte: view.updatedAtGte || undefined,
  status_updated_at_lte: view.updatedAtLte || undefined,
  show_duplicates: view.showDuplicates || undefined,
  duplicates_scope: view.showDuplicates ? view.duplicatesScope : undefined,
  unassigned: view.unassigned || undefined,
  assigned: view.assigned || undefined,
  incomplete_subbucket: chosenSubbucket(view) || undefined,
  ordering: view.ordering,
  recycled: view.recycled || undefined,
});
