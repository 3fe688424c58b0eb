import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../../common/holds';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, flag, searched, whenSet } from '../../../common/office/calls/query';
import { newIn } from '../../../common/sendOnce';
import type { Order, OrderItem } from '../orders/orders';
import { get, patch, post } from '../request';

/** What staff earn by extra sales: items added to an order, and leads that became orders. */

export const COMMISSION_STATUSES = ['provisional', 'approved', 'paid', 'adjusted_for_return'] as const;
export type CommissionStatus = (typeof COMMISSION_STATUSES)[number];
export type ConversionType = 'incomplete_conversion' | 'upsell' | 'tellysales';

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
  /** None when no rate applied. */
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

export interface CommissionRate {
  id: number;
  product_id: number;
  product_name: string;
  /** Null for everybody who has no rate of their own. */
  employee_user_id: number | null;
  /** Either an amount or a share; the rates of conversions are amounts. */
  rate_amount: string | null;
  rate_pct?: string | null;
  active: boolean;
  type?: ConversionType;
}

/** `self` when the service shows only the caller's own figures. */
interface Scoped<Row> {
  results: Row[];
  scope: string;
}

export interface NetCommissionRow {
  employee_user_id: number;
  day: string | null;
  gross_commission: string;
  return_deduction: string;
  net_commission: string;
}

interface PeriodOfEmployee {
  employee_user_id?: number | string | null;
  date_from?: string;
  date_to?: string;
}

const periodQuery = ({ employee_user_id, date_from, date_to }: PeriodOfEmployee) => ({
  employee_user_id: whenSet(employee_user_id),
  date_from: whenSet(date_from),
  date_to: whenSet(date_to),
});

const CROSS_SELL = '/api/v1/orders/cross-sell/';

