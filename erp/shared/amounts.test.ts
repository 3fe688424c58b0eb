import { expect, test } from 'vitest';
import {
  addAmounts,
  formatDecimal,
  formatPercent,
  formatRateAsPercent,
  fromScaledUnits,
  isValidAmount,
  normalizeAmount,
  normalizeQty,
  subtractAmounts,
  sumOpenScheduleAmounts,
  toScaledUnits,
} from './amounts';

test('amounts stay exact from the field to the service and back', () => {
  expect(['', '.', '.5', '12.34567', '5.', '0012.3'].map(isValidAmount)).toEqual([
    false,
    false,
    false,
    false,
    true,
    true,
  ]);
  expect(['12', '5.', '0012.3'].map(normalizeAmount)).toEqual(['12.0000', '5.0000', '0012.3000']);
  expect(normalizeQty('2')).toBe('2.000');
  expect(() => normalizeQty('3.1415')).toThrow();
  expect(['12.5000', '12.0000', '0.0000', '-3.1000', 7, null, ''].map(formatDecimal)).toEqual([
    '12.5',
    '12',
    '0',
    '-3.1',
    '7',
    '—',
    '—',
  ]);
});

test('sums and percentages have no floating-point errors', () => {
  expect(['12.34567', '-0.5', '.5', ''].map(toScaledUnits)).toEqual([123456n, -5000n, 5000n, 0n]);
  expect([5n, -5000n, 0n].map(fromScaledUnits)).toEqual(['0.0005', '-0.5000', '0.0000']);
  expect(addAmounts('0.1', '0.2')).toBe('0.3000');
  expect(subtractAmounts('1', '1.0001')).toBe('-0.0001');
  expect(['0.125', '1', '0.07', 0.07, '0.07000000', null].map(formatPercent)).toEqual([
    '12.5%',
    '100%',
    '7%',
    '7%',
    '7%',
    '—',
  ]);
});

test('shows an annual rate with up to six decimals', () => {
  const rates = {
    '0.12000000': '12%',
    '0.125': '12.5%',
    '0.07': '7%',
    '0.01234567': '1.234567%',
    '0.123456789': '12.345678%',
    '-0.05': '-5%',
    '1': '100%',
    '0': '0%',
    'n/a': 'n/a',
    '.5': '.5',
    '': '—',
  };
  expect(Object.keys(rates).map(formatRateAsPercent)).toEqual(Object.values(rates));
});

test.each([
  [['100.5', '-0.25'], '100.2500'],
  // Truncated, not rounded.
  [['0.12345'], '0.1234'],
  [[], '0.0000'],
])('adds up the open amounts %j of a schedule', (open, sum) => {
  const lines = open.map((amount) => ({ status: 'open', amount }));
  expect(sumOpenScheduleAmounts([...lines, { status: 'posted', amount: '40' }])).toBe(sum);
});
