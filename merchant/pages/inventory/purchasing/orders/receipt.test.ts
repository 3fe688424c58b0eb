import { expect, test } from 'vitest';
import { ExplainedError } from '../../../../../common/failures/failureText';
import type { PurchaseOrderLine } from '../../../../api/stock/purchasing';
import {
  canReceive,
  EMPTY_RECEIPT_LINE,
  inputTypedSince,
  toReceiptLines,
  withOrderLineNumber,
} from './receipt';

const line = (id: number, lot_tracked = false): PurchaseOrderLine => ({
  id,
  product_id: id,
  product_sku: `P${id}`,
  variant_sku: null,
  qty_ordered: '10.0000',
  qty_received: '0.0000',
  qty_remaining: '10.0000',
  unit_cost: '10.0000',
  lot_tracked,
});
const lines = [line(1), line(2, true)];
const typed = (fields: Partial<typeof EMPTY_RECEIPT_LINE>) => ({ ...EMPTY_RECEIPT_LINE, ...fields });

test.each([
  ['no quantities', {}, false],
  ['zero', { 1: typed({ qty: '0.0' }) }, false],
  ['a quantity', { 1: typed({ qty: '2' }) }, true],
  ['a quantity with a comma', { 1: typed({ qty: '1,5' }) }, false],
  ['a cost with a comma', { 1: typed({ qty: '1', cost: '1,000' }) }, false],
  ['a lot without a lot number', { 1: typed({ qty: '2' }), 2: typed({ qty: '2', lotNo: ' ' }) }, false],
  ['a lot without a quantity', { 1: typed({ qty: '2' }), 2: typed({ lotNo: '' }) }, true],
])('goods can be received with %s: %s', (_, arrivals, can) => {
  expect(canReceive(lines, arrivals)).toBe(can);
});

test('sends only the values that differ from the order', () => {
  const arrivals = {
    2: typed({ qty: ' 3 ', cost: '11', lotNo: ' L1 ', expiry: '2027-01-31' }),
    1: typed({ qty: '1.5', cost: '10', lotNo: 'L1' }),
  };
  expect(toReceiptLines(lines, arrivals)).toEqual([
    { po_line_id: 1, qty: '1.5' },
    { po_line_id: 2, qty: '3', unit_cost: '11', lot_no: 'L1', expiry_date: '2027-01-31' },
  ]);
});

test('values typed while a receipt is being saved are kept for the next receipt', () => {
  const booked = { 1: typed({ qty: '5', cost: '11', lotNo: 'L1' }), 2: typed({ qty: '3' }) };
  const now = { ...booked, 1: typed({ qty: '2', cost: '11', lotNo: 'L1' }), 3: typed({ qty: '4' }) };
  expect(toReceiptLines([line(1), line(2), line(3)], inputTypedSince(now, booked))).toEqual([
    { po_line_id: 1, qty: '2' },
    { po_line_id: 3, qty: '4' },
  ]);
});

test('an error shows the line number of the order, not of the request', () => {
  const delivery = { lines: [{ po_line_id: 2, qty: '3' }] };
  const translateError = (words: string) => withOrderLineNumber(new ExplainedError(words), delivery, lines);
  expect(translateError('line 1: a lot number is required')).toMatchObject({
    message: 'line 2: a lot number is required',
  });
  expect(translateError('warehouse not found')).toMatchObject({ message: 'warehouse not found' });
});
