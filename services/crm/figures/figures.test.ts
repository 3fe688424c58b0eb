import { expect, test } from 'vitest';
import { dayFromNow } from '../../core/days';
import { Store } from '../../core/store';
import { placeCustomerOrder } from '../orders/ordering';
import { createProduct, products } from '../stock/products';
import { purchaseOrders, receivedValue } from '../stock/purchases';
import { stockRows } from '../stock/stock';
import { stockBook } from '../stock/stockOrders';
import { amountPaid, bills } from '../stock/supplierBills';
import { adSpend, daysOf, typedDay } from './figures';
import { campaigns, estimatedProfit, PROFIT_GROUPS, profitReport } from './profitReports';

const company = new Store().company(1);

const sumOf = (rows: readonly object[], term: string) =>
  rows.reduce((all, row) => all + Number((row as Record<string, string>)[term]), 0);

test.each(PROFIT_GROUPS)('profit by %s adds up to the same totals', (group_by) => {
  const { totals, rows } = profitReport(company, { group_by });
  for (const [term, total] of Object.entries(totals)) {
    // Each row is rounded separately.
    expect(Math.abs(sumOf(rows, term) - Number(total)), term).toBeLessThan(0.01 * rows.length);
  }
});

test('a new price doesn’t change the profit of past sales', () => {
  const other = new Store().company(1);
  const { totals } = profitReport(other, {});
  for (const product of other.get(products)) product.sell_price = '1400.00';
  expect(profitReport(other, {}).totals).toEqual(totals);
});

test('ad spend counts even without orders, and is assigned to its product', () => {
  const other = new Store().company(1);
  const range = { from: '2031-01-01', to: '2031-01-31' };
  const entry = { id: 1, spend_date: '2031-01-05', platform: 'meta', note: null } as const;
  other
    .get(adSpend)
    .push(
      { ...entry, amount: 2500.5, campaign_code: 'eid-2031', product_id: null },
      { ...entry, amount: 100, campaign_code: '', product_id: 1 },
    );
  expect(campaigns(other, range)).toMatchObject([{ campaign: 'eid-2031', orders: 0, ad_spend: '2500.50' }]);
  const keysBy = (group_by: (typeof PROFIT_GROUPS)[number]) => {
    const { totals, rows } = profitReport(other, { ...range, group_by });
    expect([totals.ad_spend, sumOf(rows, 'ad_spend')]).toEqual(['2600.50', 2600.5]);
    return rows.map(({ key }) => key);
  };
  expect(keysBy('day')).toHaveLength(31);
  expect(keysBy('campaign')).toEqual(['eid-2031', 'none']);
  expect(keysBy('product')).toEqual([other.get(products)[0]?.name_bn, 'none']);
});

test('a new shop has no campaigns, and profit per web order counts only web orders', () => {
  const shop = new Store().company(9);
  const { id } = createProduct(shop, { sku: 'CAKE', name_bn: 'Cake', sell_price: '500' });
  const customer = { name: 'Test', phone: '01899999996', address: 'Road 1' };
  for (const [source, qty] of [
    ['MESSENGER', 3],
    ['WEB', 1],
  ] as const) {
    placeCustomerOrder(shop, customer, [{ product_id: id, qty }], { source });
  }
  // Nothing has been delivered yet, so the whole profit is still expected.
  expect(estimatedProfit(shop, {})).toMatchObject({
    net_profit: '2000.00',
    estimated_profit: '2000.00',
    ecom_order_delivery_rate: 0,
    net_profit_per_web_order: '500.00',
  });
  expect(campaigns(shop, {})).toEqual([]);
});

test('a date range fills in missing dates and rejects invalid ones', () => {
  expect(daysOf({ to: '2026-10-31' })).toEqual({ from: '2026-10-02', to: '2026-10-31' });
  expect(daysOf({})).toEqual({ from: dayFromNow(-29), to: dayFromNow(0) });
  expect(daysOf({ from: '2099-01-01' })).toEqual({ from: '2099-01-01', to: '2099-01-01' });
  expect(() => daysOf({ from: '2026-11-01', to: '2026-10-31' })).toThrow('is after the last');
  expect(typedDay.parse('2024-02-29')).toBe('2024-02-29');
  for (const wrong of ['yesterday', '2026-02-29', '২০২৬-০২-০১', '2026-2-1']) {
    expect(() => typedDay.parse(wrong)).toThrow(`“${wrong}” is not a date`);
  }
});

test('no warehouse and no lot has negative stock', () => {
  expect(stockRows(company).filter(({ on_hand }) => on_hand < 0)).toEqual([]);
  const { moves, lots } = stockBook(company);
  const left = lots.map(({ id }) =>
    moves.reduce((sum, { lot_id, qty }) => sum + (lot_id === id ? qty : 0), 0),
  );
  expect(left.filter((qty) => qty < 0)).toEqual([]);
});

test('supplier bills match the goods received, and are never overpaid', () => {
  const orders = company.get(purchaseOrders);
  for (const { id, po_id, amount } of company.get(bills)) {
    const order = orders.find((one) => one.id === po_id);
    expect(amount).toBe(order && receivedValue(order));
    expect(amountPaid(company, id)).toBeLessThanOrEqual(amount);
  }
});
