import { queryOptions } from '@tanstack/react-query';
import { always, buildQuery, whenSet } from '../../../common/office/calls/query';
import { get } from '../request';

/** Reports over a period, calculated by the service. Amounts are decimal strings. */

/** Dates. Without them the service uses its default period. */
export interface AnalyticsPeriod {
  from?: string | undefined;
  to?: string | undefined;
}
export interface AnalyticsRange extends AnalyticsPeriod {
  group_by?: string | undefined;
}

const periodQuery = ({ from, to }: AnalyticsPeriod) => ({ from: whenSet(from), to: whenSet(to) });
export const analyticsRangeQuery = (range: AnalyticsRange = {}) =>
  buildQuery({ ...periodQuery(range), group_by: whenSet(range.group_by) });

export const ANALYTICS = '/api/v1/analytics/';
const rangeReport =
  <Report>(name: string) =>
  (range?: AnalyticsRange) =>
    get<Report>(`${ANALYTICS}${name}/${analyticsRangeQuery(range)}`);
/** Reports that have several parts. */
const getReportPart = <Report>(name: string, subtab: string, period: AnalyticsPeriod, more = {}) =>
  get<Report>(
    `${ANALYTICS}${name}/${buildQuery({ subtab: always(subtab), ...periodQuery(period), ...more })}`,
  );

export interface AnalyticsKpis {
  total_orders: number;
  confirmed_orders: number;
  shipped_orders: number;
  delivered_orders: number;
  revenue: string;
  net_profit: string;
  estimated_profit: string;
  cogs: string;
  courier_cost: string;
  rto_cost: string;
  ad_spend: string;
  gateway_fee: string;
}

export interface AnalyticsOverview {
  kpis?: AnalyticsKpis;
  orders_by_status?: Record<string, number>;
  /** From the checkout to a confirmed order. */
  funnel?: {
    web: number;
    incomplete: number;
    confirmed: number;
    drop_pct: { web_to_incomplete: number; incomplete_to_confirmed: number };
  };
}

export interface OrdersBySourceStatus {
  by_source: { source: string; count: number }[];
  by_status: { status: string; count: number }[];
}

interface ProductFigure {
  product_id: number;
  item_name: string;
}
export interface ProductAnalytics {
  top_selling: { rows: (ProductFigure & { qty: number; revenue: string; return_pct: number })[] };
  high_return: { threshold_pct: number; rows: (ProductFigure & { return_pct: number })[] };
  low_dead_stock: { rows: (ProductFigure & { available: string; on_hand: string; reserved: string })[] };
  /** Based on the catalogue's current prices. */
  profitability_matrix: {
    rows: (ProductFigure & { sell_price: string; cost_price: string; margin_pct: number })[];
  };
}

export interface OperationsReport {
  bottleneck_radar?: {
    /** `alert` needs attention. */
    categories: { id: string; label: string; count: number; severity: string }[];
  };
}

export interface AgentPerformance {
  user_id: number;
  full_name: string;
  assigned: number;
  delivered: number;
  revenue: string;
  cancel_pct: number;
  return_pct: number;
}
export interface CustomerFigure {
  contact_id: number;
  full_name: string;
  orders: number;
  revenue: string;
  phone: string;
  last_placed?: string | null;
  repeat: boolean;
}
/** The responses of `getCustomersTeamReport`, by subtab. */
export interface CustomersTeamReports {
  agent_performance: { rows: AgentPerformance[] };
  customer_details: { rows: CustomerFigure[] };
}

export interface ActivityEvent {
  id: number;
  event_type: string;
  /** The record that it happened to. */
  aggregate_id: number;
  payload: Record<string, unknown>;
  actor_name?: string | null;
  occurred_at: string;
}
/** The responses of `getActivityReport`, by subtab. */
export interface ActivityReports {
  activity: { items: ActivityEvent[] };
  pending_web_orders: { count: number };
}

export interface EstimatedProfitReport {
  net_profit: string;
  estimated_profit: string;
  ad_spend: string;
  net_profit_per_web_order: string;
  ai_verdict: string;
  /** Percent. */
  web_order_completion_rate: number;
  ecom_order_delivery_rate: number;
  /** The ratio is null on days without ad spend. */
  dual_axis: { day: string; net_profit: string; profit_to_ad_spend_ratio: number | null }[];
}

export interface MarketingReport {
  ad_spend_vs_profit: { day: string; ad_spend: string; net_profit: string }[];
  /** Orders by weekday from Monday on, and by hour. */
  hourly_heatmap: { grid: number[][]; max: number };
  campaign_performance: {
    campaign: string;
    orders: number;
    sale: string;
    ad_spend: string;
    net_profit: string;
    roas_pct: number;
  }[];
}

export interface DistrictStat {
  /** The same name as on the map. */
  district: string;
  order_count: number;
  delivered: number;
  /** A share, 0 to 1. */
  delivery_rate: number;
  revenue: string;
}

interface Deviation {
  date: string;
  actual: number;
  expected: number;
  direction: 'spike' | 'drop' | null;
  severity: 'high' | 'medium' | 'low' | null;
}
export interface BusinessIntelligenceReport {
  series: (Deviation & { is_anomaly: boolean })[];
  forecast: { date: string; forecast: number; upper: number; lower: number }[];
  anomalies: (Deviation & { metric: string; deviation_pct: number })[];
}

