import { type Store, table } from './core/store';

/** A product linked to an account. The CRM is linked separately for each company. */
export type LinkedProduct = 'erp' | 'customer' | 'tessel' | { crm: number } | { module: string };

/** A platform account, used to sign in to the account hub. */
export interface Account {
  id: number;
  email: string;
  password: string;
  full_name: string;
  /** As entered at sign-up. */
  business_name?: string;
  /** The product that the user signed up for, if any. */
  product?: 'erp' | 'crm' | undefined;
  phone: string;
  email_verified: boolean;
  must_change_password: boolean;
  mfa: { secret: string; backup_codes: string[] } | null;
  recovery_email: string | null;
  recovery_email_verified?: boolean;
  is_platform_staff: boolean;
  hidden_products: string[];
  /** Products that are linked to the account. */
  links: LinkedProduct[];
  deleted?: boolean;
}

/** A member of a company's staff. */
export interface Member {
  user_id: number;
  account_id: number;
  full_name: string;
  email: string;
  role: string;
  avatar_url: string;
  contact_number: string;
  about: string;
  gender: string;
  designation: string;
  department: string;
  joining_date: string;
}

/** A customer of the companies. */
export interface Consumer {
  id: number;
  phone: string;
  /** Additional phone numbers whose orders are shown as well. */
  phones: { id: number; phone: string }[];
  email: string | null;
  password: string | null;
  full_name: string;
  address: string;
  photo: Blob | null;
  /** The platform account that can open the portal by hand-off. */
  account_id: number | null;
  deleted?: boolean;
}

export interface Company {
  tenant_id: number;
  name: string;
  code: string;
  store_url: string;
  logo_url: string;
}

/** Password of every sample person. */
export const SAMPLE_PASSWORD = 'brimvale-demo';
/** The authenticator code that the sample accounts with a second factor accept. */
export const SAMPLE_MFA_CODE = '246810';

const COMPANIES: Company[] = [
  company(1, 'Sundarban Honey House', 'SHH'),
  company(2, 'Padma Crafts', 'PCR'),
  company(3, 'Meghna Organics', ''),
];

function company(tenant_id: number, name: string, code: string): Company {
  return { tenant_id, name, code, store_url: '', logo_url: '' };
}

type Seed = Partial<Account> & Pick<Account, 'email' | 'full_name'> & { note: string };

/** One account for each state that the apps handle differently. */
const ACCOUNTS: Seed[] = [
  {
    email: 'rahima@honey.example',
    full_name: 'Rahima Akter',
    note: 'owner, all products linked',
    business_name: 'Sundarban Honey House',
    // A number with orders, so that her consumer portal isn't empty.
    phone: '01711000012',
    links: ['erp', 'customer', 'tessel', { crm: 1 }],
  },
  {
    email: 'founder@brimvale.example',
    full_name: 'Farhan Kabir',
    note: 'platform staff, CRM role founder',
    is_platform_staff: true,
    links: ['erp', { crm: 1 }, { module: 'school' }],
  },
  {
    email: 'arif@honey.example',
    full_name: 'Arif Hossain',
    note: 'agent with few permissions',
    links: [{ crm: 1 }],
  },
  {
    email: 'poly@honey.example',
    full_name: 'Poly Begum',
    note: 'sees approved orders only',
    links: [{ crm: 1 }],
  },
  {
    email: 'karim@padma.example',
    full_name: 'Karim Uddin',
    note: 'owner of a second company',
    links: [{ crm: 2 }],
  },
  {
    email: 'mitu@honey.example',
    full_name: 'Mitu Saha',
    note: `second factor, code ${SAMPLE_MFA_CODE}`,
    mfa: { secret: 'JBSWY3DPEHPK3PXP', backup_codes: ['a1b2c3d4e5', 'f6g7h8i9j0'] },
    links: [{ crm: 1 }],
  },
  { email: 'nobody@brimvale.example', full_name: 'Nabila Rahman', note: 'no products', links: [] },
  {
    email: 'unverified@brimvale.example',
    full_name: 'Imran Sheikh',
    note: 'e-mail not verified',
    email_verified: false,
    links: [],
  },
  {
    email: 'reset@honey.example',
    full_name: 'Rafi Mahmud',
    note: 'must change the password',
    must_change_password: true,
    links: [{ crm: 1 }],
  },
  {
    email: 'three@brimvale.example',
    full_name: 'Tania Islam',
    note: 'three CRM workspaces',
    links: [{ crm: 1 }, { crm: 2 }, { crm: 3 }],
  },
  {
    email: 'match@padma.example',
    full_name: 'Mahbub Alam',
    note: 'a CRM match not linked yet',
    phone: '01711000003',
    links: [],
  },
  {
    email: 'invited@honey.example',
    full_name: 'Sadia Noor',
    note: 'signs in, but has to verify the e-mail before opening anything',
    email_verified: false,
    links: ['erp'],
  },
];