export const listCrossSellOrders = (filters: CrossSellFilters = {}) =>
  get<{ results: CrossSellOrder[]; next_cursor?: string | null }>(
    `${CROSS_SELL}${buildQuery({
      page_size: whenSet(filters.page_size),
      cursor: whenSet(filters.cursor),
      ...periodQuery(filters),
      classification: whenSet(filters.classification),
      status_filter: whenSet(filters.status_filter),
      q: searched(filters.q),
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
/** Orders by employee id, and under `all` those of everybody. */
export const getCrossSellEmployeeCounts = (filters: CrossSellCountFilters = {}) =>
  get<Record<string, number>>(
    `${CROSS_SELL}employee-counts/${buildQuery({
      date_from: whenSet(filters.date_from),
      date_to: whenSet(filters.date_to),
      classification: whenSet(filters.classification),
      status_filter: whenSet(filters.status_filter),
      q: searched(filters.q),
    })}`,
  );
export const getOrderCrossSell = (orderId: number) => get<CrossSellDetail>(`${CROSS_SELL}${orderId}/`);
export const getCrossSellNetCommission = (filters: PeriodOfEmployee = {}) =>
  get<Scoped<NetCommissionRow>>(`${CROSS_SELL}net-commission/${buildQuery(periodQuery(filters))}`);

export const listCrossSellRates = () => get<{ results: CommissionRate[] }>(`${CROSS_SELL}rates/`);

type NextStatus = 'approved' | 'paid';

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
  netCommission: (filters: PeriodOfEmployee) =>
    queryOptions({
      queryKey: ['crossSell', 'net-commission', filters],
      queryFn: () => getCrossSellNetCommission(filters),
    }),
  rates: () => queryOptions({ queryKey: ['crossSell', 'rates'], queryFn: listCrossSellRates }),
};

/** What staff have earned shows in their wallets and among their own incentives. */
const touchedByCommission = () => [['crossSell'], ['incomplete-conversion'], ['myIncentives'], ['wallet']];

export const crossSellChanges = {
  addRate: defineChange({
    send: (
      rate: Pick<CommissionRate, 'product_id' | 'employee_user_id'> &
        ({ rate_pct: string; rate_amount: null } | { rate_pct: null; rate_amount: string }),
    ): Promise<unknown> => post(`${CROSS_SELL}rates/`, rate),
    touches: () => [['crossSell', 'rates']],
    again: newIn(async () => (await listCrossSellRates()).results, holds),
  }),
  switchRate: defineChange({
    send: ({ id, active }: { id: number; active: boolean }) => patch(`${CROSS_SELL}rates/${id}/`, { active }),
    touches: () => [['crossSell', 'rates']],
    again: 'harmless',
  }),
  setStatus: defineChange({
    send: ({ id, status }: { id: number; order_id: number; status: NextStatus }): Promise<unknown> =>
      patch(`${CROSS_SELL}commissions/${id}/`, { status }),
    touches: touchedByCommission,
    // A step that was taken already would be refused.
    again: async ({ id, order_id, status }) =>
      (await getOrderCrossSell(order_id)).cross_sell_items.find(
        ({ commission }) => commission?.id === id && commission.status === status,
      ),
  }),
};

type WithItems = Pick<CrossSellOrder, 'cross_sell_items'>;

/** Whether somebody should look at an order's added items before they earn a commission. */
export const crossSellClassification = ({ cross_sell_items }: WithItems): 'fraud_flagged' | 'real' =>
  cross_sell_items.some((item) => item.is_fraud_review || item.is_price_override || item.fraud_reason)
    ? 'fraud_flagged'
    : 'real';

/** Decimal text with four decimals, as the service counts commissions. */
export const sumNetCommission = ({ cross_sell_items }: WithItems): string =>
  cross_sell_items
    .reduce((sum, { commission }) => sum + Number(commission?.net_commission ?? 0), 0)
    .toFixed(4);

export interface ConversionCommissionRow {
  id: number;
  order_id: number;
  employee_user_id: number;
  commission_type: ConversionType;
  gross_commission: string;
  delivery_deduction: string;
  net_commission: string;
  status: CommissionStatus;
}

/** One line of the report; which of the first three are filled depends on the grouping. */
export interface CommissionReportRow {
  employee_user_id?: number | null;
  order_id?: number | null;
  date?: string | null;
  gross_commission: string;
}

interface ConversionReportFilters extends PeriodOfEmployee {
  group_by?: string;
}
interface ConversionRowFilters extends PeriodOfEmployee {
  order_id?: number;
  status?: string | null;
  type?: string | null;
}

const CONVERSION_RATES = '/api/v1/incomplete-conversion-rates/';
const CONVERSION_COMMISSIONS = '/api/v1/incomplete-conversion-commissions/';

export const listIncompleteConversionRates = (type: ConversionType = 'incomplete_conversion') =>
  get<{ results: CommissionRate[] }>(`${CONVERSION_RATES}?type=${type}`);
export const listIncompleteConversionCommissions = (filters: ConversionReportFilters = {}) =>
  get<Scoped<CommissionReportRow>>(
    `${CONVERSION_COMMISSIONS}${buildQuery({ ...periodQuery(filters), group_by: whenSet(filters.group_by) })}`,
  );
export const listIncompleteConversionCommissionRows = (filters: ConversionRowFilters = {}) => {
  const { employee_user_id, ...period } = periodQuery(filters);
  return get<Scoped<ConversionCommissionRow>>(
    `${CONVERSION_COMMISSIONS}${buildQuery({
      flat: '1',
      employee_user_id,
      order_id: whenSet(filters.order_id),
      status: whenSet(filters.status),
      type: whenSet(filters.type),
      ...period,
    })}`,
  );
};

export const conversionQueries = {
  rates: (type: ConversionType) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'rates', type],
      queryFn: () => listIncompleteConversionRates(type),
    }),
  report: (filters: ConversionReportFilters) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'commissions', filters],
      queryFn: () => listIncompleteConversionCommissions(filters),
    }),
  rows: (filters: ConversionRowFilters) =>
    queryOptions({
      queryKey: ['incomplete-conversion', 'commissions', { flat: '1', ...filters }],
      queryFn: () => listIncompleteConversionCommissionRows(filters),
    }),
};

interface NewConversionRate extends Pick<CommissionRate, 'product_id' | 'employee_user_id'> {
  rate_amount: string;
  type: ConversionType;
}

export const conversionChanges = {
  addRate: defineChange({
    send: (rate: NewConversionRate): Promise<unknown> => post(CONVERSION_RATES, rate),
    touches: () => [['incomplete-conversion', 'rates']],
    again: newIn(
      async ({ type }: NewConversionRate) => (await listIncompleteConversionRates(type)).results,
      holds,
    ),
  }),
  switchRate: defineChange({
    send: ({ id, active }: { id: number; active: boolean }) => patch(`${CONVERSION_RATES}${id}/`, { active }),
    touches: () => [['incomplete-conversion', 'rates']],
    again: 'harmless',
  }),
  setStatus: defineChange({
    send: ({ id, status }: { id: number; status: NextStatus }): Promise<unknown> =>
      patch(`${CONVERSION_COMMISSIONS}${id}/`, { status }),
    touches: touchedByCommission,
    again: async ({ id, status }) =>
      (await listIncompleteConversionCommissionRows()).results.find(
        (row) => row.id === id && row.status === status,
      ),
  }),
};

export const COMMISSION_STATUS_LABEL_KEYS = {
  provisional: 'crossSell.commissionStatusProvisional',
  approved: 'crossSell.commissionStatusApproved',
  paid: 'crossSell.commissionStatusPaid',
  adjusted_for_return: 'crossSell.commissionStatusAdjustedForReturn',
} as const satisfies Record<CommissionStatus, string>;

/** Commissions of every kind, and the incentives that they make. */
export const COMMISSION_STATUS_COLORS: Readonly<Record<CommissionStatus, string>> = {
  provisional: 'orange',
  approved: 'blue',
  paid: 'teal',
  adjusted_for_return: 'violet',
};

export const COMMISSION_TYPE_LABEL_KEYS = {
  incomplete_conversion: 'incompleteConversion.typeIncompleteConversion',
  upsell: 'incompleteConversion.typeUpsell',
  tellysales: 'incompleteConversion.typeTellysales',
} as const satisfies Record<ConversionType, string>;

export const COMMISSION_TYPE_COLORS: Readonly<Record<ConversionType, string>> = {
  incomplete_conversion: 'teal',
  upsell: 'violet',
  tellysales: 'blue',
};

export const INCENTIVE_TYPES = ['cross_sell', 'incomplete_conversion', 'upsell', 'tellysales'] as const;
export type IncentiveType = (typeof INCENTIVE_TYPES)[number];

/** A commission as the member who earned it sees it. */
export interface IncentiveRow {
  /** With the id it names the row: rows of several sources may share an id. */
  source: string;
  id: number;
  commission_type: IncentiveType;
  order_id: number;
  invoice_no: string;
  item_name: string;
  qty: string;
  rate_amount?: string | null;
  rate_pct?: string | null;
  gross_commission: string;
  delivery_deduction: string;
  net_commission: string;
  status: CommissionStatus;
  computed_at: string;
  last_action?: string | null;
  last_action_by_name?: string | null;
  last_action_at?: string | null;
}

interface IncentiveTotal {
  count: number;
  net: string;
}

export interface MyIncentives {
  results: IncentiveRow[];
  totals: Partial<Record<CommissionStatus, IncentiveTotal>>;
  type_totals: Partial<Record<IncentiveType, IncentiveTotal>>;
}

interface IncentiveFilters {
  status?: string | null;
  type?: string | null;
}

export const listMyIncentives = ({ status, type }: IncentiveFilters = {}) =>
  get<MyIncentives>(`/api/v1/my/incentives/${buildQuery({ status: whenSet(status), type: whenSet(type) })}`);

export const incentivesQuery = ({ status, type }: IncentiveFilters = {}) =>
  queryOptions({
    queryKey: ['myIncentives', 'list', status ?? '', type ?? ''],
    queryFn: () => listMyIncentives({ status, type }),
  });

export const INCENTIVE_TYPE_COLORS: Readonly<Record<IncentiveType, string>> = {
  ...COMMISSION_TYPE_COLORS,
  cross_sell: 'teal',
  incomplete_conversion: 'cyan',
};

export const INCENTIVE_TYPE_LABEL_KEYS = {
  cross_sell: 'myActivities.typeCrossSell',
  incomplete_conversion: 'myActivities.typeIncompleteConversion',
  upsell: 'myActivities.typeUpsell',
  tellysales: 'myActivities.typeTellysales',
} as const satisfies Record<IncentiveType, string>;
