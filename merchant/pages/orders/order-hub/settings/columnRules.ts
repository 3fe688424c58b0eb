import { moveItem } from '../../../../../common/office/table/moveItem';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';

export interface ColumnPermissions {
  canManageColumns: boolean;
  canManageTransitions: boolean;
}

/** The settings of a column that the user may change. Undefined flags of the column forbid nothing. */
export function editableParts(
  column: WorkflowColumn,
  { canManageColumns, canManageTransitions }: ColumnPermissions,
) {
  const isReal = canManageColumns && !column.is_virtual;
  const isOwn = isReal && !column.is_system;
  return {
    names: isReal && column.can_rename !== false,
    place: isReal && column.can_reorder !== false,
    status: isOwn && column.can_assign_status !== false,
    transitions: canManageTransitions && Boolean(column.maps_to_status_code),
    subbuckets: canManageColumns && column.column_key === 'incomplete',
    visibility: isOwn,
  };
}

/** A column keeps its status while orders refer to it. */
export const isStatusLocked = ({ status_map_locked, referencing_order_count = 0 }: WorkflowColumn) =>
  status_map_locked ?? referencing_order_count > 0;

/** The keys after moving a column by one place, or null if it is already the first or last one. */
export function moveWorkflowColumn(
  columns: readonly WorkflowColumn[],
  key: string,
  step: 1 | -1,
): string[] | null {
  const keys = columns.filter((column) => !column.is_virtual).map((column) => column.column_key);
  const from = keys.indexOf(key);
  const to = from + step;
  return from >= 0 && keys[to] !== undefined ? moveItem(keys, from, to) : null;
}
