import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import type { PermissionCode } from '../../frame/permissionCode';
import { get, patch, put } from '../request';
import { type Order, orderKeys, type PriorOrder } from './orders';
import type { OrderStatusTransition } from './orderWorkflows';

/** Constants, types and settings of the orders hub. */

/** The service's maximum page size, and the maximum number of ids in a URL. */
export const MAX_ORDERS_PER_REQUEST = 200;
export const HUB_PAGE_SIZES = { offered: [25, 50, 100, MAX_ORDERS_PER_REQUEST], usual: 50 };
export const HUB_DEFAULT_ORDERING = '-placed_at';
export const hubDefaultColumn = (workflow: string) => (workflow === 'approved' ? 'approved' : 'processing');

/** Labels of sort orders and sources are English in every language. */
export const ORDER_SORT_OPTIONS = [
  { value: '-placed_at', label: 'Placed at (newest)' },
  { value: 'placed_at', label: 'Placed at (oldest)' },
  { value: '-grand_total', label: 'Total (high to low)' },
  { value: 'grand_total', label: 'Total (low to high)' },
  { value: '-serial_no', label: 'Serial (high to low)' },
  { value: 'serial_no', label: 'Serial (low to high)' },
];

export const HUB_SOURCE_OPTIONS = [
  { value: '', label: 'All sources' },
  { value: 'DIRECT', label: 'Direct' },
  { value: 'WOOCOMMERCE', label: 'website' },
  { value: 'manual', label: 'Manual' },
  { value: 'TELLYSALES', label: 'Tellysales' },
];
/** The sales queues have one more source. */
export const QUEUE_SOURCE_OPTIONS = [...HUB_SOURCE_OPTIONS, { value: 'UPSELLING', label: 'Upselling' }];

export const PERM_ORDER_RECYCLE = 'action.order.recycle';
export const PERM_ORDER_DELETE = 'action.order.delete';
export const PERM_ORDER_STATUS_TRANSITIONS = 'feature.order_status_transitions';
export const PERM_ORDER_WORKFLOW_COLUMNS = 'feature.order_workflow_columns';

export type BulkAction = 'update_status' | 'confirm' | 'cancel' | 'hold' | 'book';
export type BulkActionFlags = Record<BulkAction, boolean>;

/** Actions that the configuration doesn't mention are enabled. */
export const DEFAULT_BULK_ACTION_FLAGS: BulkActionFlags = {
  update_status: true,
  confirm: true,
  cancel: true,
  hold: true,
  book: true,
};
export const RAW_BULK_ACTIONS: readonly BulkAction[] = ['update_status', 'confirm', 'cancel', 'hold'];
export const APPROVED_BULK_ACTIONS: readonly BulkAction[] = ['update_status', 'cancel', 'hold', 'book'];
/** The fixed target status of an action. */
export const BULK_ACTION_TARGET_STATUS: Partial<Record<BulkAction, string>> = {
  confirm: 'confirmed',
  cancel: 'cancelled',
  hold: 'hold',
};

export interface BulkActionsConfig {
  dropdown_enabled?: boolean;
  intermediate_menu_enabled?: boolean;
  raw?: Partial<BulkActionFlags>;
  approved?: Partial<BulkActionFlags>;
}

export interface BulkOrderResult {
  order_id: number;
  ok: boolean;
  error?: string | null;
  error_code?: string | null;
  /** Only for courier bookings, which continue after the response. */
  job_id?: number | null;
  job_status?: string | null;
}

/** Some orders may fail while the action as a whole succeeds. */
export interface BulkActionResult {
  succeeded: number;
  failed: number;
  results: BulkOrderResult[];
}

export interface OrderDuplicateInfo {
  has_duplicates: boolean;
  has_active_or_recent: boolean;
  match_basis: string;
  /** May include the order itself. */
  prior_orders: PriorOrder[];
  form_fills: { id: number; name: string; created_at: string; converted_order_id: number | null }[];
}

export interface DirectoryUser {
  id: number;
  full_name: string;
  active: boolean;
}

