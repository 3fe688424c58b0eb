import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { balanceOf, closeWithdrawal, requestWithdrawal } from '../staff/wallets';
import { purchaseOrders, receivedValue } from '../stock/purchases';
import { stockRows } from '../stock/stock';
import { stockBook } from '../stock/stockOrders';
import { bills, paidOf } from '../stock/supplierBills';
import { GROUPS, profitReport } from './profitReports';

const company = new Store().company(1);

test.each(GROUPS)('profit by %s adds up to the same totals', (group_by) => {
  const { totals, rows } = profitReport(company, { group_by });
  for (const [term, total] of Object.entries(totals)) {
    const sum = rows.reduce((all, row) => all + Number((row as Record<string, string>)[term]), 0);
    // Every row is rounded by itself.
    expect(Math.abs(sum - Number(total)), term).toBeLessThan(0.01 * rows.length);
  }
});

test('no warehouse and no lot holds less than nothing', () => {
  expect(stockRows(company).filter(({ on_hand }) => on_hand < 0)).toEqual([]);
  const { moves, lots } = stockBook(company);
  const left = lots.map(({ id }) =>
    moves.reduce((sum, { lot_id, qty }) => sum + (lot_id === id ? qty : 0), 0),
  );
  expect(left.filter((qty) => qty < 0)).toEqual([]);
});

test('bills ask for what arrived and are never paid twice', () => {
  const orders = company.get(purchaseOrders);
  for (const { id, po_id, amount } of company.get(bills)) {
    const order = orders.find((one) => one.id === po_id);
    expect(amount).toBe(order && receivedValue(order));
    expect(paidOf(company, id)).toBeLessThanOrEqual(amount);
  }
});

test('what is asked for is held back, and comes back when it is refused', () => {
  const before = balanceOf(company, 1);
  const request = requestWithdrawal(company, 1, { amount: 600, method: null, note: '' });
  expect(balanceOf(company, 1)).toBe(before - 600);
  expect(() => requestWithdrawal(company, 1, { amount: 600, method: null, note: '' })).toThrow('still open');
  closeWithdrawal(company, request.id, 'rejected');
  expect(balanceOf(company, 1)).toBe(before);
  expect(() => closeWithdrawal(company, request.id, 'paid')).toThrow('from rejected');
  expect(() => requestWithdrawal(company, 1, { amount: before + 1, method: null, note: '' })).toThrow(
    'so much',
  );
});
