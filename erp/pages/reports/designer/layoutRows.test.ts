import { expect, test } from 'vitest';
import { type LayoutRow, type RowType, rowsToSend, withoutRow, withRow } from './layoutRows';

test('numbers the rows without gaps after one is removed', () => {
  const types: RowType[] = ['header', 'account', 'total'];
  const rows = types.reduce<LayoutRow[]>(withRow, []);
  const left = withoutRow(rows, rows[1]?.id ?? 0);
  const row = { ref_id: null, caption: '' };
  expect(rowsToSend(left)).toEqual([
    { ...row, seq: 1, row_type: 'header' },
    { ...row, seq: 2, row_type: 'total' },
  ]);
  const again = withRow(left, 'category');
  expect(again[2]?.seq).toBe(3);
  expect(new Set(again.map(({ id }) => id)).size).toBe(3);
});
