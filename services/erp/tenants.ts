import { Refusal } from '../core/refusal';
import { Store, table } from '../core/store';
import { addCompany, companies } from './companies';
import type { Person } from './people';
import { people } from './people';
import { type ErpPermission, ROLES } from './permissions';

/** A business with its companies and users. */
export interface Tenant {
  code: string;
  name: string;
  schema: string;
  paused: boolean;
  users: User[];
  /** Records shared by the companies. Each company's books are a store within it. */
  store: Store;
}

export interface User {
  person: Person;
  status: 'active' | 'invited' | 'disabled';
  is_owner: boolean;
  roles: { company_id: number; role_id: number }[];
  /** Categories and projects that the user may post to, by company. An empty list means no restriction. */
  category_locks: Map<number, number[]>;
  project_locks: Map<number, number[]>;
}

/** Clients detect paused tenants by this exact text. */
export const TENANT_PAUSED_MESSAGE = 'This account is paused. Upload your recovery file to reactivate.';

const LOGO = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" rx="12" fill="#fff3bf"/><path d="M32 10l19 11v22L32 54 13 43V21z" fill="#f59f00"/></svg>',
)}`;

const [OWNER, MANAGER, ACCOUNTANT, VIEWER] = [1, 2, 3, 4];

export const tenants = table((store): Tenant[] => {
  const honey = tenant(store, 1, 'SHH', 'Sundarban Honey House');
  addCompany(honey.store, 'Sundarban Honey House', {
    logo_url: LOGO,
    legal_name: 'Sundarban Honey House Ltd.',
    bin_vat: '004512876-0203',
    address: 'House 12, Road 3, Mirpur 10, Dhaka 1216',
    email: 'accounts@honey.example',
    mobile: '01711000012',
    settings: { bkash_number: '01711000012', vendor_wht_tax_code: 'VDS7', ar_credit_check: 'warn' },
  });
  addCompany(honey.store, 'Mouchak Packaging', { logo_url: 'logos/drawn', address: 'Tejgaon, Dhaka' });
  addCompany(honey.store, 'Old Bazar Shop', { active: false });
  const allCompanyIds = honey.store.get(companies).map(({ id }) => id);
  const honeyUsers: [email: string, role: number, more?: Partial<User>][] = [
    ['rahima@honey.example', OWNER, { is_owner: true }],
    ['founder@brimvale.example', MANAGER],
    ['mitu@honey.example', MANAGER],
    ['reset@honey.example', ACCOUNTANT],
    ['invited@honey.example', VIEWER, { status: 'invited' }],
    ['shirin@honey.example', ACCOUNTANT],
    ['jahid@honey.example', MANAGER],
    ['left@honey.example', ACCOUNTANT, { status: 'disabled' }],
  ];
  for (const [email, role, more] of honeyUsers)
    addUser(honey, samplePerson(store, email), role, allCompanyIds, more);

  const padma = tenant(store, 2, 'PCR', 'Padma Crafts');
  const crafts = addCompany(padma.store, 'Padma Crafts');
  addUser(padma, samplePerson(store, 'karim@padma.example'), OWNER, [crafts.id], { is_owner: true });
  addUser(padma, samplePerson(store, 'match@padma.example'), MANAGER, [crafts.id]);

  const meghna = tenant(store, 3, 'MOR', 'Meghna Organics');
  const organics = addCompany(meghna.store, 'Meghna Organics');
  addUser(meghna, samplePerson(store, 'three@brimvale.example'), OWNER, [organics.id], { is_owner: true });
  meghna.paused = true;

  return [honey, padma, meghna];
});

function samplePerson(store: Store, email: string): Person {
  const person = store.get(people).find((one) => one.email === email);
  if (!person) throw new Error(`${email} is no sample person`);
  return person;
}

const tenant = (store: Store, id: number, code: string, name: string): Tenant => ({
  code,
  name,
  schema: `t_${code.toLowerCase()}`,
  paused: false,
  users: [],
  store: new Store(id, store),
});

export function addUser(
  to: Tenant,
  person: Person,
  role_id: number,
  companyIds: number[],
  more?: Partial<User>,
) {
  const user: User = {
    person,
    status: 'active',
    is_owner: false,
    roles: companyIds.map((company_id) => ({ company_id, role_id })),
    category_locks: new Map(),
    project_locks: new Map(),
    ...more,
  };
  to.users.push(user);
  return user;
}

/** Creates a tenant with one company, which has no accounts yet. */
export function createTenant(store: Store, owner: Person, name: string): Tenant {
  const all = store.get(tenants);
  const opened = tenant(store, all.length + 1, `T${all.length + 1}`, name);
  addUser(opened, owner, OWNER, [addCompany(opened.store, name).id], { is_owner: true });
  all.push(opened);
  return opened;
}

export const tenantsOf = (store: Store, person: Person): Tenant[] =>
  store
    .get(tenants)
    .filter(({ users }) => users.some((user) => user.person === person && user.status !== 'disabled'));

/** Tenants in the access token. Each also has another module, which clients have to skip. */
export const entitlementsOf = (store: Store, person: Person) =>
  tenantsOf(store, person).flatMap(({ code, schema }) => [
    { tenant_code: code, schema_name: `${schema}_hr`, module_code: 'HRM' },
    { tenant_code: code, schema_name: schema, module_code: 'ACC' },
  ]);

export const userHasErpPermission = (user: User, permission: ErpPermission): boolean =>
  user.roles.some(({ role_id }) =>
    ROLES.some(({ id, permissions }) => id === role_id && permissions.includes(permission)),
  );

/** Refuses users without a role in the company. */
export function requireRoleInCompany(user: User, companyId: number): void {
  if (!user.is_owner && !user.roles.some(({ company_id }) => company_id === companyId)) {
    throw new Refusal(403, 'You have no role in this company.');
  }
}
