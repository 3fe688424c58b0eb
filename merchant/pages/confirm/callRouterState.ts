import type { ConfirmQueueItem } from '../../api/orders/confirmations';
import { FROM_LIST } from '../../shared/BackLink';

/** Router state that tells the order page for which call it was opened. */
export const callRouterState = ({ id }: ConfirmQueueItem) => ({ ...FROM_LIST, confirmQueueItemId: id });
