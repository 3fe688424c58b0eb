import { expect, test } from 'vitest';
import { dayFromNow } from '../services/core/days';
import { startCrmApi } from './startCrmApi';

/** All pages have to show the same profit, also after each kind of change. */

await startCrmApi();

const range = { from: dayFromNow(-20), to: dayFromNow(-5) };

const sum = (amounts: readonly (string | number | null | undefined)[]) =>
  amounts.reduce<number>((total, amount) => total + Number(amount), 0);

/** The range's profit according to each page. */
async function readProfits() {
  const analytics = await import('../merchant/api/figures/analytics');
  const { getClassicReport } = await import('../merchant/api/figures/classicReports');
  const { findKpiCard, getMyDashboard, kpiWidgetValue, listDashboardWidgets } = await import(
    '../merchant/api/figures/dashboards'
  );
  const { apiSend } = await import('../merchant/frame/client');
  const { kpis } = await analytics.getAnalyticsOverview(range);
  const { widgets } = await listDashboardWidgets();
  const widget = widgets.find(({ widget_id }) => widget_id === 'kpi_net_profit');
  const report = await analytics.getNetProfit(range);
  const classic = await getClassicReport('profit', range);
  const file = await apiSend(
    `/api/v1/reports/classic/profit/export.csv${analytics.analyticsRangeQuery(range)}`,
  );
  const [heads = [], ...rows] = (await file.text())
    .trim()
    .split(/\r?\n/)
    .map((line) => line.split(','));
  const { ad_spend_vs_profit: days } = await analytics.getMarketingReport(range);
  return {
    overview: kpis?.net_profit,
    'own card': findKpiCard((await getMyDashboard(range)).cards, 'kpi_net_profit')?.value,
    'builder widget': widget && kpiWidgetValue(widget, kpis),
    'net profit page': report.totals.net_profit,
    'its rows': sum(report.rows.map(({ net_profit }) => net_profit)),
    'classic report': classic.totals?.net_profit,
    'its file': sum(rows.map((cells) => cells[heads.indexOf('net_profit')])),
    'marketing chart': sum(days.map(({ net_profit }) => net_profit)),
    'estimated profit': (await analytics.getEstimatedProfit(range)).net_profit,
  };
}

/** Checks that all are equal and returns the amount, rounded since the pages round each day. */
async function profit(): Promise<number> {
  const profits = Object.entries(await readProfits()).map(([place, amount]) => [
    place,
    Math.round(Number(amount)),
  ]);
  const [, first] = profits[0] as [string, number];
  expect(Object.fromEntries(profits)).toEqual(Object.fromEntries(profits.map(([place]) => [place, first])));
  return first;
}

test('ad spend and returns change the profit in every report', async () => {
  const { adSpendChanges } = await import('../merchant/api/figures/adSpend');
  const { listOrders } = await import('../merchant/api/orders/orders');
  const { returnChanges } = await import('../merchant/api/orders/payments');
  const before = await profit();

  await adSpendChanges.create.run({
    spend_date: range.to,
    amount: '1000.0000',
    platform: 'meta',
    campaign_code: '',
    product_id: null,
    note: null,
  });
  expect(await profit()).toBe(before - 1000);

  const { results } = await listOrders({
    status_code: 'delivered',
    placed_at_gte: range.from,
    placed_at_lte: range.to,
    page_size: 25,
  });
  const order = results.find(({ items }) => items?.length === 1);
  const [item] = order?.items ?? [];
  if (!order || !item) throw new Error('No delivered order of one line');
  const { id } = (
    await returnChanges.create.run({
      order_id: order.id,
      reason_code: 'customer_refuse',
      courier_charge: '60.0000',
    })
  ).answer;
  await returnChanges.inspect.run({
    id,
    order_id: order.id,
    order_item_id: item.id,
    qty_received: item.qty,
    condition: 'good',
    restock: true,
  });
  expect(await profit()).toBeLessThan(before - 1000);
});
