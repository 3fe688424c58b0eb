import { daysAgo } from '../../core/days';
import { notFound, Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';
import { phoneKey } from '../phones';
import { pick, seededRandom } from '../random';
import { BENGALI_NAMES, LATIN_NAMES, PLACES, STREETS } from './samplePeople';

export interface Area {
  division: string;
  district: string;
  city_corporation: string;
  thana: string;
  union: string;
}

export interface Contact {
  id: number;
  full_name: string;
  primary_phone: string | null;
  primary_email: string | null;
  /** Never mutated, because orders to the contact's address share the object. */
  place: Area;
  area: string | null;
  address: string;
  customer_type: 'regular' | 'vip' | 'blacklisted';
  tags: readonly string[];
  roles: readonly string[];
  sub_status_id: number | null;
  active: boolean;
  merged_into: number | null;
  created_at: number;
  updated_at: number;
}

export const EMPTY_AREA: Area = { division: '', district: '', city_corporation: '', thana: '', union: '' };

/** The known area, or the district alone if another one is given: the known thana and union don't belong to it. */
export const placeIn = (known: Area, district = known.district): Area =>
  district === known.district ? known : { ...EMPTY_AREA, district };

/** Contacts of one company; a phone belongs to one of them at most. */
class Contacts {
  readonly all: Contact[] = [];
  readonly #byId = new Map<number, Contact>();
  readonly #byPhone = new Map<string, Contact>();
  /** Contacts that were merged into each contact. */
  readonly #absorbed = new Map<Contact, Contact[]>();

  get(id: number): Contact {
    const contact = this.#byId.get(id);
    if (!contact) throw notFound('Contact');
    return contact;
  }

  /** The contact itself, or the one that it was merged into. */
  survivor(id: number): Contact {
    const contact = this.get(id);
    return contact.merged_into ? this.survivor(contact.merged_into) : contact;
  }

  /** For the number of a merged contact, returns the surviving one. */
  byPhone(phone: string): Contact | undefined {
    const found = this.#byPhone.get(phoneKey(phone));
    return found && this.survivor(found.id);
  }

  /** Phone numbers of the contact, and of those that were merged into it. */
  numbersOf(contact: Contact): string[] {
    const others = this.#absorbed.get(contact) ?? [];
    return [contact.primary_phone ?? [], ...others.map((other) => this.numbersOf(other))].flat();
  }

  add(contact: Contact): Contact {
    this.all.push(contact);
    this.#byId.set(contact.id, contact);
    if (contact.primary_phone) this.#byPhone.set(phoneKey(contact.primary_phone), contact);
    return contact;
  }

  create(fields: Pick<Contact, 'full_name'> & Partial<Contact>): Contact {
    this.#refuseTakenPhone(fields.primary_phone, null);
    const now = Date.now();
    return this.add({
      id: (this.all.at(-1)?.id ?? 0) + 1,
      primary_phone: null,
      primary_email: null,
      place: EMPTY_AREA,
      area: null,
      address: '',
      customer_type: 'regular',
      tags: [],
      roles: [],
      sub_status_id: null,
      active: true,
      merged_into: null,
      created_at: now,
      updated_at: now,
      ...fields,
    });
  }

  change(contact: Contact, fields: Partial<Contact>): Contact {
    if (fields.primary_phone !== undefined) {
      this.#refuseTakenPhone(fields.primary_phone, contact);
      if (contact.primary_phone) this.#byPhone.delete(phoneKey(contact.primary_phone));
      if (fields.primary_phone) this.#byPhone.set(phoneKey(fields.primary_phone), contact);
    }
    return Object.assign(contact, fields, { updated_at: Date.now() });
  }

  /** The surviving contact gets the other's phone number if it has none. */
  merge(survivor: Contact, absorbed: Contact): Contact {
    if (survivor === absorbed) throw new Refusal(400, 'A contact cannot be merged with itself.');
    // Otherwise both could disappear from the list.
    if (absorbed.merged_into || survivor.merged_into)
      throw new Refusal(409, 'This contact was merged before.', 'already_merged');
    const moved = survivor.primary_phone ? null : absorbed.primary_phone;
    this.change(absorbed, {
      active: false,
      merged_into: survivor.id,
      ...(moved && { primary_phone: null }),
    });
    this.#absorbed.set(survivor, [...(this.#absorbed.get(survivor) ?? []), absorbed]);
    return this.change(survivor, {
      tags: [...new Set([...survivor.tags, ...absorbed.tags])],
      ...(moved && { primary_phone: moved }),
    });
  }

  #refuseTakenPhone(phone: string | null | undefined, owner: Contact | null): void {
    const taken = phone ? this.byPhone(phone) : undefined;
    if (taken && taken !== owner) {
      throw new Refusal(409, 'A contact with this phone exists already.', 'duplicate_contact', {
        existing_contact_id: taken.id,
      });
    }
  }
}

/** The first contacts of the first company. Tests and demos use their phone numbers. */
const KNOWN: [name: string, phone: string][] = [
  ['Nusrat Jahan', '01711000001'],
  ['Saiful Islam', '01711000002'],
  ['Tanvir Ahmed', '01711000003'],
  ['Good Customer', '01711000012'],
  ['Doubtful Customer', '01711000013'],
  ['Bad Customer', '01711000014'],
  ['No Orders Yet', '01711000016'],
];
export const NAMED_CONTACT_COUNT = KNOWN.length;

/** Number of sample contacts of each company. */
export const CONTACT_COUNTS: Record<number, number> = { 1: 8000, 2: 160 };
/** Number of days that the sample records cover. */
export const HISTORY_DAYS = 140;

const EMAILS = ['shop', 'office', 'orders', 'hello'];
const NO_TAGS: readonly string[] = [];
const TAGS = [['wholesale'], ['vip', 'wholesale'], ['eid'], ['phone-only']];
const CUSTOMER = ['customer'];

export const contacts = table((company: Store) => {
  const book = new Contacts();
  const count = CONTACT_COUNTS[company.tenantId] ?? 0;
  const random = seededRandom(company.tenantId * 7919);
  const start = daysAgo(HISTORY_DAYS);
  const step = (Date.now() - start) / count;
  for (let index = 0; index < count; index++) {
    const known = hasSamples(company) ? KNOWN[index] : undefined;
    const chance = random();
    const created = Math.round(start + step * index);
    book.add({
      id: index + 1,
      full_name: known?.[0] ?? pick(chance < 0.45 ? BENGALI_NAMES : LATIN_NAMES, random()),
      // Multiplying by a prime scatters the digits without repeating a number.
      primary_phone:
        known?.[1] ??
        `01${3 + (index % 7)}${String((index * 7919 + 20_000_003) % 100_000_000).padStart(8, '0')}`,
      primary_email: chance < 0.12 ? `${EMAILS[index % 4]}${index}@mail.example` : null,
      place: pick(PLACES, random()),
      area: null,
      address: pick(STREETS, random()),
      customer_type: chance > 0.97 ? 'vip' : chance > 0.96 ? 'blacklisted' : 'regular',
      tags: chance > 0.9 ? pick(TAGS, random()) : NO_TAGS,
      roles: CUSTOMER,
      sub_status_id: chance > 0.86 ? 3 + (index % 9) : null,
      active: chance < 0.995,
      merged_into: null,
      created_at: created,
      updated_at: created,
    });
  }
  return book;
});
