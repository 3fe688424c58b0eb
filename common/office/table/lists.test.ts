import { expect, test } from 'vitest';
import { moveItem } from './moveItem';
import { headBox, toggleRows } from './rowSelection';

test.each([
  [0, 2, 'b c a d'],
  [3, 1, 'a d b c'],
  [1, 1, 'a b c d'],
])('an item dropped from %i on %i', (from, to, result) => {
  expect(moveItem(['a', 'b', 'c', 'd'], from, to).join(' ')).toBe(result);
});

test.each([
  ['no rows', [7], [], 'none', [7]],
  ['rows of another page selected', [7], [1, 2], 'none', [1, 2, 7]],
  ['some selected', [1, 7], [1, 2], 'some', [1, 2, 7]],
  ['all selected', [1, 2, 7], [1, 2], 'all', [7]],
])('the box in the head with %s', (_, selected, rowIds, box, afterClick) => {
  expect(headBox(new Set(selected), rowIds)).toBe(box);
  expect([...toggleRows(new Set(selected), rowIds)].sort()).toEqual(afterClick);
});
