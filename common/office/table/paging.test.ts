import { expect, test } from 'vitest';
import { buildPageList } from './buildPageList';
import { describeCursorPage, resizePages, startPaging, toNextPage, toPage } from './cursorPaging';

const SIZES = { offered: [25, 50, 100, 200], usual: 50 };

test.each([
  [1, 0, '1'],
  [7, 3, '1 2 3 4 5 6 7'],
  [8, 0, '1 2 3 4 … 8'],
  [8, 4, '1 … 4 5 6 … 8'],
  [8, 7, '1 … 5 6 7 8'],
  [12, 2, '1 2 3 4 … 12'],
  [12, 3, '1 … 3 4 5 … 12'],
  [12, 8, '1 … 8 9 10 … 12'],
  [12, 9, '1 … 9 10 11 12'],
])('of %i pages, at index %i, it offers %s', (pageCount, current, shown) => {
  const list = buildPageList(pageCount, current).map((entry) => (entry === 'gap' ? '…' : entry + 1));
  expect(list.join(' ')).toBe(shown);
});

test('a list without page numbers is walked by the cursors that were seen', () => {
  const second = toNextPage(startPaging(SIZES), 'b');
  const third = toNextPage(second, 'c');
  const place = ({ page, cursors }: typeof third) => [page, cursors[page]];

  expect(place(third)).toEqual([2, 'c']);
  expect(toNextPage(third, null)).toBe(third);
  expect(place(toPage(third, 0, 9))).toEqual([0, null]);
  // Back on the first page the way to the third is still known, that to the fourth never was.
  expect(place(toPage(toPage(third, 0, 9), 2, 9))).toEqual([2, 'c']);
  expect(toPage(third, 3, 9)).toBe(third);
  expect(toPage(third, 2, 2)).toBe(third);
  expect(toPage(third, -1, 9)).toBe(third);

  expect(resizePages(third, 75)).toBe(third);
  expect(resizePages(third, 100)).toEqual(startPaging(SIZES, 100));
});

test.each([
  [
    { page: 2, rowCount: 50, nextCursor: 'd' },
    { startItem: 101, endItem: 150, total: 151, totalPages: 4 },
  ],
  [
    { page: 2, rowCount: 12, nextCursor: null },
    { startItem: 101, endItem: 112, total: 112, totalPages: 3 },
  ],
  [
    { page: 0, rowCount: 0, nextCursor: null },
    { startItem: 0, endItem: 0, total: 0, totalPages: 1 },
  ],
  [
    { page: 0, rowCount: 50, nextCursor: 'b', fallbackTotal: 420 },
    { startItem: 1, endItem: 50, total: 420, totalPages: 9 },
  ],
])('the numbers under %o', (loaded, numbers) => {
  expect(describeCursorPage({ pageSize: 50, ...loaded })).toEqual(numbers);
});
