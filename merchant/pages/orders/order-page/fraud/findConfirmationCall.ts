import type { ConfirmQueueItem } from '../../../../api/orders/confirmations';

/** The confirmation call of the order. If the order was opened from a queued call, it is always that one. */
export const findConfirmationCall = (
  queue: readonly ConfirmQueueItem[],
  orderId: number,
  queueItemId?: number,
) =>
  queue.find((item) =>
    queueItemId === undefined
      ? item.entity_type === 'order' && item.entity_id === orderId
      : item.id === queueItemId,
  );
