import { always, buildQuery, flag, whenSet } from '../../common/office/calls/query';
import type { Order } from './orders';
import { get, post } from './request';

/** The board on which staff work customers after delivery. Its buckets are status definitions and data queues. */

export type CustomerTier = 'new' | 'old';

export interface UpsellStatusRow {
  contact_id: number;
  full_name: string;
  primary_phone: string | null;
  order: Order;
  is_approved: boolean;
  customer_tier: CustomerTier;
  delivered_order_count: number;
  open_followup?: { reason: string; due_at: string } | null;
  assigned_user?: { id: number; full_name: string } | null;
}

export interface UpsellStatusContactDetail {
  customer_tier: CustomerTier;
  delivered_order_count: number;
  assigned_user?: { id: number; full_name: string } | null;
  order_history: Pick<Order, 'id' | 'invoice_no' | 'status_code' | 'grand_total' | 'placed_at'>[];
  follow_ups: {
    id: number;
    reason: string;
    due_at: string | null;
    status: string;
    outcome: string | null;
  }[];
}

/** Where contacts of a bucket may be transferred: to a bucket or a data queue. Only active rules count. */
export interface UpsellStatusTransition {
  to_status_code: string;
  active: boolean;
}

export interface SalesEmployee {
  id: number;
  full_name: string;
  active: boolean;
}

/** What the lists of both sales boards can be narrowed by. */
export interface SalesListFilter {
  page_size?: number;
  cursor?: string | null;
  /** `me` or an employee. */
  assigned_user?: string | number;
  unassigned?: boolean;
  q?: string;
  source?: string;
  sort?: string;
  placed_at_gte?: string;
  placed_at_lte?: string;
  status_updated_at_gte?: string;
  status_updated_at_lte?: string;
  ordering?: string;
  show_duplicates?: boolean;
  duplicates_scope?: string;
}

export interface UpsellStatusListParams extends SalesListFilter {
  bucket: string;
  date_range?: string;
  reorder_at_gte?: string;
  reorder_at_lte?: string;
}

export const upsellStatusKeys = {
  all: ['upsellStatus'],
  lists: () => ['upsellStatus', 'list'],
  list: (bucket: string, params: object) => ['upsellStatus', 'list', bucket, params],
  details: () => ['upsellStatus', 'detail'],
  detail: (contactId: number) => ['upsellStatus', 'detail', contactId],
  counts: () => ['upsellStatus', 'counts'],
  employees: () => ['upsellStatus', 'employees'],
  transitions: (bucket: string) => ['upsellStatus', 'transitions', bucket],
  definitions: (activeOnly = true) => ['upsellStatus', 'definitions', activeOnly ? 'active' : 'all'],
  definitionCounts: () => ['upsellStatus', 'definitionCounts'],
  dataQueues: () => ['upsellStatus', 'dataQueues'],
  dataQueueAssignments: () => ['upsellStatus', 'dataQueueAssignments'],
  dataQueueContacts: (code: string) => ['upsellStatus', 'dataQueueContacts', code],
};

const BOARD = '/api/v1/contacts/upsell-status/';
const TRANSITIONS = '/api/v1/contacts/upsell-status-transitions/';

/** What both boards ask of the rows' orders. */
export const ordersQuery = (filter: SalesListFilter) => ({
  placed_at_gte: whenSet(filter.placed_at_gte),
  placed_at_lte: whenSet(filter.placed_at_lte),
  status_updated_at_gte: whenSet(filter.status_updated_at_gte),
  status_updated_at_lte: whenSet(filter.status_updated_at_lte),
  ordering: whenSet(filter.ordering),
  show_duplicates: flag(filter.show_duplicates),
  duplicates_scope: whenSet(filter.duplicates_scope),
});

/** `all` dates and the `recent` order are what the service does by itself. */
const unless = (usual: string, value: string | undefined) => (value === usual ? undefined : whenSet(value));

export const listUpsellStatusRows = (params: UpsellStatusListParams) =>
  get<{ results: UpsellStatusRow[]; next_cursor?: string | null }>(
    BOARD +
      buildQuery({
        bucket: always(params.bucket),
        page_size: whenSet(params.page_size),
        cursor: whenSet(params.cursor),
        assigned_user: whenSet(params.assigned_user),
        unassigned: flag(params.unassigned),
        date_range: unless('all', params.date_range),
        reorder_at_gte: whenSet(params.reorder_at_gte),
        reorder_at_lte: whenSet(params.reorder_at_lte),
        sort: unless('recent', params.sort),
        q: whenSet(params.q),
        source: whenSet(params.source),
        ...ordersQuery(params),
      }),
  );
export const getUpsellStatusContact = (contactId: number) =>
  get<UpsellStatusContactDetail>(`${BOARD}${contactId}/`);
export const listUpsellStatusEmployees = () => get<SalesEmployee[]>(`${BOARD}employees/`);
export const approveUpsellOrders = (orderIds: readonly number[]) =>
  post(`${BOARD}approve/`, { order_ids: orderIds });

export const listUpsellStatusTransitions = (fromCode?: string) =>
  get<UpsellStatusTransition[]>(TRANSITIONS + buildQuery({ from_code: whenSet(fromCode) }));
export const toggleUpsellStatusTransition = (rule: {
  from_code: string;
  to_code: string;
  enabled: boolean;
}) => post(`${TRANSITIONS}toggle/`, rule);
