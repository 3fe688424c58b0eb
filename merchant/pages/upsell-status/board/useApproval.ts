import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import { summarizeBulkFailures } from '../../../api/orders/orderHub';
import { upsellChanges } from '../../../api/sales/upsellStatus';

/** Approves orders, and reports those that failed. `onDone` is called with their ids. */
export function useApproval(onDone: (failed: readonly number[]) => void) {
  const { t } = useTranslation();
  return useChange(upsellChanges.approve, {
    onDone(answer) {
      const failed = answer.results.filter((result) => !result.ok);
      if (failed.length > 0) {
        notifications.show({
          color: answer.succeeded > 0 ? 'yellow' : 'red',
          title: t('orders.bulkActionSummary', { ok: answer.succeeded, fail: answer.failed }),
          message: summarizeBulkFailures(answer),
          autoClose: 10_000,
        });
      }
      onDone(failed.map((result) => result.order_id));
    },
    onFailure: toastFailure,
  });
}
