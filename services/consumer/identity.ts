import { type Store, table } from '../core/store';
import type { Conversation } from '../crm/inbox/conversations';
import { phoneKey } from '../crm/phones';
import { contacts } from '../crm/sales/contacts';
import type { Consumer } from '../people';

/** Phone numbers whose orders a consumer can see. */
export const phonesOf = ({ phone, phones }: Consumer): string[] =>
  [phone, ...phones.map((further) => further.phone)].map(phoneKey);

/**
 * Whether a conversation of the portal belongs to a consumer: to the one who began it, whom its uid names, and to the
 * owner of the contact's phone number, which staff may have changed since.
 */
export function isOwnerOfThread(company: Store, thread: Conversation): (person: Consumer) => boolean {
  if (thread.channel !== 'customer_portal' || thread.contact_id === null) return () => false;
  const begunBy = Number(/^consumer-(\d+)/.exec(thread.channel_thread_uid)?.[1]);
  const phone = company.get(contacts).get(thread.contact_id).primary_phone;
  return (person) => person.id === begunBy || (phone !== null && phonesOf(person).includes(phoneKey(phone)));
}

/** Orders that consumers placed from a chat. The recipient's phone number may be another one. */
export const chatOrders = table(() => [] as { consumer_id: number; tenant_id: number; order_id: number }[]);

/** Platform-wide id, because the ids of different companies overlap. */
export const platformId = (tenantId: number, id: number): number => id * 100 + tenantId;
export const companyAndId = (id: number) => ({ tenantId: id % 100, id: Math.floor(id / 100) });
