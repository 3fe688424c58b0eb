import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, flag, searchTerm, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import type { Order, OrderItem } from '../orders/orders';
import { get, patch, post } from '../request';
import {
  type CommissionRate,
  type CommissionStatus,
  type EmployeePeriod,
  type NextStatus,
  periodQuery,
  type Scoped,
  touchedByCommission,
} from './commissions';

/** Commissions for items that staff add to orders. */

export interface CrossSellCommission {
  id: number;
  status: CommissionStatus;
  rate_pct: string | null;
  rate_amount: string | null;
  gross_commission: string;
  delivery_deduction: string;
  net_commission: string;
}

export interface CrossSellItem {
  id: number;
  item_name: string;
  /** Who added it to the order. */
  created_by: number | null;
  created_at: string | null;
  is_price_override: boolean;
  is_fraud_review: boolean;
  fraud_reason: string;
  /** Null if no rate applied. */
  commission: CrossSellCommission | null;
}

export interface CrossSellOrder extends Order {
  cross_sell_items: CrossSellItem[];
}

export interface CrossSellDetail {
  id: number;
  invoice_no: string;
  original_items: OrderItem[];
  final_items: OrderItem[];
  cross_sell_items: CrossSellItem[];
}

export interface CrossSellFilters {
  employee_user_id?: number | string;
  date_from?: string;
  date_to?: string;
  classification?: string;
  status_filter?: string;
  q?: string;
  source?: string;
  placed_at_gte?: string;
  placed_at_lte?: string;
  status_updated_at_gte?: string;
  status_updated_at_lte?: string;
  ordering?: string;
  unassigned?: boolean;
  show_duplicates?: boolean;
  duplicates_scope?: string;
  page_size?: number;
  cursor?: string | null;
}
type CrossSellCountFilters = Pick<
  CrossSellFilters,
  'date_from' | 'date_to' | 'classification' | 'status_filter' | 'q'
>;

export interface NetCommissionRow {
  employee_user_id: number;
  day: string | null;
  gross_commission: string;
  return_deduction: string;
  net_commission: string;
}

const CROSS_SELL = '/api/v1/orders/cross-sell/';

export const listCrossSellOrders = (filters: CrossSellFilters = {}) =>
  get<{ results: CrossSellOrder[]; next_cursor?: string | null }>(
    `${CROSS_SELL}${buildQuery({
      page_size: whenSet(filters.page_size),
      cursor: whenSet(filters.cursor),
      ...periodQuery(filters),
      classification: whenSet(filters.classification),
      status_filter: whenSet(filters.status_filter),
      q: searchTerm(filters.q),
      source: whenSet(filters.source),
      placed_at_gte: whenSet(filters.placed_at_gte),
      placed_at_lte: whenSet(filters.placed_at_lte),
      status_updated_at_gte: whenSet(filters.status_updated_at_gte),
      status_updated_at_lte: whenSet(filters.status_updated_at_lte),
      ordering: whenSet(filters.ordering),
      unassigned: flag(filters.unassigned),
      show_duplicates: flag(filters.show_duplicates),
      duplicates_scope: whenSet(filters.duplicates_scope),
    })}`,
  );
/** The number of orders by employee id, and the total under `all`. */
export const getCrossSellEmployeeCounts = (filters: CrossSellCountFilters = {}) =>
  get<Record<string, number>>(
    `${CROSS_SELL}employee-counts/${buildQuery({
      date_from: whenSet(filters.date_from),
      date_to: whenSet(filters.date_to),
      classification: whenSet(filters.classification),
      status_filter: whenSet(filters.status_filter),
      q: searchTerm(filters.q),
    })}`,
  );
export const getOrderCrossSell = (orderId: number) => get<CrossSellDetail>(`${CROSS_SELL}${orderId}/`);
export const getCrossSellNetCommission = (filters: EmployeePeriod = {}) =>
  get<Scoped<NetCommissionRow>>(`${CROSS_SELL}net-commission/${buildQuery(periodQuery(filters))}`);

export const listCrossSellRates = () => get<{ results: CommissionRate[] }>(`${CROSS_SELL}rates/`);

export const crossSellQueries = {
  list: (filters: CrossSellFilters) =>
    queryOptions({ queryKey: ['crossSell', 'list', filters], queryFn: () => listCrossSellOrders(filters) }),
  employeeCounts: (filters: CrossSellCountFilters) =>
    queryOptions({
      queryKey: ['crossSell', 'employee-counts', filters],
      queryFn: () => getCrossSellEmployeeCounts(filters),
    }),
  detail: (orderId: number) =>
    queryOptions({ queryKey: ['crossSell', 'detail', orderId], queryFn: () => getOrderCrossSell(orderId) }),
  netCommission: (filters: EmployeePeriod) =>
    queryOptions({
      queryKey: ['crossSell', 'net-commission', filters],
      queryFn: () => getCrossSellNetCommission(filters),
    }),
  rates: () => queryOptions({ queryKey: ['crossSell', 'rates'], queryFn: listCrossSellRates }),
};

export const crossSellChanges = {
  addRate: defineChange({
    send: (
      rate: Pick<CommissionRate, 'product_id' | 'employee_user_id'> &
        ({ rate_pct: string; rate_amount: null } | { rate_pct: null; rate_amount: string }),
    ): Promise<unknown> => post(`${CROSS_SELL}rates/`, rate),
    invalidates: () => [['crossSell', 'rates']],
    retry: newIn(async () => (await listCrossSellRates()).results, containsValues),
  }),
  switchRate: defineChange({
    send: ({ id, active }: { id: number; active: boolean }) => patch(`${CROSS_SELL}rates/${id}/`, { active }),
    invalidates: () => [['crossSell', 'rates']],
    retry: 'idempotent',
  }),
  setStatus: defineChange({
    send: ({ id, status }: { id: number; order_id: number; status: NextStatus }): Promise<unknown> =>
      patch(`${CROSS_SELL}commissions/${id}/`, { status }),
    invalidates: touchedByCommission,
    // The service refuses a status that is already set.
    retry: async ({ id, order_id, status }) =>
      (await getOrderCrossSell(order_id)).cross_sell_items.find(
        ({ commission }) => commission?.id === id && commission.status === status,
      ),
  }),
};

type WithItems = Pick<CrossSellOrder, 'cross_sell_items'>;

/** Whether the added items have to be checked for fraud before they earn a commission. */
export const crossSellClassification = ({ cross_sell_items }: WithItems): 'fraud_flagged' | 'real' =>
  cross_sell_items.some((item) => item.is_fraud_review || item.is_price_override || item.fraud_reason)
    ? 'fraud_flagged'
    : 'real';

/** A decimal string with four decimals, like the service's commissions. */
export const sumNetCommission = ({ cross_sell_items }: WithItems): string =>
  cross_sell_items
    .reduce((sum, { commission }) => sum + Number(commission?.net_commission ?? 0), 0)
    .toFixed(4);
