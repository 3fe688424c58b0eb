import { expect, test } from 'vitest';
import { isPositiveRate } from './isPositiveRate';

test.each([
  ['110.50', true],
  [' 7 ', true],
  ['0.0001', true],
  ['', false],
  ['0', false],
  ['0.0', false],
  ['1e3', false],
  ['-5', false],
  ['5.', false],
  ['1,5', false],
])('%o is a valid exchange rate: %o', (text, expected) => {
  expect(isPositiveRate(text)).toBe(expected);
});
