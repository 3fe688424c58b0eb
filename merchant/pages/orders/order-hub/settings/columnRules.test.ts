import { expect, test } from 'vitest';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';
import { editableParts, isStatusLocked, moveWorkflowColumn } from './columnRules';

const column = (fields: Partial<WorkflowColumn> = {}): WorkflowColumn => ({
  column_key: 'gifts',
  label_bn: 'উপহার',
  count: 0,
  maps_to_status_code: 'gift',
  is_virtual: false,
  allow_manual_move: true,
  ...fields,
});

test.each<[string, Partial<WorkflowColumn>, columns: string, transitions: string]>([
  ['created by the company', {}, 'names place status visibility', 'transitions'],
  ['that is built in', { is_system: true }, 'names place', 'transitions'],
  ['that is only a view', { is_virtual: true, maps_to_status_code: null }, '', ''],
  ['without a status', { maps_to_status_code: null }, 'names place status visibility', ''],
  [
    'restricted by the service',
    { can_rename: false, can_reorder: false, can_assign_status: false, can_hide: false },
    'visibility',
    'transitions',
  ],
  [
    'with sub-statuses',
    { column_key: 'incomplete', is_system: true, maps_to_status_code: 'incomplete' },
    'names place subbuckets',
    'transitions',
  ],
])('the editable settings of a column %s', (_, fields, columns, transitions) => {
  const parts = (canManageColumns: boolean, canManageTransitions: boolean) =>
    Object.entries(editableParts(column(fields), { canManageColumns, canManageTransitions }))
      .flatMap(([part, isEditable]) => (isEditable ? part : []))
      .join(' ');
  expect(parts(true, false)).toBe(columns);
  expect(parts(false, true)).toBe(transitions);
});

test.each<[boolean, Partial<WorkflowColumn>]>([
  [false, {}],
  [true, { referencing_order_count: 3 }],
  [false, { referencing_order_count: 3, status_map_locked: false }],
  [true, { referencing_order_count: 0, status_map_locked: true }],
])('the status code is locked (%s) for %o', (locked, fields) => {
  expect(isStatusLocked(column(fields))).toBe(locked);
});

test('moving a column swaps it with its neighbour and ignores views', () => {
  const columns = ['first', 'all', 'second', 'third'].map((column_key) =>
    column({ column_key, is_virtual: column_key === 'all' }),
  );
  expect(moveWorkflowColumn(columns, 'second', -1)).toEqual(['second', 'first', 'third']);
  expect(moveWorkflowColumn(columns, 'second', 1)).toEqual(['first', 'third', 'second']);
  expect(moveWorkflowColumn(columns, 'first', -1)).toBeNull();
  expect(moveWorkflowColumn(columns, 'third', 1)).toBeNull();
  expect(moveWorkflowColumn(columns, 'all', 1)).toBeNull();
});
