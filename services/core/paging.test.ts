import { expect, test } from 'vitest';
import { page } from './paging';

const records = (...ids: number[]) => ids.map((id) => ({ id }));

test.each([
  ['nothing has changed', [1, 2, 3, 4, 5], [3, 4]],
  ['a new one has come', [9, 1, 2, 3, 4, 5], [3, 4]],
  ['the last one shown has left', [1, 3, 4, 5], [3, 4]],
  ['all that were shown have left', [3, 4, 5], [3, 4]],
])('the second page goes on where the first one ended: %s', (_, ids, expected) => {
  const { next_cursor } = page(records(1, 2, 3, 4, 5), { size: 2 });
  const { results } = page(records(...ids), { size: 2, cursor: next_cursor ?? '' });
  expect(results).toEqual(records(...expected));
});
