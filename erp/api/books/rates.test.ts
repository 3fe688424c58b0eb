import { expect, test } from 'vitest';
import { ratePercentToFraction, taxRateFromPercent, taxRatePercentText } from './rates';

test.each([
  ['0.15', '15'],
  ['0.075', '7.5'],
  ['0.07', '7'],
  ['1', '100'],
  ['0', '0'],
  ['free', 'free'],
])('the rate %s is shown as %s percent', (rate, percent) => {
  expect(taxRatePercentText(rate)).toBe(percent);
});

test.each([
  ['15', '0.15'],
  ['7.5', '0.075'],
  ['100', '1'],
  ['', '0'],
  ['x', '0'],
])('%s percent is sent as %s', (percent, rate) => {
  expect(taxRateFromPercent(percent)).toBe(rate);
});

test.each([
  ['12.5', '0.12500000'],
  [' 7 ', '0.07000000'],
  ['150', '1.50000000'],
  ['0.00000001', '0.00000000'],
  ['', '0.00000000'],
  ['1.123456789', null],
  ['-5', null],
  ['ten', null],
])('a loan rate of %s percent is sent as %s', (percent, fraction) => {
  expect(ratePercentToFraction(percent)).toBe(fraction);
});
