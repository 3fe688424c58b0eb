import { expect, test } from 'vitest';
import { moveItem } from './moveItem';
import { headerCheckboxState } from './rowSelection';

test.each([
  [0, 2, 'b c a d'],
  [3, 1, 'a d b c'],
  [1, 1, 'a b c d'],
])('moves an item from index %i to %i', (from, to, result) => {
  expect(moveItem(['a', 'b', 'c', 'd'], from, to).join(' ')).toBe(result);
});

test.each([
  ['no rows', [7], [], 'none'],
  ['rows of another page selected', [7], [1, 2], 'none'],
  ['some selected', [1, 7], [1, 2], 'some'],
  ['all selected', [1, 2, 7], [1, 2], 'all'],
])('the "select all" checkbox with %s', (_, selected, rowIds, box) => {
  expect(headerCheckboxState(new Set(selected), rowIds)).toBe(box);
});
