import type { ConfirmQueueItem } from '../../api/orders/confirmations';

/** Tells the order's page which call it was opened for. */
export const callState = ({ id }: ConfirmQueueItem) => ({ confirmQueueItemId: id });
