import { boundaryTime } from '../../core/days';
import type { Store } from '../../core/store';
import { personSearch, phoneKey } from '../phones';
import { type Contact, contacts } from './contacts';
import { subStatusFilter } from './subStatuses';

interface Filters {
  phone?: string | undefined;
  district?: string | undefined;
  customer_type?: string | undefined;
  tags_contains?: string | undefined;
  sub_status_code?: string | undefined;
  q?: string | undefined;
  created_at_gte?: string | undefined;
  created_at_lte?: string | undefined;
  updated_at_gte?: string | undefined;
  updated_at_lte?: string | undefined;
  ordering?: string | undefined;
}

/** Contacts that match every filter, without those that were merged into another. */
export function findContacts(company: Store, filters: Filters): Contact[] {
  const { phone, district, customer_type, tags_contains, sub_status_code, q } = filters;
  const phoneDigits = phone && phoneKey(phone);
  const inStage = sub_status_code ? subStatusFilter(company, sub_status_code) : undefined;
  const matchesSearch = personSearch(q ?? '');
  const from = (text: string | undefined) => (text ? boundaryTime(text, 'first') : Number.NEGATIVE_INFINITY);
  const to = (text: string | undefined) => (text ? boundaryTime(text, 'last') : Number.POSITIVE_INFINITY);
  const created = [from(filters.created_at_gte), to(filters.created_at_lte)] as const;
  const updated = [from(filters.updated_at_gte), to(filters.updated_at_lte)] as const;

  const book = company.get(contacts);
  const found = book.all.filter((contact) => {
    const numbers = book.numbersOf(contact);
    return (
      contact.merged_into === null &&
      (!phoneDigits || numbers.some((number) => phoneKey(number).includes(phoneDigits))) &&
      (!district || contact.place.district.toLowerCase().includes(district.toLowerCase())) &&
      (!customer_type || contact.customer_type === customer_type) &&
      (!tags_contains || contact.tags.includes(tags_contains)) &&
      (!inStage || inStage(contact.sub_status_id)) &&
      matchesSearch(contact.full_name, numbers) &&
      contact.created_at >= created[0] &&
      contact.created_at <= created[1] &&
      contact.updated_at >= updated[0] &&
      contact.updated_at <= updated[1]
    );
  });
  return found.sort(ORDERINGS[filters.ordering ?? '-created_at']);
}

const names = new Intl.Collator(['bn', 'en']);

const ORDERINGS: Record<string, (one: Contact, other: Contact) => number> = {
  '-created_at': (one, other) => other.created_at - one.created_at || other.id - one.id,
  created_at: (one, other) => one.created_at - other.created_at || one.id - other.id,
  full_name: (one, other) => names.compare(one.full_name, other.full_name),
  '-full_name': (one, other) => names.compare(other.full_name, one.full_name),
  '-updated_at': (one, other) => other.updated_at - one.updated_at || other.id - one.id,
};
