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
  ['without a status everything open, drafts too', raw, ['processing', 'waiting_payment', 'hold', 'draft_1']],
  ['not where it is', { ...raw, currentColumnKey: 'processing' }, ['waiting_payment', 'hold', 'draft_1']],
  [
    'a known status keeps to the allowed changes, and out of drafts',
    {
      ...raw,
      fromStatusCode: 'preorder',
      transitions: [change('preorder', 'hold'), change('x', 'preorder')],
    },
    ['hold'],
  ],
  [
    "the column's status stands in for the orders' own",
    { ...raw, fromColumnMapsTo: 'preorder', transitions: [change('preorder', 'waiting_payment')] },
    ['waiting_payment'],
  ],
  [
    'an incomplete order is not held',
    { ...raw, fromStatusCode: 'incomplete' },
    ['processing', 'waiting_payment'],
  ],
  [
    'where holding is off only the raw hold goes',
    { ...both, fromStatusCode: 'preorder', allowHold: false },
    ['processing', 'waiting_payment', 'approved', 'rts', 'hold', 'returned'],
  ],
  [
    'shifting again needs an allowed change',
    { ...approved, fromStatusCode: 'rts', transitions: [change('rts', 'returned')] },
    ['returned'],
  ],
  [
    'after shifting again only ahead or back, whatever the changes say',
    {
      ...approved,
      currentColumnKey: 'shift_again',
      shiftAgainSourceStatus: 'returned',
      transitions: [change('shift_again', 'hold')],
    },
    ['approved', 'rts', 'returned'],
  ],
])('%s', (_name, move, keys) => {
  expect(getMoveTargets(move).map((target) => target.column_key)).toEqual(keys);
});
