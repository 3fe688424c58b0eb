import { PERM_ORDER_DELETE, PERM_ORDER_RECYCLE } from '../../../api/orders/orderHub';
import { useAuthStore } from '../../../frame/session';
import { useOrderHubContext } from './OrderHubProvider';
import type { Trash } from './OrderTrash';

/** What the user may do with the listed orders. */
export function useOrderPermissions() {
  const { workflow, recycled } = useOrderHubContext().view;
  const permissions = useAuthStore((state) => state.permissions);
  // Orders can only be recycled and deleted in the order queue.
  const trash: Trash = recycled ? 'delete' : 'recycle';
  const mayTrash = workflow === 'raw' && permissions.has(recycled ? PERM_ORDER_DELETE : PERM_ORDER_RECYCLE);
  const canEdit = !recycled && permissions.has('action.order.edit');
  const canForce = workflow === 'approved' && permissions.has('action.order.override_status');
  return { trash: mayTrash ? trash : null, canEdit, canForce, canActOnMany: mayTrash || canEdit || canForce };
}
