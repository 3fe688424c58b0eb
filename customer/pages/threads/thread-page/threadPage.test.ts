import { expect, test } from 'vitest';
import { formatMessageTime } from './messageTime';
import { orderItems } from './orderLines';

test.each([
  ['2026-12-21T18:05:00Z', '00:05'],
  ['2026-12-21T17:55:00Z', '21/12/2026, 23:55:00'],
  ['2025-12-22T05:00:00Z', '22/12/2025, 11:00:00'],
])('on the 22nd in Dhaka a message of %s shows %s', (time, text) => {
  expect(formatMessageTime(time, new Date('2026-12-22T03:00:00Z'))).toBe(text);
});

test('an order includes only lines with a product, each with a quantity of at least 1', () => {
  const lines = [
    { product: '7', quantity: 2 },
    { product: null, quantity: 5 },
    { product: '7', quantity: '' },
    { product: '9', quantity: '0' },
    { product: '9', quantity: 2.5 },
  ];
  expect(orderItems(lines).map(({ product_id, qty }) => [product_id, qty])).toEqual([
    [7, '2'],
    [7, '1'],
    [9, '1'],
    [9, '2.5'],
  ]);
});
