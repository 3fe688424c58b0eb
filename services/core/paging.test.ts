import { expect, test } from 'vitest';
import { paginate } from './paging';

const records = (...ids: number[]) => ids.map((id) => ({ id }));

test.each([
  ['nothing has changed', [1, 2, 3, 4, 5], [3, 4]],
  ['a record was added', [9, 1, 2, 3, 4, 5], [3, 4]],
  ['the last record shown was removed', [1, 3, 4, 5], [3, 4]],
  ['all records shown were removed', [3, 4, 5], [3, 4]],
])('the second page continues after the first one: %s', (_, ids, expected) => {
  const { next_cursor } = paginate(records(1, 2, 3, 4, 5), { size: 2 });
  const { results } = paginate(records(...ids), { size: 2, cursor: next_cursor ?? '' });
  expect(results).toEqual(records(...expected));
});