export const opsQueueKeys = {
  all: ['ops-queue'],
  unassigned: (params: { page_size?: number; cursor?: string | null }) => ['ops-queue', 'unassigned', params],
  duplicates: (orderId: number) => ['ops-queue', 'duplicates', orderId],
};

const CONFIG = '/api/v1/orders/bulk-actions-config/';
export const getBulkActionsConfig = () => get<BulkActionsConfig>(CONFIG);

const QUEUE_SETTINGS = '/api/v1/orders/queue-settings/';
/** In assigned mode agents only see the raw orders that are assigned to them. */
export const getOrderQueueSettings = () => get<{ assigned_mode: boolean }>(QUEUE_SETTINGS);

export const hubQueries = {
  unassigned: (params: { page_size?: number } = {}) =>
    queryOptions({ queryKey: opsQueueKeys.unassigned(params), queryFn: () => listUnassignedOrders(params) }),
  /** Other orders and form fills of the same contact or phone. */
  duplicates: (orderId: number) =>
    queryOptions({ queryKey: opsQueueKeys.duplicates(orderId), queryFn: () => getOrderDuplicates(orderId) }),
  bulkActions: () => queryOptions({ queryKey: orderKeys.bulkActionsConfig(), queryFn: getBulkActionsConfig }),
  queueSettings: () =>
    queryOptions({ queryKey: [...orderKeys.all, 'queue-settings'], queryFn: getOrderQueueSettings }),
};

export const hubChanges = {
  /** Expects only the changed values. */
  saveBulkActions: defineChange({
    send: (changes: BulkActionsConfig) => put<BulkActionsConfig>(CONFIG, changes),
    invalidates: () => [orderKeys.bulkActionsConfig()],
    retry: 'idempotent',
  }),
  saveQueueSettings: defineChange({
    send: (changes: { assigned_mode: boolean }) => patch<{ assigned_mode: boolean }>(QUEUE_SETTINGS, changes),
    // It affects all lists and counts.
    invalidates: () => [orderKeys.all],
    retry: 'idempotent',
  }),
};

export const listUnassignedOrders = (params: { page_size?: number; cursor?: string | null } = {}) =>
  get<{ results: Order[]; next_cursor?: string | null }>(
    `/api/v1/orders/unassigned/${buildQuery({ page_size: whenSet(params.page_size), cursor: whenSet(params.cursor) })}`,
  );
export const getOrderDuplicates = (id: number) => get<OrderDuplicateInfo>(`/api/v1/orders/${id}/duplicates/`);
export const listUserDirectory = () => get<{ items: DirectoryUser[] }>('/api/v1/users/directory/');
/** The company's users, for pages that only need their names. */
export const userDirectoryQuery = () =>
  queryOptions({ queryKey: ['userDirectory', 'list'], queryFn: listUserDirectory, staleTime: 60_000 });

/**
 * Whether an action with a fixed target status is available: every selected order needs a permitted transition to it.
 * If no transition leads there at all, the service decides for each order.
 */
export function isBulkActionAllowed(
  targetStatus: string,
  selectedStatuses: readonly string[],
  transitions: readonly OrderStatusTransition[],
  hasPermission: (code: PermissionCode) => boolean,
): boolean {
  const leading = transitions.filter((transition) => transition.to_code === targetStatus);
  if (leading.length === 0) return true;
  const mayLeave = (status: string) =>
    leading.some(
      (transition) =>
        transition.from_code === status &&
        (!transition.requires_permission || hasPermission(transition.requires_permission)),
    );
  return selectedStatuses.length > 0 && selectedStatuses.every(mayLeave);
}

/** The first failure as text, with the number of further ones: "#12: no stock (+2 more)". */
export function formatFirstFailure(
  failures: readonly { order_id?: number | null; error?: string | null; error_code?: string | null }[],
): string | null {
  const [first, ...others] = failures;
  if (!first) return null;
  const order = first.order_id == null ? '' : `#${first.order_id}: `;
  const suffix = others.length > 0 ? ` (+${others.length} more)` : '';
  return `${order}${first.error || first.error_code || 'failed'}${suffix}`;
}

export const summarizeBulkFailures = ({ results }: BulkActionResult) =>
  formatFirstFailure(results.filter((result) => !result.ok));
