import { clockOf, dayOf, weekdayOf } from '../../../common/values/days';
import { dayFromNow, eachDay } from '../../core/days';
import { groupBy } from '../../core/groupBy';
import type { Store } from '../../core/store';
import type { Order } from '../orders/orders';
import { itemNames } from '../stock/stockItems';
import { countWithStatus, deliveredShare, money, percent } from './counts';
import {
  adSpendWithin,
  campaignOf,
  consumedItems,
  daysOf,
  FORMULA,
  isZeroTerms,
  lineCost,
  NO_TERMS,
  netProfit,
  ordersWithin,
  type Range,
  soldItems,
  subtractTerms,
  sumTerms,
  type Terms,
  termsJson,
  termsOf,
  termsWithin,
  totalAdSpend,
} from './figures';

/** Profit of the orders in a date range, by day, product and campaign. */

/** Each day of the range with its terms. */
function daily(company: Store, range: Range): Map<string, Terms> {
  const { from, to } = daysOf(range);
  const placed = groupBy(ordersWithin(company, range), ({ placed_at }) => dayOf(placed_at));
  const ads = groupBy(adSpendWithin(company, range), ({ spend_date }) => spend_date);
  const days = new Map<string, Terms>();
  for (const day of eachDay(from, to)) {
    const terms = sumTerms((placed.get(day) ?? []).map((order) => termsOf(company, order)));
    days.set(day, { ...terms, ad_spend: totalAdSpend(ads.get(day) ?? []) });
  }
  return days;
}

export const dailyProfit = (company: Store, range: Range) =>
  [...daily(company, range)].map(([day, terms]) => ({
    day,
    ad_spend: money(terms.ad_spend),
    net_profit: money(netProfit(terms)),
  }));

export function heatmap(list: readonly Order[]) {
  const grid = Array.from({ length: 7 }, () => Array<number>(24).fill(0));
  for (const { placed_at } of list) {
    const [day = '', time = ''] = clockOf(placed_at).split('T');
    const row = grid[(weekdayOf(day) + 6) % 7];
    const hour = Number(time.slice(0, 2));
    if (row) row[hour] = (row[hour] ?? 0) + 1;
  }
  return { grid, max: Math.max(...grid.flat()) };
}

/** Orders and ad spend by campaign, including campaigns without orders. */
function byCampaign(company: Store, range: Range) {
  const ads = groupBy(adSpendWithin(company, range), ({ campaign_code }) => campaign_code);
  const placed = groupBy(ordersWithin(company, range), (order) => campaignOf(company, order));
  return [...new Set([...placed.keys(), ...ads.keys()])].map((campaign) => {
    const orders = placed.get(campaign) ?? [];
    const terms = sumTerms(orders.map((order) => termsOf(company, order)));
    return { campaign, orders, terms: { ...terms, ad_spend: totalAdSpend(ads.get(campaign) ?? []) } };
  });
}

export const campaigns = (company: Store, range: Range) =>
  byCampaign(company, range)
    .filter(({ campaign }) => campaign)
    .map(({ campaign, orders, terms }) => ({
      campaign,
      orders: orders.length,
      sale: money(terms.sale),
      ad_spend: money(terms.ad_spend),
      net_profit: money(netProfit(terms)),
      roas_pct: percent(terms.sale, terms.ad_spend),
    }));

export function estimatedProfit(company: Store, range: Range) {
  const placed = ordersWithin(company, range);
  const terms = termsWithin(company, range);
  const web = placed.filter(({ source }) => source === 'WEB' || source === 'WOOCOMMERCE');
  const profit = netProfit(terms);
  const ofWeb = sumTerms(web.map((order) => termsOf(company, order)));
  // Ad spend is allocated in proportion to sales.
  const webAds = terms.sale && (terms.ad_spend * ofWeb.sale) / terms.sale;
  return {
    net_profit: money(profit),
    estimated_profit: money(profit * deliveredShare(placed, 1)),
    ad_spend: money(terms.ad_spend),
    net_profit_per_web_order: money(web.length ? (netProfit(ofWeb) - webAds) / web.length : 0),
    ai_verdict: profit > 0 ? 'Profitable' : 'Losing money',
    web_order_completion_rate: percent(web.length - countWithStatus(web, 'incomplete'), web.length),
    ecom_order_delivery_rate: Math.round(deliveredShare(web) * 1000) / 10,
    dual_axis: [...daily(company, range)].map(([day, one]) => ({
      day,
      net_profit: money(netProfit(one)),
      profit_to_ad_spend_ratio: one.ad_spend ? percent(netProfit(one), one.ad_spend) : null,
    })),
  };
}

export const METRICS = ['orders', 'revenue', 'net_profit', 'ad_spend', 'delivery_cost'] as const;
export type Metric = (typeof METRICS)[number];

