import { expect, test } from 'vitest';
import { buildQueueFilterParams, DEFAULT_QUEUE_FILTERS, type QueueFilters } from './queueFilters';

test.each<[string, Partial<QueueFilters>, object]>([
  ['no filters', {}, {}],
  ['only a scope for duplicates', { duplicates_scope: 'workflow' }, {}],
  ['duplicates', { show_duplicates: true }, { show_duplicates: true, duplicates_scope: 'column' }],
  [
    'all other filters',
    {
      source: 'manual',
      placed_at_gte: '2026-01-01',
      status_updated_at_lte: '2026-02-01',
      ordering: 'placed_at',
    },
    {
      source: 'manual',
      placed_at_gte: '2026-01-01',
      status_updated_at_lte: '2026-02-01',
      ordering: 'placed_at',
    },
  ],
])('builds the list request with %s', (_, filters, params) => {
  expect(buildQueueFilterParams({ ...DEFAULT_QUEUE_FILTERS, ...filters })).toEqual(params);
});

test('leaves out the "unassigned" filter if the page handles it', () => {
  const filters = { ...DEFAULT_QUEUE_FILTERS, unassigned: true };
  expect(buildQueueFilterParams(filters)).toEqual({ unassigned: true });
  expect(buildQueueFilterParams(filters, { includeUnassigned: false })).toEqual({});
});
