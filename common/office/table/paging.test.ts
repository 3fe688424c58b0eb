import { expect, test } from 'vitest';
import { buildPageList } from './buildPageList';
import { addNextCursor, countPages } from './cursorPaging';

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
])('with %i pages, at index %i, shows the page numbers %s', (pageCount, current, shown) => {
  const list = buildPageList(pageCount, current).map((entry) => (entry === 'gap' ? '…' : entry + 1));
  expect(list.join(' ')).toBe(shown);
});

test('remembers the cursor of each visited page of a list without page numbers', () => {
  const third = addNextCursor(addNextCursor([null], 0, 'b'), 1, 'c');
  expect(third).toEqual([null, 'b', 'c']);
  expect(addNextCursor(third, 2, null)).toBe(third);
  // Back on the first page the third page's cursor is still known, unless the list has changed meanwhile.
  expect(addNextCursor(third, 0, 'b')).toBe(third);
  expect(addNextCursor(third, 0, 'b2')).toEqual([null, 'b2']);
});

test.each([
  [
    { page: 2, rowCount: 50, nextCursor: 'd' },
    { total: 151, pageCount: 4 },
  ],
  [
    { page: 2, rowCount: 12, nextCursor: null },
    { total: 112, pageCount: 3 },
  ],
  [
    { page: 0, rowCount: 0, nextCursor: null },
    { total: 0, pageCount: 1 },
  ],
  [
    { page: 0, rowCount: 50, nextCursor: 'b', counted: 420 },
    { total: 420, pageCount: 9 },
  ],
  // A page may contain more rows than requested.
  [
    { page: 0, rowCount: 120, nextCursor: null },
    { total: 120, pageCount: 1 },
  ],
])('counts rows and pages for %o', (loaded, numbers) => {
  expect(countPages({ pageSize: 50, counted: 0, ...loaded })).toEqual(numbers);
});
