import type { WorkflowCode } from '../../api/orders/orders';
import type { OrderStatusTransition, WorkflowColumn } from '../../api/orders/orderWorkflows';

export interface Move {
  /** In display order, from one workflow or both. */
  columns: readonly WorkflowColumn[];
  workflow: WorkflowCode;
  currentColumnKey?: string | null;
  fromStatusCode?: string | null;
  /** The status of the orders' column, used if their own status is unknown. */
  fromColumnMapsTo?: string | null;
  /** The status that an order had before `shift_again`. */
  shiftAgainSourceStatus?: string | null;
  /** An empty list means no restriction. */
  transitions: readonly OrderStatusTransition[];
  allowHold?: boolean;
}

/** The columns that orders can be moved to from `shift_again`, besides the one that they came from. */
const SHIFT_AGAIN_TARGETS = ['approved', 'rti', 'rts', 'shipped'];

/** The columns to which an order can be moved manually. */
export function getMoveTargets({
  columns,
  workflow,
  currentColumnKey,
  fromStatusCode,
  fromColumnMapsTo,
  shiftAgainSourceStatus,
  transitions,
  allowHold = true,
}: Move): WorkflowColumn[] {
  const from = fromStatusCode || fromColumnMapsTo;
  const leavesShiftAgain = currentColumnKey === 'shift_again' || fromStatusCode === 'shift_again';

  const isAllowedStatus = (status: string) =>
    transitions.length === 0 ||
    !from ||
    transitions.some((each) => each.from_code === from && each.to_code === status);

  const isOpen = (column: WorkflowColumn) => {
    const isRaw = (column.workflow_code ?? 'raw') === 'raw';
    if (column.is_virtual || !column.allow_manual_move) return false;
    if (column.column_key === currentColumnKey || column.column_key === 'incomplete') return false;
    if (isRaw && column.column_key === 'hold_followup') return false;
    return !(isRaw && column.column_key === 'hold' && (!allowHold || from === 'incomplete'));
  };

  const isReachable = ({ column_key: key, maps_to_status_code: status }: WorkflowColumn) => {
    if (key === 'shift_again') return workflow === 'approved' && isAllowedStatus(key);
    if (leavesShiftAgain) {
      const isSource = [key, status].includes(shiftAgainSourceStatus || '');
      return SHIFT_AGAIN_TARGETS.includes(key) || isSource;
    }
    // A draft column has no status: only orders with an unknown status can be moved there.
    return status ? isAllowedStatus(status) : !from;
  };

  return columns.filter((column) => isOpen(column) && isReachable(column));
}
