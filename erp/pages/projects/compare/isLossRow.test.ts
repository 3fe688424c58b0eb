import { expect, test } from 'vitest';
import { isLossRow } from './isLossRow';

test.each([
  ['-5.0000', false, false],
  ['5.0000', true, true],
  ['-12.5000', undefined, true],
  [' -0.0100 ', undefined, true],
  ['-0.0000', undefined, false],
  ['-0', undefined, false],
  ['-', undefined, false],
  ['-.5', undefined, false],
  ['-5.', undefined, false],
  ['12.5', undefined, false],
  ['-five', undefined, false],
])('a profit of %o with is_loss %o counts as a loss: %o', (profit, is_loss, expected) => {
  expect(isLossRow(is_loss === undefined ? { profit } : { profit, is_loss })).toBe(expected);
});
