import type { Order } from '../../../api/orders/orders';
import type { OrderStatusTransition, WorkflowColumn } from '../../../api/orders/orderWorkflows';
import { getMoveTargets } from '../../../shared/orders/moveTargets';

/**
 * The columns of both workflows to which an order may be moved. If two columns have the same key, only that of the
 * order's own workflow is offered.
 */
export function rowMoveTargets(
  order: Order,
  columns: readonly WorkflowColumn[],
  transitions: readonly OrderStatusTransition[],
): WorkflowColumn[] {
  const targets = getMoveTargets({
    columns,
    workflow: order.workflow_code === 'raw' ? 'raw' : 'approved',
    currentColumnKey: order.workflow_column_key,
    fromStatusCode: order.status_code,
    shiftAgainSourceStatus: order.shift_again_source_status ?? null,
    transitions,
    allowHold: false,
  });
  const byKey = new Map<string, WorkflowColumn>();
  for (const column of targets) {
    const isOwn = (column.workflow_code ?? 'raw') === order.workflow_code;
    if (isOwn || !byKey.has(column.column_key)) byKey.set(column.column_key, column);
  }
  return [...byKey.values()];
}
