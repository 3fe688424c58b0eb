import { expect, test } from 'vitest';
import { isBooked, rememberBooking } from './stockBookings';

const at = (minutes: number) => new Date(Date.now() + minutes * 60_000);
const move = (minutes: number, qty: string, fields = {}) => ({
  occurred_at: at(minutes).toISOString(),
  product_sku: 'HNY',
  variant_sku: 'HNY-1KG',
  qty,
  note: null,
  ...fields,
});
const booking = { move_type: 'transfer_out', sku: 'hny-1kg', qty: '4' };

test.each([
  ['stands in the book', [move(0, '4.0000')], true],
  ['was of another size', [move(0, '4', { variant_sku: 'HNY-5KG' })], false],
  ['was another amount', [move(0, '5')], false],
  ['is from yesterday', [move(-1440, '4')], false],
])('a transfer that %s', (_, moves, found) => {
  expect(isBooked(booking, moves, new Date())).toBe(found);
});

test('goods of several lots are one booking, and one that was answered is no sign of the next', () => {
  const moment = at(0).toISOString();
  const lots = [move(0, '3.5', { occurred_at: moment }), move(0, '0.5', { occurred_at: moment })];
  expect(isBooked(booking, lots, new Date())).toBe(true);
  rememberBooking(booking);
  expect(isBooked(booking, lots, new Date())).toBe(false);
  expect(isBooked(booking, [...lots, move(1, '4')], new Date())).toBe(true);
});