export const NET_PROFIT_TERMS = [
  'sale',
  'cogs',
  'delivery',
  'rto',
  'ad_spend',
  'gateway_fee',
  'net_profit',
] as const;
/** An amount for each term of the calculation. */
type NetProfitAmounts = Record<(typeof NET_PROFIT_TERMS)[number], string>;
export interface NetProfitReport {
  formula: string;
  date_from: string;
  date_to: string;
  group_by: string;
  order_count: number;
  totals: NetProfitAmounts;
  /** `key` is the day, product or campaign. */
  rows: (NetProfitAmounts & { key: string })[];
}

export const getAnalyticsOverview = rangeReport<AnalyticsOverview>('overview');
export const getOrdersBySourceStatus = rangeReport<OrdersBySourceStatus>('orders-by-source-status');
export const getProductAnalytics = rangeReport<ProductAnalytics>('products');
export const getNetProfit = rangeReport<NetProfitReport>('net-profit');

export const getOperationsReport = (
  subtab = 'bottleneck',
  { courier_scope, ...period }: AnalyticsPeriod & { courier_scope?: string } = {},
) => getReportPart<OperationsReport>('operations', subtab, period, { courier_scope: whenSet(courier_scope) });
export const getCustomersTeamReport = <Part extends keyof CustomersTeamReports = 'agent_performance'>(
  subtab?: Part,
  period: AnalyticsPeriod = {},
) => getReportPart<CustomersTeamReports[Part]>('customers-team', subtab ?? 'agent_performance', period);
export const getActivityReport = <Part extends keyof ActivityReports = 'activity'>(
  subtab?: Part,
  period: AnalyticsPeriod = {},
) => getReportPart<ActivityReports[Part]>('activity', subtab ?? 'activity', period);

const periodReport =
  <Report>(name: string) =>
  (period: AnalyticsPeriod = {}) =>
    get<Report>(`${ANALYTICS}${name}/${buildQuery(periodQuery(period))}`);
export const getEstimatedProfit = periodReport<EstimatedProfitReport>('estimated-profit');
export const getMarketingReport = periodReport<MarketingReport>('marketing');
export const getDistrictMap = periodReport<{ districts: DistrictStat[] }>('district-map');

/** `lookback` and `horizon` are numbers of days. */
export const getBusinessIntelligence = ({
  metric,
  lookback,
  horizon,
}: {
  metric?: string;
  lookback?: number;
  horizon?: number;
} = {}) =>
  get<BusinessIntelligenceReport>(
    `${ANALYTICS}business-intelligence/${buildQuery({
      metric: whenSet(metric),
      lookback: whenSet(lookback),
      horizon: whenSet(horizon),
    })}`,
  );

const ANALYTICS_KEY = 'analytics';
/** An unset date is an empty string in the key. */
export const reportKey = (report: string, { from = '', to = '' }: AnalyticsPeriod) => [
  ANALYTICS_KEY,
  report,
  from,
  to,
];
const reportPartKey = (report: string, part: string, { from = '', to = '' }: AnalyticsPeriod) => [
  ANALYTICS_KEY,
  report,
  part,
  from,
  to,
];

export interface IntelligenceView {
  metric: string;
  lookback: number;
  horizon: number;
}

/** Prefix of all report keys, to invalidate every report at once. */
export const allAnalyticsKey = [ANALYTICS_KEY];

/** Components that show the same report for the same period share one request. */
export const analyticsQueries = {
  overview: (period: AnalyticsPeriod) =>
    queryOptions({ queryKey: reportKey('overview', period), queryFn: () => getAnalyticsOverview(period) }),
  sourceStatus: (period: AnalyticsPeriod) =>
    queryOptions({
      queryKey: reportKey('source-status', period),
      queryFn: () => getOrdersBySourceStatus(period),
    }),
  products: (period: AnalyticsPeriod) =>
    queryOptions({ queryKey: reportKey('products', period), queryFn: () => getProductAnalytics(period) }),
  operations: (period: AnalyticsPeriod, part = 'bottleneck') =>
    queryOptions({
      queryKey: [...reportPartKey('operations', part, period), ''],
      queryFn: () => getOperationsReport(part, period),
    }),
  customersTeam: <Part extends keyof CustomersTeamReports>(part: Part, period: AnalyticsPeriod) =>
    queryOptions({
      queryKey: reportPartKey('customers-team', part, period),
      queryFn: () => getCustomersTeamReport(part, period),
    }),
  activity: <Part extends keyof ActivityReports>(part: Part, period: AnalyticsPeriod) =>
    queryOptions({
      queryKey: reportPartKey('activity', part, period),
      queryFn: () => getActivityReport(part, period),
    }),
  estimatedProfit: (period: AnalyticsPeriod) =>
    queryOptions({
      queryKey: reportKey('estimated-profit', period),
      queryFn: () => getEstimatedProfit(period),
    }),
  marketing: (period: AnalyticsPeriod) =>
    queryOptions({ queryKey: reportKey('marketing', period), queryFn: () => getMarketingReport(period) }),
  districtMap: (period: AnalyticsPeriod) =>
    queryOptions({ queryKey: reportKey('district-map', period), queryFn: () => getDistrictMap(period) }),
  intelligence: ({ metric, lookback, horizon }: IntelligenceView) =>
    queryOptions({
      queryKey: [ANALYTICS_KEY, 'business-intelligence', metric, String(lookback), String(horizon)],
      queryFn: () => getBusinessIntelligence({ metric, lookback, horizon }),
    }),
  netProfit: ({ group_by = 'day', ...period }: AnalyticsRange) =>
    queryOptions({
      queryKey: [...reportKey('net-profit', period), group_by],
      queryFn: () => getNetProfit({ ...period, group_by }),
    }),
};
