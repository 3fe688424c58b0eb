import { expect, test } from 'vitest';
import { orderTotals } from './orderTotals';

test.each([
  ['a discount above the subtotal', { subtotal: '1000', discount: 1200, delivery: 60, paid: 0 }, 0, false],
  ['paid in full', { subtotal: '440.00', discount: '', delivery: '60', paid: '500.0000' }, 0, true],
  ['paid in fractions', { subtotal: '0.3', discount: '0.1', delivery: '', paid: '0.2' }, 0, true],
  ['paid in part', { subtotal: '500', discount: 'no number', delivery: null, paid: '120.5' }, 379.5, false],
])('calculates the amount due: %s', (_name, order, due, isSettled) => {
  expect(orderTotals(order)).toMatchObject({ due, isSettled });
});
