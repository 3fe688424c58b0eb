import { EMPTY_ADDRESS } from '../../../api/orders/addresses';
import { contactAddress, contactArea } from '../../../api/orders/storedAddress';
import type { Contact, ContactFields } from '../../../api/sales/contacts';

/** Tags and roles are typed as one text, parted by commas. */
export function valuesOf(contact?: Contact) {
  return {
    full_name: contact?.full_name ?? '',
    primary_phone: contact?.primary_phone ?? '',
    primary_email: contact?.primary_email ?? '',
    address: contact?.address ?? '',
    customer_type: contact?.customer_type || 'regular',
    tags: contact?.tags.join(', ') ?? '',
    roles: 'customer',
    area: contact ? contactAddress(contact) : EMPTY_ADDRESS,
  };
}

const parts = (text: string) =>
  text
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);

/** What is sent: a text that is empty stays out, and roles are given to a new contact only. */
export function contactOf(
  {
    full_name,
    primary_phone,
    primary_email,
    address,
    customer_type,
    tags,
    roles,
    area,
  }: ReturnType<typeof valuesOf>,
  contact?: Contact,
): ContactFields & { roles?: string[] } {
  return {
    full_name,
    ...(primary_phone && { primary_phone }),
    ...(primary_email && { primary_email }),
    ...contactArea(area, contact),
    ...(address && { address }),
    customer_type,
    tags: parts(tags),
    ...(!contact && { roles: parts(roles) }),
  };
}
