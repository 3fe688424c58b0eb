import { queryOptions } from '@tanstack/react-query';
import { oneMoreIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import type { PermissionCode } from '../../frame/permissionCode';
import { del, get, patch, post, put } from '../request';
import { settingsKeys } from '../settings/settingsKeys';
import { orderKeys, type PriorOrder, type WorkflowCode } from './orders';

/** The order board: the columns of both workflows, the statuses, and the transitions between them. */

export interface OrderStatus {
  code: string;
  label_bn: string;
  label_en?: string | null;
  category: 'open' | 'confirmed' | 'fulfilment' | 'hold' | 'terminal_success' | 'terminal_fail';
}

export interface OrderStatusTransition {
  from_code: string;
  to_code: string;
  /** Empty if the transition needs no permission. */
  requires_permission: PermissionCode | '' | null;
}

export interface WorkflowColumn {
  /** Absent on some columns of the raw workflow. */
  workflow_code?: WorkflowCode;
  column_key: string;
  label_bn: string;
  label_en?: string | null;
  color?: string | null;
  count: number;
  duplicate_order_count?: number;
  /** The status that orders get in this column; null for a draft, which leaves the status unchanged. */
  maps_to_status_code: string | null;
  /** A computed view such as `all`. */
  is_virtual: boolean;
  allow_manual_move: boolean;
  is_system?: boolean;
  is_draft?: boolean;
  active?: boolean;
  /** Allowed unless explicitly false. */
  can_rename?: boolean;
  can_reorder?: boolean;
  can_assign_status?: boolean;
  can_clear_status?: boolean;
  can_hide?: boolean;
  /** If missing, the status is locked while orders refer to it (`referencing_order_count`). */
  status_map_locked?: boolean;
  referencing_order_count?: number;
}

export interface WorkflowColumnList {
  columns: WorkflowColumn[];
  assigned_count?: number;
  unassigned_count?: number;
  /** Only the caller's own orders are counted and listed. */
  assigned_scope_restricted?: boolean;
}

export interface IncompleteSubbucket {
  code: string;
  label_bn: string;
  count?: number;
  active: boolean;
  is_system?: boolean;
}

export type DuplicatesScope = 'column' | 'workflow';

export interface ColumnDuplicates {
  duplicate_order_count: number;
  group_count: number;
  groups: {
    phone: string;
    phone_display: string;
    sample_name?: string | null;
    order_count: number;
    orders: PriorOrder[];
  }[];
}

export interface TransitionMatrix {
  statuses: OrderStatus[];
  edges: OrderStatusTransition[];
}

const STATUSES = '/api/v1/order-statuses/';
const MATRIX = `${STATUSES}transitions/matrix/`;

export const listOrderStatuses = () => get<OrderStatus[]>(STATUSES);
export const listOrderStatusTransitions = () => get<OrderStatusTransition[]>(`${STATUSES}transitions/`);
export const getTransitionMatrix = () => get<TransitionMatrix>(MATRIX);

const columnsPath = (workflow: string) => `/api/v1/order-workflows/${encodeURIComponent(workflow)}/columns/`;
const columnPath = (workflow: string, column: string) =>
  `${columnsPath(workflow)}${encodeURIComponent(column)}/`;

export const listWorkflowColumns = (workflow: string, { recycled = false } = {}) =>
  get<WorkflowColumnList>(columnsPath(workflow) + buildQuery({ recycled: flag(recycled) }));
/** Only the hidden columns. */
export const listInactiveWorkflowColumns = (workflow: string) =>
  get<{ columns: WorkflowColumn[] }>(`${columnsPath(workflow)}?inactive_only=1`);
export const listColumnDuplicates = (
  workflow: string,
  column: string,
  scope: DuplicatesScope | 'aggregate' = 'column',
) =>
  get<ColumnDuplicates>(
    `${columnPath(workflow, column)}duplicates/${buildQuery({ scope: scope === 'column' ? undefined : scope })}`,
  );
/** Changing a column affects the boards with their orders, and the transitions between statuses. */
const touchedByColumn = ({ workflow }: { workflow: string }) => [
  orderKeys.all,
  settingsKeys.workflowColumns(workflow),
  settingsKeys.transitionMatrix(),
];

interface ColumnRef {
  workflow: string;
  column: string;
}

type ColumnNames = Omit<Edit<{ label_bn: string; label_en: string }>, 'id'>;

export const columnChanges = {
  /** The service chooses the key. */
  create: defineChange({
    send: ({ workflow, label_bn }: { workflow: string; label_bn: string }) =>
      post<WorkflowColumn>(columnsPath(workflow), { label_bn }),
    invalidates: touchedByColumn,
    retry: oneMoreIn(
      async ({ workflow }) => (await listWorkflowColumns(workflow)).columns,
      (column, { label_bn }) => containsValues(column, { label_bn }),
    ),
  }),
  rename: defineChange({
    async send({ workflow, column, opened, edited }: ColumnRef & ColumnNames) {
      const { columns } = await listWorkflowColumns(workflow);
      const stored = columns.find(({ column_key }) => column_key === column);
      const now = stored ? { label_bn: stored.label_bn, label_en: stored.label_en ?? '' } : opened;
      const { label_bn, label_en } = mergeEdit(opened, edited, now);
      return patch<WorkflowColumn>(columnPath(workflow, column), { label_bn, ...(label_en && { label_en }) });
    },
    invalidates: touchedByColumn,
    retry: 'idempotent',
  }),
  /** Expects the keys of all columns; virtual ones may be left out. */
  reorder: defineChange({
    send: ({ workflow, keys }: { workflow: string; keys: readonly string[] }) =>
      put(`${columnsPath(workflow)}reorder/`, { ordered_keys: keys }),
    invalidates: touchedByColumn,
    retry: 'idempotent',
  }),
  manage: defineChange({
    send: ({
      workflow,
      column,
      ...change
    }: ColumnRef & ({ action: 'assign'; status_code: string } | { action: 'clear' | 'hide' | 'restore' })) =>
      post(`${columnPath(workflow, column)}manage/`, change),
    invalidates: touchedByColumn,
    retry: 'idempotent',
  }),
  /** Permanent, and only possible for hidden columns. */
  remove: defineChange({
    send: ({ workflow, column }: ColumnRef) => del(columnPath(workflow, column)),
    invalidates: touchedByColumn,
    retry: 'idempotent',
  }),
  /** Allows or forbids a transition between two statuses. */
  allow: defineChange({
    send: (edge: { from_code: string; to_code: string; enabled: boolean }) => put(MATRIX, edge),
    invalidates: () => [settingsKeys.transitionMatrix(), orderKeys.transitions()],
    retry: 'idempotent',
  }),
};

export const workflowQueries = {
  statuses: () => queryOptions({ queryKey: orderKeys.statuses(), queryFn: listOrderStatuses }),
  transitions: () => queryOptions({ queryKey: orderKeys.transitions(), queryFn: listOrderStatusTransitions }),
  matrix: () => queryOptions({ queryKey: settingsKeys.transitionMatrix(), queryFn: getTransitionMatrix }),
  inactiveColumns: (workflow: string) =>
    queryOptions({
      queryKey: orderKeys.inactiveWorkflowColumns(workflow),
      queryFn: () => listInactiveWorkflowColumns(workflow),
    }),
  duplicates: (workflow: string, column: string, scope: DuplicatesScope) =>
    queryOptions({
      queryKey: orderKeys.columnDuplicates(workflow, column, scope),
      queryFn: () => listColumnDuplicates(workflow, column, scope),
    }),
  columns: (workflow: string, recycled = false) =>
    queryOptions({
      queryKey: orderKeys.workflowColumns(workflow, recycled),
      queryFn: () => listWorkflowColumns(workflow, { recycled }),
    }),
};

const SUBBUCKETS = '/api/v1/incomplete-subbuckets/';

export const listIncompleteSubbuckets = () => get<IncompleteSubbucket[]>(SUBBUCKETS);

export const subbucketQueries = {
  all: () => queryOptions({ queryKey: orderKeys.incompleteSubbuckets(), queryFn: listIncompleteSubbuckets }),
};

const touchedBySubbucket = () => [orderKeys.incompleteSubbuckets(), orderKeys.lists()];

export const subbucketChanges = {
  /** Creating and reordering share a URL; the service distinguishes them by the body. */
  create: defineChange({
    send: (label_bn: string) => post<IncompleteSubbucket>(SUBBUCKETS, { label_bn }),
    invalidates: touchedBySubbucket,
    retry: oneMoreIn(listIncompleteSubbuckets, (bucket, label_bn) => containsValues(bucket, { label_bn })),
  }),
  reorder: defineChange({
    send: (codes: readonly string[]) => post(SUBBUCKETS, { ordered_codes: codes }),
    invalidates: touchedBySubbucket,
    retry: 'idempotent',
  }),
  update: defineChange({
    send: ({ code, ...change }: { code: string; label_bn?: string; active?: boolean }) =>
      patch<IncompleteSubbucket>(`${SUBBUCKETS}${encodeURIComponent(code)}/`, change),
    invalidates: touchedBySubbucket,
    retry: 'idempotent',
  }),
};