/** Compares each day with the mean of the 7 days before, and forecasts from the last 14 days. */
export function forecastMetric(company: Store, metric: Metric, lookback: number, horizon: number) {
  const range = { from: dayFromNow(-lookback), to: dayFromNow(-1) };
  const placed = groupBy(ordersWithin(company, range), ({ placed_at }) => dayOf(placed_at));
  const days = [...daily(company, range)].map(([date, terms]) => ({
    date,
    actual: Math.round(
      {
        orders: placed.get(date)?.length ?? 0,
        revenue: terms.sale,
        net_profit: netProfit(terms),
        ad_spend: terms.ad_spend,
        delivery_cost: terms.delivery,
      }[metric],
    ),
  }));
  const mean = (list: readonly { actual: number }[]) =>
    list.reduce((sum, { actual }) => sum + actual, 0) / Math.max(1, list.length);

  const series = days.map(({ date, actual }, index) => {
    const before = days.slice(Math.max(0, index - 7), index);
    const expected = Math.round(before.length ? mean(before) : actual);
    const deviation_pct = expected ? Math.round(((actual - expected) / Math.abs(expected)) * 100) : 0;
    const size = Math.abs(deviation_pct);
    const direction: 'spike' | 'drop' = deviation_pct > 0 ? 'spike' : 'drop';
    const severity: 'high' | 'medium' | 'low' = size >= 60 ? 'high' : size >= 40 ? 'medium' : 'low';
    const is_anomaly = size >= 25;
    return {
      date,
      actual,
      expected,
      deviation_pct,
      is_anomaly,
      direction: is_anomaly ? direction : null,
      severity: is_anomaly ? severity : null,
    };
  });
  const recent = days.slice(-14);
  const level = mean(recent);
  const spread = Math.sqrt(mean(recent.map(({ actual }) => ({ actual: (actual - level) ** 2 }))));
  return {
    series: series.map(({ deviation_pct: _, ...day }) => day),
    forecast: Array.from({ length: horizon }, (_, index) => ({
      date: dayFromNow(index),
      forecast: Math.round(level),
      upper: Math.round(level + spread),
      lower: Math.round(level - spread),
    })),
    anomalies: series
      .filter(({ is_anomaly }) => is_anomaly)
      .map(({ is_anomaly: _, ...anomaly }) => ({ ...anomaly, metric })),
  };
}

export const PROFIT_GROUPS = ['day', 'product', 'campaign'] as const;

/** Key of the row for amounts without a product or campaign. */
const NONE = 'none';

/** Costs of a whole order, and ad spend without a product, are allocated in proportion to sales. */
function byProduct(company: Store, range: Range): Map<string, Terms> {
  const total = termsWithin(company, range);
  const nameOf = (product_id: number) => itemNames(company, { product_id, variant_id: 0 }).product_name_bn;
  const own = adSpendWithin(company, range).filter(({ product_id }) => product_id !== null);
  const shared = total.ad_spend - totalAdSpend(own);
  const placed = ordersWithin(company, range);
  const parts = [
    ...placed.flatMap((order) => {
      const terms = termsOf(company, order);
      const sold = soldItems(company, order);
      const lines = sold.length > 0 ? sold : order.items;
      const goods = lines.reduce((sum, { qty, unit_price }) => sum + qty * unit_price, 0);
      return lines.map((line) => {
        const share = goods ? (line.qty * line.unit_price) / goods : 0;
        const sale = terms.sale * share;
        return {
          name: nameOf(line.product_id),
          terms: {
            ...NO_TERMS,
            sale,
            delivery: terms.delivery * share,
            rto: terms.rto * share,
            gateway_fee: terms.gateway_fee * share,
            ad_spend: total.sale ? (shared * sale) / total.sale : 0,
          },
        };
      });
    }),
    ...placed.flatMap((order) =>
      consumedItems(company, order).map((line) => ({
        name: nameOf(line.product_id),
        terms: { ...NO_TERMS, cogs: lineCost(company, line) },
      })),
    ),
    ...own.map(({ product_id, amount }) => ({
      name: nameOf(product_id ?? 0),
      terms: { ...NO_TERMS, ad_spend: amount },
    })),
  ];
  const rows = new Map(
    [...groupBy(parts, ({ name }) => name)].map(([name, list]) => [
      name,
      sumTerms(list.map(({ terms }) => terms)),
    ]),
  );
  // What couldn't be allocated, such as ad spend on days without a sale.
  const rest = subtractTerms(total, sumTerms([...rows.values()]));
  return isZeroTerms(rest) ? rows : rows.set(NONE, rest);
}

export function profitReport(
  company: Store,
  range: Range & { group_by?: (typeof PROFIT_GROUPS)[number] | undefined },
) {
  const group_by = range.group_by ?? 'day';
  const grouped = {
    day: () => daily(company, range),
    product: () => byProduct(company, range),
    campaign: () =>
      new Map(byCampaign(company, range).map(({ campaign, terms }) => [campaign || NONE, terms] as const)),
  }[group_by]();
  const { from, to } = daysOf(range);
  return {
    formula: FORMULA,
    date_from: from,
    date_to: to,
    group_by,
    order_count: ordersWithin(company, range).length,
    totals: termsJson(termsWithin(company, range)),
    rows: [...grouped].map(([key, terms]) => ({ key, ...termsJson(terms) })),
  };
}
