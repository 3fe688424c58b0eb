import { expect, test } from 'vitest';
import type { ConfirmQueueItem } from '../../../../api/orders/confirmations';
import { findConfirmationCall } from './findConfirmationCall';

const call = (id: number, entity_type: string, entity_id: number) =>
  ({ id, entity_type, entity_id }) as ConfirmQueueItem;
const QUEUE = [call(1, 'contact', 7), call(2, 'order', 7), call(3, 'order', 8)];

test.each([
  ['finds the call of the order', 7, undefined, 2],
  ['finds nothing for an order without a call', 9, undefined, undefined],
  ['finds the call from which the order was opened', 7, 2, 2],
  ['finds nothing if another user has completed that call', 7, 4, undefined],
])('%s', (_name, orderId, queueItemId, found) => {
  expect(findConfirmationCall(QUEUE, orderId, queueItemId)?.id).toBe(found);
});
