import type { ConfirmQueueItem } from '../../api/orders/confirmations';
import { FROM_LIST } from '../../shared/BackLink';

/** Tells the order's page which call it was opened for. */
export const callState = ({ id }: ConfirmQueueItem) => ({ ...FROM_LIST, confirmQueueItemId: id });
