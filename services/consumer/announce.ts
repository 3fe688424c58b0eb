import { live } from '../core/live';
import type { Store } from '../core/store';
import type { Conversation } from '../crm/inbox/conversations';
import { phoneKey } from '../crm/phones';
import { contacts } from '../crm/sales/contacts';
import { consumers } from '../people';
import { phonesOf, platformId } from './identity';

interface News {
  event: string;
  kind?: string;
  thread_id?: number;
}

/** Sends the news to every open page of the consumer with that phone number. */
export function announceToPhone(store: Store, phone: string, news: News): void {
  const reached = store
    .get(consumers)
    .filter((one) => !one.deleted && phonesOf(one).includes(phoneKey(phone)))
    .map(({ id }) => id);
  store.get(live).send('consumer', news, ({ consumer_id }) => reached.includes(Number(consumer_id)));
}

/** Sends the news to the consumer of a conversation, if it is one of the portal's. */
export function announceInThread(store: Store, company: Store, thread: Conversation, news: News): void {
  if (thread.channel !== 'customer_portal' || thread.contact_id === null) return;
  const phone = company.get(contacts).get(thread.contact_id).primary_phone;
  if (phone) announceToPhone(store, phone, { ...news, thread_id: platformId(company.tenantId, thread.id) });
}
