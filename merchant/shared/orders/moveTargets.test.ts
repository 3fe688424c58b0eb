import { expect, test } from 'vitest';
import type { WorkflowColumn } from '../../api/orders/orderWorkflows';
import { getMoveTargets, type Move } from './moveTargets';

const column = (
  workflow_code: 'raw' | 'approved',
  column_key: string,
  maps_to_status_code: string | null,
  more: Partial<WorkflowColumn> = {},
): WorkflowColumn => ({
  workflow_code,
  column_key,
  maps_to_status_code,
  label_bn: '',
  count: 0,
  is_virtual: false,
  allow_manual_move: true,
  ...more,
});

const RAW = [
  column('raw', 'all', null, { is_virtual: true }),
  column('raw', 'processing', 'preorder'),
  column('raw', 'incomplete', 'incomplete'),
  column('raw', 'waiting_payment', 'waiting_payment'),
  column('raw', 'hold_followup', 'hold'),
  column('raw', 'hold', 'hold'),
  column('raw', 'locked', 'cancelled', { allow_manual_move: false }),
  column('raw', 'draft_1', null),
];
const APPROVED = [
  column('approved', 'approved', 'confirmed'),
  column('approved', 'rts', 'rts'),
  column('approved', 'hold', 'hold'),
  column('approved', 'returned', 'returned'),
  column('approved', 'shift_again', 'shift_again'),
];
const change = (from_code: string, to_code: string) =>
  ({ from_code, to_code, requires_permission: '' }) as const;

const raw = { columns: RAW, workflow: 'raw', transitions: [] } as const;
const approved = { columns: APPROVED, workflow: 'approved', transitions: [] } as const;
const both = { ...raw, columns: [...RAW, ...APPROVED] } as const;

test.each<[string, Move, string[]]>([
  ['all open ones and drafts without a status', raw, ['processing', 'waiting_payment', 'hold', 'draft_1']],
  ['not the current one', { ...raw, currentColumnKey: 'processing' }, ['waiting_payment', 'hold', 'draft_1']],
  [
    'only allowed changes and no drafts with a known status',
    {
      ...raw,
      fromStatusCode: 'preorder',
      transitions: [change('preorder', 'hold'), change('x', 'preorder')],
    },
    ['hold'],
  ],
  [
    "allowed changes from the column's status if the orders' own is unknown",
    { ...raw, fromColumnMapsTo: 'preorder', transitions: [change('preorder', 'waiting_payment')] },
    ['waiting_payment'],
  ],
  [
    'no "hold" for an incomplete order',
    { ...raw, fromStatusCode: 'incomplete' },
    ['processing', 'waiting_payment'],
  ],
  [
    'no "hold" in the raw workflow if it is disabled',
    { ...both, fromStatusCode: 'preorder', allowHold: false },
    ['processing', 'waiting_payment', 'approved', 'rts', 'hold', 'returned'],
  ],
  [
    '"shift again" only if that change is allowed',
    { ...approved, fromStatusCode: 'rts', transitions: [change('rts', 'returned')] },
    ['returned'],
  ],
  [
    'after "shift again" only the next steps or back, whatever is allowed',
    {
      ...approved,
      currentColumnKey: 'shift_again',
      shiftAgainSourceStatus: 'returned',
      transitions: [change('shift_again', 'hold')],
    },
    ['approved', 'rts', 'returned'],
  ],
])('offers these target columns: %s', (_name, move, keys) => {
  expect(getMoveTargets(move).map((target) => target.column_key)).toEqual(keys);
});
