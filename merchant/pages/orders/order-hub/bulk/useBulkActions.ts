import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../../common/office/calls/errorText';
import { sendChange } from '../../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../../common/office/toasts';
import { type BulkActionResult, bulkChange, opsQueueKeys } from '../../../../api/orders/orderHub';
import {
  type BulkMoveParams,
  type BulkMoveProgress,
  pendingCourierJobIds,
  runBulkMoveJob,
} from '../../../../api/orders/orderJobs';
import { orderKeys } from '../../../../api/orders/orders';
import { type BulkRequest, describeBulkOutcome } from './bulkOutcome';
import { followCourierBooking } from './followCourierBooking';

export type BulkDialog = 'move' | 'book' | 'print';

/** Does one thing at a time to the selected orders, and tells how it went. */
export function useBulkActions(orderIds: readonly number[], onDone: (orderIds: readonly number[]) => void) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [error, setError] = useState<string | null>(null);
  const [progress, setProgress] = useState<BulkMoveProgress | null>(null);
  const [dialog, setDialog] = useState<BulkDialog | null>(null);
  const isShown = useIsShown();
  const change = (request: Parameters<typeof bulkChange.run>[0]) =>
    sendChange(queryClient, bulkChange, request);

  const refresh = () =>
    Promise.all(
      [orderKeys.all, opsQueueKeys.all].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
    );

  /** Known in the press itself; the next drawing may be half a second away. */
  const isRunning = useRef(false);
  const [running, setRunning] = useState<BulkRequest | null>(null);

  function tell(request: BulkRequest, result: BulkActionResult) {
    const { allFailed, ...notice } = describeBulkOutcome(request, result, t);
    setError(allFailed ? notice.message : null);
    if (allFailed) {
      notifications.show(notice);
      return;
    }
    setDialog(null);
    // Another selection may have been made by now.
    onDone(orderIds);
    if (request === 'book' && pendingCourierJobIds(result).length > 0) {
      void followCourierBooking(result, t).then(refresh);
    } else notifications.show(notice);
  }

  async function start(request: BulkRequest, send: () => Promise<BulkActionResult>) {
    if (isRunning.current) return;
    isRunning.current = true;
    setError(null);
    setRunning(request);
    try {
      tell(request, await send());
    } catch (failure) {
      setError(errorText(failure));
      if (!isShown.current) showErrorToast(errorText(failure));
    }
    isRunning.current = false;
    setRunning(null);
    setProgress(null);
  }

  return {
    error,
    setError,
    progress,
    dialog,
    busy: running !== null,
    /** What is under way. */
    running,
    openDialog(next: BulkDialog) {
      setError(null);
      setDialog(next);
    },
    closeDialog: () => setDialog(null),
    assign: (userId: number) =>
      start('assign', () =>
        change({ ids: orderIds, action: 'assign', params: { user_id: userId, method: 'manual' } }),
      ),
    move: (params: BulkMoveParams) =>
      // After a refusal too: a colleague may have been quicker.
      start('move', () => runBulkMoveJob(orderIds, params, setProgress).finally(() => void refresh())),
    cancel: () => start('cancel', () => change({ ids: orderIds, action: 'cancel', params: {} })),
    hold: () => start('hold', () => change({ ids: orderIds, action: 'hold', params: {} })),
    book: (courierId: number) =>
      start('book', () => change({ ids: orderIds, action: 'book', params: { courier_id: courierId } })),
  };
}

export type BulkActions = ReturnType<typeof useBulkActions>;

/** Whether somebody still sees what the component says. */
function useIsShown() {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}
