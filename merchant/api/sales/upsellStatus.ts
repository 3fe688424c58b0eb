import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery, flag, searchTerm, whenSet } from '../../../common/office/calls/query';
import { createFollowUp } from '../inbox/followUps';
import type { BulkActionResult } from '../orders/orderHub';
import { type Order, orderKeys } from '../orders/orders';
import { get, post } from '../request';
import { boardKeys } from './statusDefinitions';

/** The board for selling more to customers after delivery. Its buckets are status definitions and data queues. */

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

/** A row with the `id` that tables need. */
export type UpsellRow = UpsellStatusRow & { id: number };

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

/** The filters for the lists of both sales boards. */
export interface SalesListFilter {
  page_size?: number;
  cursor?: string | null;
  /** `me` or the id of an employee. */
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
}

const BOARD = '/api/v1/contacts/upsell-status/';
const TRANSITIONS = '/api/v1/contacts/upsell-status-transitions/';

/** The parameters of both boards that filter by order. */
export const orderFilterParams = (filter: SalesListFilter) => ({
  placed_at_gte: whenSet(filter.placed_at_gte),
  placed_at_lte: whenSet(filter.placed_at_lte),
  status_updated_at_gte: whenSet(filter.status_updated_at_gte),
  status_updated_at_lte: whenSet(filter.status_updated_at_lte),
  ordering: whenSet(filter.ordering),
  show_duplicates: flag(filter.show_duplicates),
  duplicates_scope: whenSet(filter.duplicates_scope),
});

/** Omits the service's defaults: `all` dates and the `recent` order. */
const unlessDefault = (defaultValue: string, value: string | undefined) =>
  value === defaultValue ? undefined : whenSet(value);

export const contactRows = <Page extends { results: UpsellStatusRow[] }>(page: Page) => ({
  ...page,
  results: page.results.map((row): UpsellRow => ({ ...row, id: row.contact_id })),
});

export const listUpsellStatusRows = async (params: UpsellStatusListParams) =>
  contactRows(
    await get<{ results: UpsellStatusRow[]; next_cursor?: string | null }>(
      BOARD +
        buildQuery({
          bucket: always(params.bucket),
          page_size: whenSet(params.page_size),
          cursor: whenSet(params.cursor),
          assigned_user: whenSet(params.assigned_user),
          unassigned: flag(params.unassigned),
          date_range: unlessDefault('all', params.date_range),
          sort: unlessDefault('recent', params.sort),
          q: searchTerm(params.q),
          source: whenSet(params.source),
          ...orderFilterParams(params),
        }),
    ),
  );
export const getUpsellStatusContact = (contactId: number) =>
  get<UpsellStatusContactDetail>(`${BOARD}${contactId}/`);
export const listUpsellStatusEmployees = () => get<SalesEmployee[]>(`${BOARD}employees/`);
export const listUpsellStatusTransitions = (fromCode: string) =>
  get<UpsellStatusTransition[]>(TRANSITIONS + buildQuery({ from_code: whenSet(fromCode) }));

const transitionKey = (fromCode: string) => ['salesBoards', 'transitions', fromCode];
const detailKey = (contactId: number) => [...boardKeys.rows('upselling'), 'detail', contactId];

export const upsellQueries = {
  rows: (params: UpsellStatusListParams) =>
    queryOptions({
      queryKey: [...boardKeys.rows('upselling'), params],
      queryFn: () => listUpsellStatusRows(params),
    }),
  /** Cached, as users often open the same row again after a moment. */
  detail: (contactId: number) =>
    queryOptions({
      queryKey: detailKey(contactId),
      queryFn: () => getUpsellStatusContact(contactId),
      staleTime: 30_000,
    }),
  employees: () =>
    queryOptions({ queryKey: ['salesBoards', 'upselling', 'employees'], queryFn: listUpsellStatusEmployees }),
  transitions: (fromCode: string) =>
    queryOptions({
      queryKey: transitionKey(fromCode),
      queryFn: () => listUpsellStatusTransitions(fromCode),
    }),
};

const COURTESY_CALL = 'upsell_courtesy_call';

export const upsellChanges = {
  /** The response has a result for each order. */
  approve: defineChange({
    send: (orderIds: readonly number[]) =>
      post<BulkActionResult>(`${BOARD}approve/`, { order_ids: orderIds }),
    invalidates: () => [orderKeys.all],
    retry: 'idempotent',
  }),
  /** Allows or forbids transfers from one bucket or data queue to another. */
  allowTransfer: defineChange({
    send: (rule: { from_code: string; to_code: string; enabled: boolean }) =>
      post(`${TRANSITIONS}toggle/`, rule),
    invalidates: ({ from_code }) => [transitionKey(from_code)],
    retry: 'idempotent',
  }),
  scheduleCall: defineChange({
    send: ({ contactId, dueAt }: { contactId: number; dueAt: string }): Promise<unknown> =>
      createFollowUp({ due_at: dueAt, contact_id: contactId, reason: COURTESY_CALL }),
    invalidates: () => [...boardKeys.allRows(), ['followups']],
    retry: newIn(
      async ({ contactId }) => (await getUpsellStatusContact(contactId)).follow_ups,
      ({ reason, due_at }, { dueAt }) =>
        reason === COURTESY_CALL && Date.parse(due_at ?? '') === Date.parse(dueAt),
    ),
  }),
};
