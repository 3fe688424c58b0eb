import { expect, test } from 'vitest';
import { crossSellClassification, sumNetCommission } from '../staff/crossSell';
import { analyticsRangeQuery } from './analytics';
import { deliveryRateColor, heatCellColor, orderCountColor } from './analyticsDisplay';
import { kpiWidgetValue, newLayout } from './dashboards';

test('sends only the dates of a range that are set', () => {
  expect(analyticsRangeQuery()).toBe('');
  expect(analyticsRangeQuery({ from: '', to: '2026-01-31' })).toBe('?to=2026-01-31');
  expect(analyticsRangeQuery({ from: '2026-01-01', to: '2026-01-31', group_by: 'day' })).toBe(
    '?from=2026-01-01&to=2026-01-31&group_by=day',
  );
});

test.each([
  [0, 40, 0.05],
  [20, 40, 0.5],
  [50, 40, 1],
  [0, 0, 0.05],
])('a heat map cell with %d of at most %d has the opacity %d', (value, max, strength) => {
  expect(heatCellColor(value, max)).toBe(`rgba(77, 171, 247, ${strength})`);
});

test('a district on the limit between two colours gets the higher one', () => {
  expect([0.8, 0.6, 0.59, 0].map(deliveryRateColor)).toEqual(['#2c7bb6', '#74a9cf', '#a6d96a', '#fdae61']);
  expect([orderCountColor(8, 10), orderCountColor(1, 10), orderCountColor(0, 0)]).toEqual([
    '#08519c',
    '#f0f0f0',
    '#f0f0f0',
  ]);
});

test('a widget shows its figure even if it is 0', () => {
  const kpis = { total_orders: 0, revenue: '12.50' } as Parameters<typeof kpiWidgetValue>[1];
  const show = (widget_id: string, kpi_key?: string) =>
    kpiWidgetValue({ widget_id, data_config: kpi_key ? { kpi_key } : null }, kpis);
  expect([show('kpi_a', 'total_orders'), show('revenue'), show('kpi_b', 'cogs')]).toEqual([0, '12.50', '-']);
  expect(kpiWidgetValue({ widget_id: 'revenue' }, undefined)).toBe('-');
});

test('a new dashboard leaves out widgets that the service no longer has', () => {
  const known = { widget_id: 'kpi_revenue', default_col_span: 2 } as Parameters<typeof newLayout>[1][number];
  const layout = newLayout(['kpi_gone', 'kpi_revenue', 'kpi_revenue'], [known]);
  expect(layout).toMatchObject([{ widget_id: 'kpi_revenue', col_span: 2 }, { widget_id: 'kpi_revenue' }]);
  expect(layout[0]?.id).not.toBe(layout[1]?.id);
});

test('flags a cross-sell as fraud if any of its items is suspicious', () => {
  type Items = Parameters<typeof sumNetCommission>[0]['cross_sell_items'];
  const item = (fields: object) => ({ fraud_reason: '', commission: null, ...fields }) as Items[number];
  const classify = (...items: object[]) => crossSellClassification({ cross_sell_items: items.map(item) });
  expect(classify({})).toBe('real');
  expect(classify({}, { is_price_override: true })).toBe('fraud_flagged');
  expect(classify({ fraud_reason: 'dear' })).toBe('fraud_flagged');

  const paid = [
    { commission: { net_commission: '10.5000' } },
    {},
    { commission: { net_commission: '2.25' } },
  ];
  expect(sumNetCommission({ cross_sell_items: paid.map(item) })).toBe('12.7500');
});
