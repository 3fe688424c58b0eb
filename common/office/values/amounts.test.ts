import { expect, test } from 'vitest';
import {
  amountDue,
  formatAmountTrimmed,
  formatFixed2,
  formatQuantity,
  formatTaka,
  isPlainDecimal,
  isValidPaymentAmount,
} from './amounts';

test.each([
  ['12', '12', '12.00', '৳ 12.00'],
  [12.5, '12.5', '12.50', '৳ 12.50'],
  ['100.10', '100.1', '100.10', '৳ 100.10'],
  ['1234567.5000', '1234567.5', '1234567.50', '৳ 1,234,567.50'],
  ['abc', '0', '0.00', '৳ 0.00'],
  [null, '0', '0.00', '৳ 0.00'],
])('%s is written as %s, %s and %s', (amount, trimmed, fixed, taka) => {
  expect([formatAmountTrimmed(amount), formatFixed2(amount), formatTaka(amount)]).toEqual([
    trimmed,
    fixed,
    taka,
  ]);
});

test('quantities have no trailing zeros, and the amount due is never negative', () => {
  expect([formatQuantity('2.000'), formatQuantity('1.50'), formatQuantity(undefined)]).toEqual([
    '2',
    '1.5',
    '0',
  ]);
  expect([amountDue('500', '120.50'), amountDue('500', '800'), amountDue('x')]).toEqual([379.5, 0, 0]);
});

test('accepts only plain numbers with few decimals as typed amounts', () => {
  const typed = ['0', '12', ' 12.3456 ', '0.0001', '12.', '.5', '1.23456', '-1', '1,000', ''];
  expect(typed.filter((text) => isPlainDecimal(text))).toEqual(['0', '12', ' 12.3456 ', '0.0001']);
  expect(typed.filter((text) => isPlainDecimal(text, 2))).toEqual(['0', '12']);
  expect(typed.filter(isValidPaymentAmount)).toEqual(['12', ' 12.3456 ', '0.0001']);
});
