import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { showErrorToast } from '../../../../common/office/toasts';
import { bulkChange } from '../../../api/orders/orderHub';
import { type Order, orderChanges, orderKeys } from '../../../api/orders/orders';
import type { Trash } from './OrderTrash';

const CHANGES = { recycle: orderChanges.recycle, delete: orderChanges.remove };

/** Takes orders to the recycle bin, and from there out of the world. Those that went are told. */
export function useOrderTrash() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [pending, setPending] = useState<ReadonlySet<number>>(new Set());

  const refresh = useCallback(
    () => void queryClient.invalidateQueries({ queryKey: orderKeys.all }),
    [queryClient],
  );

  /** A refusal is told, and the order stays. */
  const removeOne = useCallback(async (orderId: number, trash: Trash): Promise<number[]> => {
    setPending((ids) => new Set(ids).add(orderId));
    try {
      await CHANGES[trash].run({ id: orderId });
      return [orderId];
    } catch (error) {
      showErrorToast(errorText(error));
      return [];
    } finally {
      setPending((ids) => new Set([...ids].filter((id) => id !== orderId)));
    }
  }, []);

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

  async function recycleAll(orderIds: readonly number[]): Promise<readonly number[]> {
    try {
      const { succeeded, failed } = await sendChange(queryClient, bulkChange, {
        ids: orderIds,
        action: 'recycle',
      });
      const suffix = failed > 0 ? t('orders.bulkRecycleFailedSuffix', { count: failed }) : '';
      notifications.show({
        color: failed > 0 ? 'yellow' : 'teal',
        message: t('orders.bulkRecycleDone', { count: succeeded }) + suffix,
      });
      return orderIds;
    } catch (error) {
      showErrorToast(errorText(error, t('orders.bulkRecycleFailed')));
      return [];
    }
  }

  async function deleteAll(orderIds: readonly number[]): Promise<readonly number[]> {
    const gone = await Promise.all(orderIds.map((id) => removeOne(id, 'delete')));
    refresh();
    return gone.flat();
  }

  return { pending, askForOne, removeAll: { recycle: recycleAll, delete: deleteAll } };
}
