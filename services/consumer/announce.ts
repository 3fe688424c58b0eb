import { liveSockets } from '../core/live';
import type { Store } from '../core/store';
import type { Conversation } from '../crm/inbox/conversations';
import { phoneKey } from '../crm/phones';
import { type Consumer, consumers } from '../people';
import { chatOrders, isOwnerOfThread, phonesOf, platformId } from './identity';

interface News {
  event: string;
  kind?: string;
  thread_id?: number;
}

/** Sends the news to every open page of these consumers. */
function announceTo(store: Store, isRecipient: (person: Consumer) => boolean, news: News): void {
  const recipientIds = store
    .get(consumers)
    .filter((one) => !one.deleted && isRecipient(one))
    .map(({ id }) => id);
  store
    .get(liveSockets)
    .send('consumer', news, ({ consumer_id }) => recipientIds.includes(Number(consumer_id)));
}

/** Sends the news to the recipient of an order, and to the consumer who placed it from a chat. */
export function announceOrder(
  store: Store,
  tenantId: number,
  { id, receiver }: { id: number; receiver: { phone: string } },
  kind: 'order_placed' | 'order_status',
): void {
  const placed = store
    .get(chatOrders)
    .find(({ tenant_id, order_id }) => tenant_id === tenantId && order_id === id);
  const isRecipient = (one: Consumer) =>
    one.id === placed?.consumer_id || phonesOf(one).includes(phoneKey(receiver.phone));
  announceTo(store, isRecipient, { event: 'notification', kind });
}

/** Sends the news to the consumer of a conversation, if it is one of the portal's. */
export function announceInThread(store: Store, company: Store, thread: Conversation, news: News): void {
  const thread_id = platformId(company.tenantId, thread.id);
  announceTo(store, isOwnerOfThread(store, company, thread), { ...news, thread_id });
}
