import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { limitConcurrency } from '../../../../common/office/calls/limitConcurrency';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import type { Selection } from '../../../../common/office/table/useSelection';
import { toastFailure } from '../../../../common/office/toasts';
import { type Order, orderChanges, orderKeys } from '../../../api/orders/orders';
import type { Trash } from './OrderTrash';

const CHANGES = { recycle: orderChanges.recycle, delete: orderChanges.remove };

const runLimited = limitConcurrency(4);

/** Moves orders to the recycle bin, or deletes them from there permanently. Deselects them afterwards. */
export function useOrderTrash({ remove: deselect }: Selection) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [pending, setPending] = useState<ReadonlySet<number>>(new Set());

  /** Shows an error for each order that could not be removed. */
  const removeAll = useCallback(
    async (orderIds: readonly number[], trash: Trash) => {
      const removeOne = async (id: number) => {
        try {
          await CHANGES[trash].run({ id });
          deselect([id]);
        } catch (error) {
          toastFailure(error);
        }
      };
      setPending((ids) => new Set([...ids, ...orderIds]));
      await Promise.all(orderIds.map((id) => runLimited(() => removeOne(id))));
      setPending((ids) => new Set([...ids].filter((id) => !orderIds.includes(id))));
      void queryClient.invalidateQueries({ queryKey: orderKeys.all });
    },
    [queryClient, deselect],
  );

  const confirmRemoval = useCallback(
    ({ id, invoice_no: invoice }: Order, trash: Trash) =>
      openConfirmDialog(
        t(trash === 'recycle' ? 'orders.confirmRecycle' : 'orders.confirmDelete', { invoice }),
        () => void removeAll([id], trash),
      ),
    [t, removeAll],
  );

  return { pending, confirmRemoval, removeAll };
}
