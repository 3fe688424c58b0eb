import { expect, test } from 'vitest';
import type { BulkRequest } from '../../../../api/orders/bulkOrders';
import type { BulkActionResult } from '../../../../api/orders/orderHub';
import type { WorkflowCode } from '../../../../api/orders/orders';
import { i18n } from '../../../../frame/i18n';
import { allowedBulkActions, statusControlShape } from './bulkActionRules';
import { describeBulkOutcome } from './bulkOutcome';
import { moveParams } from './moveParams';

const TRANSITIONS = [
  { from_code: 'preorder', to_code: 'confirmed', requires_permission: '' },
  { from_code: 'preorder', to_code: 'hold', requires_permission: '' },
  { from_code: 'fraud_hold', to_code: 'confirmed', requires_permission: 'feature.fraud_review' },
] as const;
const ALL_RIGHTS = () => true;
const NO_HOLD = (code: string) => code !== 'action.order.hold';

test.each([
  ['raw', ['preorder'], undefined, ALL_RIGHTS, 'update_status confirm cancel hold'],
  ['raw', ['preorder', 'fraud_hold'], undefined, ALL_RIGHTS, 'update_status confirm cancel'],
  ['raw', ['preorder', 'fraud_hold'], undefined, () => false, 'update_status cancel'],
  ['raw', ['preorder'], undefined, NO_HOLD, 'update_status confirm cancel'],
  // None of the selected orders is on the page.
  ['raw', [], undefined, ALL_RIGHTS, 'update_status cancel'],
  ['approved', ['preorder'], undefined, ALL_RIGHTS, 'update_status cancel hold book'],
  [
    'approved',
    ['preorder'],
    { approved: { book: false }, raw: { hold: false } },
    ALL_RIGHTS,
    'update_status cancel hold',
  ],
] as const)('bulk actions for %s %j with %j (%#)', (workflow, statuses, config, hasPermission, expected) => {
  const selection = { workflow: workflow as WorkflowCode, statuses, config, hasPermission };
  expect(allowedBulkActions({ ...selection, transitions: TRANSITIONS }).join(' ')).toBe(expected);
});

test.each([
  [undefined, 'targets'],
  [{}, 'buttons'],
  [{ dropdown_enabled: true }, 'targets'],
  [{ dropdown_enabled: true, intermediate_menu_enabled: true }, 'actions'],
  [{ dropdown_enabled: false, intermediate_menu_enabled: true }, 'buttons'],
])('the status control with the settings %j is: %s', (config, shape) => {
  expect(statusControlShape(config)).toBe(shape);
});

const ok = { order_id: 1, ok: true };
const refused = { order_id: 2, ok: false, error: 'no stock' };

test.each([
  ['move', [ok], 'teal', '1 succeeded · 0 failed'],
  ['move', [ok, refused, refused], 'yellow', '1 succeeded · 2 failed — #2: no stock (+1 more)'],
  ['move', [refused], 'red', 'Could not move: #2: no stock'],
  ['cancel', [refused], 'red', 'Could not cancel: #2: no stock'],
  // These actions never count as failed for all orders.
  ['assign', [refused], 'yellow', '0 succeeded · 1 failed'],
  ['recycle', [refused], 'yellow', 'Recycled 0 order(s), 1 failed'],
  ['override_status', [ok, ok], 'teal', '2 orders overridden'],
  ['book', [{ ...ok, job_status: 'queued' }], 'teal', '1 succeeded · 0 failed — 1 still queued'],
] as [BulkRequest['action'], BulkActionResult['results'], string, string][])(
  'after the action %s with %j the message is %s: %s',
  (request, results, color, message) => {
    const succeeded = results.filter((result) => result.ok).length;
    const result = { succeeded, failed: results.length - succeeded, results };
    const outcome = describeBulkOutcome(request, result, i18n.t);
    expect(outcome).toMatchObject({ color, message, allFailed: color === 'red' });
  },
);

test('sends the follow-up date only with a move to Hold', () => {
  const holdDate = '2031-01-15';
  expect(moveParams('raw', { column: 'hold', holdDate })).toMatchObject({
    hold_until: `${holdDate}T00:00:00`,
  });
  expect(moveParams('raw', { column: 'hold', holdDate: '' })).not.toHaveProperty('hold_until');
  expect(moveParams('raw', { column: 'incomplete', subbucket: 'IC_hold', holdDate })).toEqual({
    to_workflow_code: 'raw',
    to_column_key: 'incomplete',
    incomplete_subbucket: 'IC_hold',
  });
});
