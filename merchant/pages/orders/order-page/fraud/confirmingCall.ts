import type { ConfirmQueueItem } from '../../../../api/orders/confirmations';

/**
 * The call that confirms the order. Whoever opened the order through a waiting call completes that call, and no
 * other one of the same order.
 */
export const confirmingCall = (queue: readonly ConfirmQueueItem[], orderId: number, queueItemId?: number) =>
  queue.find((item) =>
    queueItemId === undefined
      ? item.entity_type === 'order' && item.entity_id === orderId
      : item.id === queueItemId,
  );
