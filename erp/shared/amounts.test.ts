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
  readNumberInput,
  sanitizeAmountInput,
  subtractAmounts,
  sumOpenScheduleAmounts,
  toScaledUnits,
} from './amounts';

test('amounts stay exact from the field to the service and back', () => {
  expect(['1,234.56789', '12.3.4', '৫০০.২৫', '-5', 'abc', '.'].map(sanitizeAmountInput)).toEqual([
    '1234.5678',
    '12.34',
    '500.25',
    '5',
    '',
    '.',
  ]);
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

test('a field reads an amount as people write it, and leaves what is none as it stands', () => {
  const typed = {
    '25,000': '25000',
    '1,00,000.50': '100000.50',
    '৳ ৫০০/-': '500',
    'Tk. 1,234.56789': '1234.5678',
    '900 BDT': '900',
    // On the way to 1,250 and to 0.5.
    '1,': '1',
    '.': '.',
    '': '',
  };
  expect(Object.keys(typed).map((text) => readNumberInput(text))).toEqual(Object.values(typed));
  const none = ['-5', '−5', '1E+03', '25.000,50', '12,50', '12.3.4', '(500)', '500 x 2', 'Tk'];
  expect(none.map((text) => readNumberInput(text))).toEqual(none);
});

test('sums and percentages have no floating rest', () => {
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

test('a yearly rate is shown with every digit it has', () => {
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
  // Cut, never rounded.
  [['0.12345'], '0.1234'],
  [[], '0.0000'],
])('of the schedule %j is still open', (open, sum) => {
  const lines = open.map((amount) => ({ status: 'open', amount }));
  expect(sumOpenScheduleAmounts([...lines, { status: 'posted', amount: '40' }])).toBe(sum);
});
