import { expect, test } from 'vitest';
import type { StockRow } from '../../../api/stock/inventory';
import { filterStockLevels } from './stockLevels';

const row = (sku: string, on_hand: string, reserved = '0', reorder_point: string | null = null) =>
  ({ product_sku: sku, product_name_bn: 'মধু', on_hand, reserved, reorder_point }) as StockRow;
const ROWS = [
  row('OWED', '-2.0000'),
  row('HALF', '0.5'),
  row('POINT', '5', '2', '3.000'),
  row('PLENTY', '9', '0', '3'),
  row('DUST', '0.3', '0.1', '0.2'),
];

test.each([
  ['all', '', 'OWED HALF POINT PLENTY DUST'],
  ['in', '', 'HALF POINT PLENTY DUST'],
  ['out', '', 'OWED'],
  ['low', '', 'POINT DUST'],
  // Matches the end of the code and the beginning of the name.
  ['all', ' F ম', 'HALF'],
  ['out', 'half', ''],
] as const)('the filter "%s" with the search "%s" shows: %s', (filter, q, codes) => {
  expect(
    filterStockLevels(ROWS, q, filter)
      .map(({ product_sku }) => product_sku)
      .join(' '),
  ).toBe(codes);
});
