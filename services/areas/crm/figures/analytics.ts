import { z } from 'zod';
import { int, text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { byStatus } from '../../../crm/figures/counts';
import { ordersWithin, rangeQuery } from '../../../crm/figures/figures';
import {
  campaigns,
  dailyProfit,
  estimatedProfit,
  forecastMetric,
  heatmap,
  METRICS,
  PROFIT_GROUPS,
  profitReport,
} from '../../../crm/figures/profitReports';
import {
  activity,
  agents,
  bottlenecks,
  customers,
  districts,
  overview,
  productReport,
} from '../../../crm/figures/salesReports';
import { crm } from '../../../services';

/** Reports on the orders placed in a date range, by default the last 30 days. */

const BASE = '/api/v1/analytics';

export const groupQuery = { ...rangeQuery, group_by: z.enum(PROFIT_GROUPS).optional() };

export default [
  crm.get(`${BASE}/overview/`, { query: groupQuery }, ({ company, query }) => overview(company, query)),
  crm.get(
    `${BASE}/orders-by-source-status/`,
    { permission: 'feature.report', query: groupQuery },
    ({ company, query }) => {
      const placed = ordersWithin(company, query);
      return {
        by_source: [...groupBy(placed, ({ source }) => source)].map(([source, list]) => ({
          source,
          count: list.length,
        })),
        by_status: byStatus(placed),
      };
    },
  ),
  crm.get(`${BASE}/products/`, { permission: 'feature.report', query: groupQuery }, ({ company, query }) =>
    productReport(company, query),
  ),
  crm.get(`${BASE}/net-profit/`, { permission: 'feature.report', query: groupQuery }, ({ company, query }) =>
    profitReport(company, query),
  ),

  crm.get(
    `${BASE}/operations/`,
    {
      permission: 'feature.report',
      query: { ...rangeQuery, subtab: z.literal('bottleneck'), courier_scope: text.optional() },
    },
    ({ company, query }) => ({ bottleneck_radar: { categories: bottlenecks(company, query) } }),
  ),
  crm.get(
    `${BASE}/customers-team/`,
    {
      permission: 'feature.report',
      query: { ...rangeQuery, subtab: z.enum(['agent_performance', 'customer_details']) },
    },
    ({ company, query }) => ({
      rows: query.subtab === 'customer_details' ? customers(company, query, 50) : agents(company, query),
    }),
  ),
  crm.get(
    `${BASE}/activity/`,
    {
      permission: 'feature.report',
      query: { ...rangeQuery, subtab: z.enum(['activity', 'pending_web_orders']) },
    },
    ({ company, query }) => {
      if (query.subtab === 'activity') return { items: activity(company, query) };
      const waiting = ordersWithin(company, query).filter(
        ({ source, workflow_code, status_code }) =>
          (source === 'WEB' || source === 'WOOCOMMERCE') &&
          workflow_code === 'raw' &&
          status_code !== 'cancelled',
      );
      return { count: waiting.length };
    },
  ),

  crm.get(
    `${BASE}/estimated-profit/`,
    { permission: 'feature.report', query: rangeQuery },
    ({ company, query }) => estimatedProfit(company, query),
  ),
  crm.get(
    `${BASE}/marketing/`,
    { permission: 'feature.report', query: rangeQuery },
    ({ company, query }) => ({
      ad_spend_vs_profit: dailyProfit(company, query),
      hourly_heatmap: heatmap(ordersWithin(company, query)),
      campaign_performance: campaigns(company, query),
    }),
  ),
  crm.get(
    `${BASE}/district-map/`,
    { permission: 'feature.report', query: rangeQuery },
    ({ company, query }) => ({
      districts: districts(company, query).sort((one, other) => other.order_count - one.order_count),
    }),
  ),
  crm.get(
    `${BASE}/business-intelligence/`,
    {
      permission: 'feature.report',
      query: {
        metric: z.enum(METRICS).default('orders'),
        lookback: int.default(60),
        horizon: int.default(14),
      },
    },
    ({ company, query: { metric, lookback, horizon } }) =>
      forecastMetric(company, metric, Math.min(lookback, 120), Math.min(horizon, 60)),
  ),
];
