import { isoTime } from '../../core/days';
import type { Store } from '../../core/store';
import { consumers } from '../../people';
import { orders } from '../orders/orders';
import { phoneKey } from '../phones';
import { type Contact, contacts } from './contacts';
import { subStatuses } from './subStatuses';

export function contactJson(company: Store, contact: Contact) {
  const { place, sub_status_id, ...known } = contact;
  const numbers = company.get(contacts).numbersOf(contact);
  const bought = numbers.flatMap((number) => company.get(orders).byPhone(number));
  return {
    ...known,
    ...place,
    photo_url: photoOf(contact),
    tags: [...contact.tags],
    roles: contact.roles.map((role, index) => ({ id: contact.id * 10 + index, role })),
    channels: channelsOf(contact),
    sub_status: company.get(subStatuses).find(({ id }) => id === sub_status_id) ?? null,
    delivered_order_count: bought.filter(({ status_code }) => status_code === 'delivered').length,
    created_at: isoTime(contact.created_at),
    updated_at: isoTime(contact.updated_at),
  };
}

/** Every fifth contact has a photo, as if taken from a messenger. */
export const photoOf = ({ id }: Contact): string | null => (id % 5 === 2 ? `/media/people/${id}.svg` : null);

/** Every third contact has a WhatsApp channel with their phone number. */
function channelsOf({ id, primary_phone }: Contact) {
  if (id % 3 !== 0 || !primary_phone) return [];
  return [{ id: id * 10, channel: 'whatsapp', channel_uid: `88${phoneKey(primary_phone)}`, verified: true }];
}

/** Whether the contact can also sign in to the consumer portal. */
export const hasPortalAccount = (store: Store, { primary_phone }: Contact): boolean =>
  primary_phone !== null &&
  store
    .get(consumers)
    .some(
      ({ phone, phones, deleted }) =>
        !deleted &&
        [phone, ...phones.map((one) => one.phone)].some((one) => phoneKey(one) === phoneKey(primary_phone)),
    );
