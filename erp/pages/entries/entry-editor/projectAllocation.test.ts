import { expect, test } from 'vitest';
import { buildProjectAllocationPayload } from './projectAllocation';

test('sends selected projects without a weight, but no deselected ones', () => {
  const weights = { 1: '40', 2: '', 3: '60', 4: '10' };
  const built = buildProjectAllocationPayload(9, {
    mode: 'ratio',
    allocRuleId: 5,
    projectIds: [3, 2, 1],
    weights,
  });
  expect(built).toEqual({
    ok: true,
    payload: {
      source_entry_id: 9,
      method: 'ratio',
      project_ids: [3, 2, 1],
      ratios: { 1: '40.0000', 3: '60.0000' },
    },
  });
});
