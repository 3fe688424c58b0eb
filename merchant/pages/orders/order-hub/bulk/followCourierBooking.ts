import { type NotificationData, notifications } from '@mantine/notifications';
import type { TFunction } from 'i18next';
import { type BulkActionResult, summarizeBulkFailures } from '../../../../api/orders/orderHub';
import {
  courierBookingNotice,
  pendingCourierJobIds,
  waitForCourierJobs,
} from '../../../../api/orders/orderJobs';

/** All bookings share one notification. It is shown again if it was closed. */
function notify(notice: Omit<NotificationData, 'id'>) {
  const same = { id: 'bulk-book-progress', ...notice };
  notifications.show(same);
  notifications.update(same);
}

/** Reports the courier's response to a bulk booking, also after the user has left the board. */
export async function followCourierBooking(result: BulkActionResult, t: TFunction): Promise<void> {
  const jobIds = pendingCourierJobIds(result);
  const detail = summarizeBulkFailures(result);
  const queued = t('orders.bulkBookQueuedCount', { count: jobIds.length });
  notify({
    loading: true,
    autoClose: false,
    withCloseButton: false,
    color: 'brand',
    title: t('orders.bulkBookQueuedTitle'),
    message: detail ? `${queued} — ${detail}` : queued,
  });
  const summary = await waitForCourierJobs(jobIds);
  const { color, message } = courierBookingNotice(summary, t, { count: result.failed, detail });
  notify({
    loading: false,
    autoClose: color === 'teal' ? 6000 : 15_000,
    withCloseButton: true,
    color,
    title: t('orders.bulkBookDone'),
    message,
  });
}
