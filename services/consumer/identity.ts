import { type Store, table } from '../core/store';
import type { Conversation } from '../crm/inbox/conversations';
import { phoneKey } from '../crm/phones';
import { contacts } from '../crm/sales/contacts';
import { type Consumer, consumers } from '../people';

/** Phone numbers whose orders a consumer can see. */
export const phonesOf = ({ phone, phones }: Consumer): string[] =>
  [phone, ...phones.map((further) => further.phone)].map(phoneKey);

/**
 * Whether a conversation of the portal belongs to a consumer. Its uid names the one who began it, since staff may change
 * the contact's phone number, which then only counts for conversations begun by staff. Comparing the phone numbers
 * includes consumers who have deleted their account and signed up again.
 */
export function isOwnerOfThread(
  store: Store,
  company: Store,
  { channel, channel_thread_uid, contact_id }: Conversation,
): (person: Consumer) => boolean {
  if (channel !== 'customer_portal' || contact_id === null) return () => false;
  const id = Number(/^consumer-(\d+)/.exec(channel_thread_uid)?.[1]);
  const begunBy = store.get(consumers).find((one) => one.id === id);
  const phone = begunBy?.phone ?? company.get(contacts).get(contact_id).primary_phone;
  return (person) => phone !== null && phonesOf(person).includes(phoneKey(phone));
}

/** Orders that consumers placed from a chat. The recipient's phone number may be another one. */
export const chatOrders = table(() => [] as { consumer_id: number; tenant_id: number; order_id: number }[]);

/** Platform-wide id, because the ids of different companies overlap. */
export const platformId = (tenantId: number, id: number): number => id * 100 + tenantId;
export const companyAndId = (id: number) => ({ tenantId: id % 100, id: Math.floor(id / 100) });
