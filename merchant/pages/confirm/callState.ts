import type { ConfirmQueueItem } from '../../api/confirmations';

/** Tells the order's page which call it was opened for. */
export const callState = ({ id }: ConfirmQueueItem) => ({ confirmQueueItemId: id });
