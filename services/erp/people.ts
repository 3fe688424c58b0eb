import { type Store, table } from '../core/store';
import { type Account, accountByEmail, SAMPLE_PASSWORD } from '../people';

/** A person's ERP login. Linked to the platform account with the same e-mail address, if there is one. */
export interface Person {
  id: number;
  /** The linked platform account. */
  account_id: number | null;
  full_name: string;
  email: string;
  phone: string | null;
  password: string;
  is_platform_staff: boolean;
  second_factor: { secret: string; backup_codes: string[] } | null;
  deleted?: boolean;
}

const SECOND_FACTOR = { secret: 'GEZDGNBVGY3TQOJQ', backup_codes: ['k7m2-p9x4', 'r3t8-w5z1'] };

/** People without a platform account can only sign in to the ERP directly. */
const PEOPLE: [email: string, full_name: string, more?: Partial<Person>][] = [
  ['rahima@honey.example', 'Rahima Akter'],
  ['founder@brimvale.example', 'Farhan Kabir', { is_platform_staff: true }],
  ['mitu@honey.example', 'Mitu Saha'],
  ['reset@honey.example', 'Rafi Mahmud'],
  ['invited@honey.example', 'Sadia Noor'],
  ['shirin@honey.example', 'Shirin Sultana'],
  ['jahid@honey.example', 'Jahid Hasan', { second_factor: SECOND_FACTOR }],
  ['left@honey.example', 'Monir Hossain'],
  ['karim@padma.example', 'Karim Uddin'],
  ['match@padma.example', 'Mahbub Alam'],
  ['three@brimvale.example', 'Tania Islam'],
  ['alone@brimvale.example', 'Sumon Ali'],
];

export const people = table((store) =>
  PEOPLE.map(
    ([email, full_name, more], index): Person => ({
      id: index + 1,
      account_id: accountByEmail(store, email)?.id ?? null,
      full_name,
      email,
      phone: `0181234${5601 + index}`,
      password: SAMPLE_PASSWORD,
      is_platform_staff: false,
      second_factor: null,
      ...structuredClone(more),
    }),
  ),
);

export function personByEmail(store: Store, typed: string): Person | undefined {
  const email = typed.trim().toLowerCase();
  return store.get(people).find((one) => one.email === email && !one.deleted);
}

export function addPerson(
  store: Store,
  fields: Partial<Person> & Pick<Person, 'email' | 'full_name'>,
): Person {
  const all = store.get(people);
  const person: Person = {
    id: all.length + 1,
    account_id: null,
    phone: null,
    password: crypto.randomUUID(),
    is_platform_staff: false,
    second_factor: null,
    ...fields,
  };
  all.push(person);
  return person;
}

/** The ERP login of a platform account, created on the first visit. */
export function personOf(
  store: Store,
  { id: account_id, email, full_name, phone, is_platform_staff }: Account,
): Person {
  const existing = store.get(people).find((one) => one.account_id === account_id && !one.deleted);
  if (existing) return existing;
  const person =
    personByEmail(store, email) ?? addPerson(store, { email, full_name, phone, is_platform_staff });
  person.account_id = account_id;
  return person;
}
