import { describe, expect, it } from 'vitest';
import {
  comparePrices,
  discount,
  formatCalcNumber,
  keypadResult,
  marginFromPrices,
  priceForMargin,
  vat,
} from './calculations';
import { evaluateExpression } from './evaluateExpression';

describe('the keypad', () => {
  it.each([
    ['5. + .5', '5.5'],
    ['007', '7'],
    ['2+3*4-6/2', '11'],
    ['(2+3)*4', '20'],
    ['10-4-3', '3'],
    ['200+10%', '200.1'],
    ['200*10%', '20'],
    ['-5%', '-0.05'],
    ['(20+30)%', '0.5'],
    ['--5', '5'],
    ['2*-3', '-6'],
    ['0/5', '0'],
    ['0*-1', '0'],
    ['10/3', '3.33'],
    ['2/3', '0.67'],
    ['1000*1000', '1000000'],
  ])('%s = %s', (expression, result) => {
    expect(keypadResult(evaluateExpression(expression))).toBe(result);
  });

  it.each([
    ['', 'unexpected end'],
    ['7+', 'unexpected end'],
    ['1.2.3', 'bad number'],
    ['.', 'bad number'],
    ['5/0', 'div by zero'],
    ['*5', 'unexpected token'],
    ['5%5', 'trailing input'],
    ['50%%', 'trailing input'],
    ['(1+2', 'missing )'],
    ['2x', 'unexpected char x'],
    [`1${'0'.repeat(200)}*1${'0'.repeat(200)}`, 'not finite'],
  ])('rejects the expression %s', (expression, reason) => {
    expect(() => evaluateExpression(expression)).toThrow(reason);
  });
});

it('groups thousands and keeps two decimals at most', () => {
  expect([1234.5, 0.1 + 0.2, -4, -0.001, Number.NaN].map(formatCalcNumber)).toEqual([
    '1,234.5',
    '0.3',
    '-4',
    '0',
    '—',
  ]);
});

it.each([
  [discount(1200, 15), { finalPrice: 1020, saving: 180 }],
  [marginFromPrices(80, 100), { profit: 20, margin: 20, markup: 25 }],
  [marginFromPrices(80, 0), { profit: -80, margin: 0, markup: -100 }],
  [priceForMargin(80, 20), { sell: 100, profit: 20 }],
  [priceForMargin(80, 100), { sell: 0, profit: -80 }],
  [vat(115, 15), { withVat: 132.25, amount: 17.25, base: 100, inside: 15 }],
  [vat(115, 0), { withVat: 115, amount: 0, base: 115, inside: 0 }],
  // Invalid input must not give a result that looks valid.
  [priceForMargin(80, Number.NaN), { sell: Number.NaN, profit: Number.NaN }],
  [vat(115, Number.NaN), { withVat: Number.NaN, amount: Number.NaN, base: Number.NaN, inside: Number.NaN }],
  [comparePrices(90, 100), { difference: -10, percent: 10, higher: false }],
  [comparePrices(90, 90), { difference: 0, percent: 0, higher: true }],
  [comparePrices(90, 0), { difference: 90, percent: 0, higher: true }],
])('calculates discounts, margins, VAT and price differences, case %#', (result, expected) => {
  const rounded = Object.entries(result).map(([name, value]) => [
    name,
    typeof value === 'number' ? Number(value.toFixed(6)) : value,
  ]);
  expect(Object.fromEntries(rounded)).toEqual(expected);
});
