import { expect, test } from 'vitest';
import { agingBuckets, latenessColor } from './aging';

test('calculates the width and colour of each aging bucket', () => {
  const shares = (totals?: Record<string, string>) =>
    agingBuckets(totals).map(({ color, share }) => [color, share]);
  expect(shares({ '0-30': '100.0000', '31-60': '0.0000', '61-90': '300.0000' })).toEqual([
    ['brand', 25],
    ['ocean', 0],
    ['orange', 75],
  ]);
  expect(shares({ '0-30': '0.0000', '31-60': 'x' })).toEqual([
    ['brand', 0],
    ['ocean', 0],
  ]);
  expect(shares({})).toEqual([]);
  expect(shares()).toEqual([]);
});

test('the colour shows how late a document is', () => {
  expect([30, 31, 60, 61].map(latenessColor)).toEqual(['blue', 'orange', 'orange', 'red']);
});
