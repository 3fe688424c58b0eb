import { expect, test } from 'vitest';
import { columnMapOf, mappingOf } from './columnMapping';

test('converts the column mapping of the response to the one that is sent', () => {
  const headers = ['তারিখ', 'Branch', 'পরিমাণ'];
  const mapping = mappingOf({ headers, column_map: { date: 0, amount: 2 } });
  expect(mapping).toEqual(['date', '', 'amount']);
  expect(columnMapOf(headers, mapping)).toEqual({ তারিখ: 'date', পরিমাণ: 'amount' });
  expect(columnMapOf(headers, ['', '', ''])).toEqual({});
});
