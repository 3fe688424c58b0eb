import { expect, test } from 'vitest';
import type { ConfirmQueueItem } from '../../../../api/orders/confirmations';
import { confirmingCall } from './confirmingCall';

const call = (id: number, entity_type: string, entity_id: number) =>
  ({ id, entity_type, entity_id }) as ConfirmQueueItem;
const QUEUE = [call(1, 'contact', 7), call(2, 'order', 7), call(3, 'order', 8)];

test.each([
  ['found by the order', 7, undefined, 2],
  ['none for this order', 9, undefined, undefined],
  ['the one through which the order was opened', 7, 2, 2],
  ['done by a colleague meanwhile, whatever else waits', 7, 4, undefined],
])('%s', (_name, orderId, queueItemId, found) => {
  expect(confirmingCall(QUEUE, orderId, queueItemId)?.id).toBe(found);
});
