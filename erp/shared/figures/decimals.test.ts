import { expect, test } from 'vitest';
import { formatPrintedAmount, maxDecimals } from './decimals';

test('finds the most decimals in a column, without trailing zeros', () => {
  const longest = (...amounts: string[]) => maxDecimals(amounts, (amount) => amount);
  expect([longest('5.0000', '12'), longest('1.5000', '2.2500', '100.0000'), longest()]).toEqual([0, 2, 0]);
});

test('formats amounts for printing', () => {
  expect(
    ['1042600.5000', '-900.0000', '0.0000', '100000', '12345678.9'].map((amount) =>
      formatPrintedAmount(amount),
    ),
  ).toEqual(['10,42,600.50', '−900.00', '0.00', '1,00,000.00', '1,23,45,678.90']);
  expect(formatPrintedAmount('728141.9790', 3)).toBe('7,28,141.979');
});