/** Role and company of the sample accounts in the CRM. */
const MEMBERS: [email: string, tenantId: number, role: string, designation: string][] = [
  ['rahima@honey.example', 1, 'owner', 'Owner'],
  ['founder@brimvale.example', 1, 'founder', 'Platform staff'],
  ['arif@honey.example', 1, 'agent', 'Order agent'],
  ['poly@honey.example', 1, 'packer', 'Packing'],
  ['mitu@honey.example', 1, 'admin', 'Manager'],
  ['reset@honey.example', 1, 'admin', 'Accounts'],
  ['three@brimvale.example', 1, 'admin', 'Adviser'],
  ['karim@padma.example', 2, 'owner', 'Owner'],
  ['three@brimvale.example', 2, 'admin', 'Adviser'],
  ['match@padma.example', 2, 'admin', 'Manager'],
  ['three@brimvale.example', 3, 'owner', 'Owner'],
];

export const companies = table(() => structuredClone(COMPANIES));

export const accounts = table(() =>
  ACCOUNTS.map(
    ({ note: _, ...seed }, index): Account => ({
      id: index + 1,
      password: SAMPLE_PASSWORD,
      phone: `0171234${String(5601 + index)}`,
      email_verified: true,
      must_change_password: false,
      mfa: null,
      recovery_email: null,
      is_platform_staff: false,
      hidden_products: [],
      links: [],
      ...structuredClone(seed),
    }),
  ),
);

export function accountByEmail(store: Store, typed: string): Account | undefined {
  const email = typed.trim().toLowerCase();
  return store.get(accounts).find((one) => one.email === email && !one.deleted);
}

export const consumers = table((store): Consumer[] => [
  consumer(1, '01711000001', {
    full_name: 'Nusrat Jahan',
    email: 'nusrat@mail.example',
    password: SAMPLE_PASSWORD,
  }),
  consumer(2, '01711000002', {
    full_name: 'Saiful Islam',
    email: 'saiful@mail.example',
    password: SAMPLE_PASSWORD,
  }),
  consumer(3, '01711000003', {}),
  ...store
    .get(accounts)
    .filter(({ links }) => links.includes('customer'))
    .map(({ id, phone, full_name }) => consumer(100 + id, phone, { full_name, account_id: id })),
]);

function consumer(id: number, phone: string, known: Partial<Consumer>): Consumer {
  return {
    id,
    phone,
    phones: [],
    email: null,
    password: null,
    full_name: '',
    address: '',
    photo: null,
    account_id: null,
    ...known,
  };
}

/** The consumer with this phone number, created on the first sign-in. */
export function consumerByPhone(store: Store, phone: string): Consumer {
  const all = store.get(consumers);
  const known = all.find((one) => one.phone === phone && !one.deleted);
  if (known) return known;
  const created = consumer(store.next('consumer', Math.max(...all.map(({ id }) => id))), phone, {});
  all.push(created);
  return created;
}

/** The consumer that belongs to a platform account. */
export function consumerOf(store: Store, account: Account): Consumer {
  const linked = store
    .get(consumers)
    .find(({ account_id, deleted }) => account_id === account.id && !deleted);
  const found = linked ?? consumerByPhone(store, account.phone);
  found.account_id = account.id;
  return found;
}

/** Company of each member of staff, which defines their permissions. */
const employers = new WeakMap<Member, Store>();

/** Has to be called for every new member of staff. */
export function setEmployer<Person extends Member>(company: Store, member: Person): Person {
  employers.set(member, company);
  return member;
}

export function employerOf(member: Member): Store {
  const company = employers.get(member);
  if (!company) throw new Error(`${member.email} is on nobody's staff`);
  return company;
}

/** Staff who can sign in. */
export const members = table((company) => {
  const known = company.platform?.get(accounts) ?? [];
  return MEMBERS.filter(([, tenantId]) => tenantId === company.tenantId).flatMap(
    ([email, , role, designation], index): Member[] => {
      const account = known.find((one) => one.email === email);
      return account
        ? [
            setEmployer(company, {
              user_id: index + 1,
              account_id: account.id,
              full_name: account.full_name,
              email,
              role,
              avatar_url: '',
              contact_number: account.phone,
              about: '',
              gender: '',
              designation,
              department: '',
              joining_date: '2025-01-05',
            }),
          ]
        : [];
    },
  );
});

/** Sample accounts, listed when the server starts. */
export const samplePeople = ACCOUNTS.map(({ email, note }) => ({ email, note }));

/** The companies whose CRM an account opens. */
export const crmLinks = ({ links }: Account): number[] =>
  links.flatMap((link) => (typeof link === 'object' && 'crm' in link ? [link.crm] : []));
