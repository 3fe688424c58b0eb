import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../../common/failures/failureText';
import { invalidateChanged } from '../../../../../common/office/calls/sendChange';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showErrorToast } from '../../../../../common/office/toasts';
import { type BulkRequest, bulkChange } from '../../../../api/orders/bulkOrders';
import {
  type BulkMoveParams,
  type BulkMoveProgress,
  pendingCourierJobIds,
} from '../../../../api/orders/orderJobs';
import { describeBulkOutcome } from './bulkOutcome';
import { followCourierBooking } from './followCourierBooking';

export type BulkDialog = 'move' | 'book' | 'print';

/** Runs bulk actions for the selected orders, one at a time, and reports their results. */
export function useBulkActions(ids: readonly number[], onDone: (orderIds: readonly number[]) => void) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [error, setError] = useState<string | null>(null);
  const [progress, setProgress] = useState<BulkMoveProgress | null>(null);
  const [dialog, setDialog] = useState<BulkDialog | null>(null);

  const { press, isPending, pending } = useChange(bulkChange, {
    onAnswer(result, request) {
      if (request.action === 'book' && pendingCourierJobIds(result).length > 0) {
        void followCourierBooking(result, t).then(() => invalidateChanged(queryClient, bulkChange, request));
      } else {
        const { allFailed, ...notice } = describeBulkOutcome(request.action, result, t);
        notifications.show(notice);
      }
    },
    onDone(result, request) {
      const { allFailed, message } = describeBulkOutcome(request.action, result, t);
      if (allFailed) return setError(message);
      setDialog(null);
      // Not the current ids, as the selection may have changed.
      onDone(request.ids);
    },
    onFailure(failure, { action }) {
      if (action === 'recycle') showErrorToast(failureText(failure, t('orders.bulkRecycleFailed')));
      else setError(failureText(failure));
    },
  });

  function start(request: BulkRequest) {
    setError(null);
    setProgress(null);
    press(request);
  }

  return {
    error,
    setError,
    progress,
    dialog,
    busy: isPending,
    /** The action that is running. */
    running: pending?.action,
    openDialog(next: BulkDialog) {
      setError(null);
      setDialog(next);
    },
    closeDialog: () => setDialog(null),
    assign: (user_id: number) => start({ ids, action: 'assign', params: { user_id, method: 'manual' } }),
    move: (params: BulkMoveParams) => start({ ids, action: 'move', params, onProgress: setProgress }),
    cancel: () => start({ ids, action: 'cancel', params: {} }),
    hold: () => start({ ids, action: 'hold', params: {} }),
    book: (courier_id: number) => start({ ids, action: 'book', params: { courier_id } }),
    recycle: () => start({ ids, action: 'recycle' }),
  };
}

export type BulkActions = ReturnType<typeof useBulkActions>;
