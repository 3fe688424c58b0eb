import { expect, test } from 'vitest';
import { varianceOf } from './variance';

test.each([
  ['10.000', '12.5000', '8', '-2.000', '-25.0000'],
  ['10.000', '12.5000', '', '-10.000', '-125.0000'],
  ['0.200', '0.3333', '0.3', '0.100', '0.0333'],
  ['7.000', '12.5000', undefined, '0.000', '0.0000'],
  // Invalid, which the field shows itself.
  ['7.000', '12.5000', '1,5', '0.000', '0.0000'],
])('variance of %s at a unit cost of %s, counted as %s', (qty_on_hand, avg_unit_cost, typed, qty, value) => {
  expect(varianceOf({ qty_on_hand, avg_unit_cost }, typed)).toEqual({ qty, value });
});
