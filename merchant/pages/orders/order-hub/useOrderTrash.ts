import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { showErrorToast } from '../../../../common/office/toasts';
import { bulkRecycleOrders } from '../../../api/orderHub';
import { deleteOrder, type Order, orderKeys, recycleOrder } from '../../../api/orders';
import type { Trash } from './OrderHubRow';

const CALLS = { recycle: recycleOrder, delete: deleteOrder };

/** Takes orders to the recycle bin, and from there out of the world. `onGone` gets those that went. */
export function useOrderTrash(onGone: (...orderIds: number[]) => void) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [pending, setPending] = useState<ReadonlySet<number>>(new Set());

  const refresh = useCallback(
    () => void queryClient.invalidateQueries({ queryKey: orderKeys.all }),
    [queryClient],
  );

  /** A refusal is told, and the order stays selected. */
  const removeOne = useCallback(
    async (orderId: number, trash: Trash) => {
      setPending((ids) => new Set(ids).add(orderId));
      try {
        await CALLS[trash](orderId);
        onGone(orderId);
      } catch (error) {
        showErrorToast(errorText(error));
      }
      setPending((ids) => new Set([...ids].filter((id) => id !== orderId)));
    },
    [onGone],
  );

  const askForOne = useCallback(
    (order: Order, trash: Trash) =>
      openConfirmDialog(
        t(trash === 'recycle' ? 'orders.confirmRecycle' : 'orders.confirmDelete', {
          invoice: order.invoice_no,
        }),
        () => void removeOne(order.id, trash).then(refresh),
      ),
    [t, removeOne, refresh],
  );

  async function recycleAll(orderIds: readonly number[]) {
    try {
      const { succeeded, failed } = await bulkRecycleOrders(orderIds);
      refresh();
      onGone(...orderIds);
      const suffix = failed > 0 ? t('orders.bulkRecycleFailedSuffix', { count: failed }) : '';
      notifications.show({
        color: failed > 0 ? 'yellow' : 'teal',
        message: t('orders.bulkRecycleDone', { count: succeeded }) + suffix,
      });
    } catch (error) {
      showErrorToast(errorText(error, t('orders.bulkRecycleFailed')));
    }
  }

  async function deleteAll(orderIds: readonly number[]) {
    await Promise.all(orderIds.map((id) => removeOne(id, 'delete')));
    refresh();
  }

  return { pending, askForOne, removeAll: { recycle: recycleAll, delete: deleteAll } };
}
