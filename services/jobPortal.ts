import { notFound, Refusal } from './core/refusal';
import { type Store, table } from './core/store';
import { type Account, accounts } from './people';

/** Records of the hub's job portal. */

export type Kind = 'cv' | 'nid' | 'docs';

export interface Profile {
  headline: string;
  summary: string;
  skills: string[];
  years_experience: number | null;
  location: string;
  education: string;
  phone: string;
  open_to_work: boolean;
  nid_verified: boolean;
  preauth_cv: boolean;
  preauth_nid: boolean;
  preauth_docs: boolean;
}

interface Company {
  id: number;
  slug: string;
  name: string;
  location: string;
  ownerId: number;
  verification_status: 'unverified' | 'requested' | 'verified';
}

interface Posting {
  id: number;
  companyId: number;
  title: string;
  description: string;
  requirements: string;
  location: string;
  work_mode: 'physical' | 'remote' | 'hybrid';
  shift: 'day' | 'night' | 'flexible';
  salary_min: number | null;
  salary_max: number | null;
  deadline: string | null;
  category: number | null;
  status: 'open' | 'closed';
  featured: boolean;
}

interface Application {
  id: number;
  jobId: number;
  accountId: number;
  cover_note: string;
  status: 'submitted' | 'reviewing' | 'shortlisted' | 'rejected' | 'accepted';
}

const OWNER = 1;
const SEEKER = 5;

const profile = (given: Partial<Profile> = {}): Profile => ({
  headline: '',
  summary: '',
  skills: [],
  years_experience: null,
  location: '',
  education: '',
  phone: '',
  open_to_work: false,
  nid_verified: false,
  preauth_cv: false,
  preauth_nid: false,
  preauth_docs: false,
  ...given,
});

export const portal = table(() => ({
  profiles: new Map<number, Profile>([
    [
      SEEKER,
      profile({
        headline: 'Warehouse supervisor',
        skills: ['Stock keeping', 'Packing'],
        years_experience: 4,
        location: 'Gazipur',
        open_to_work: true,
      }),
    ],
  ]),
  experiences: [] as {
    id: number;
    accountId: number;
    company_name: string;
    title: string;
    is_current: boolean;
  }[],
  /** Kinds of uploaded documents, by account. */
  uploads: new Map<number, Kind[]>([[SEEKER, ['cv', 'nid']]]),
  categories: [
    { id: 1, slug: 'sales', name: 'Sales', is_active: true },
    { id: 2, slug: 'warehouse', name: 'Warehouse', is_active: true },
  ],
  companies: [
    {
      id: 1,
      slug: 'sundarban-honey-house',
      name: 'Sundarban Honey House',
      location: 'Dhaka',
      ownerId: OWNER,
      verification_status: 'verified',
    },
  ] as Company[],
  postings: [
    {
      id: 1,
      companyId: 1,
      title: 'Packer',
      description: 'Packs honey jars so that they arrive whole.',
      requirements: 'Careful hands.',
      location: 'Dhaka',
      work_mode: 'physical',
      shift: 'day',
      salary_min: 14000,
      salary_max: 18000,
      deadline: null,
      category: 2,
      status: 'open',
      featured: true,
    },
  ] as Posting[],
  applications: [] as Application[],
  saved: new Set<string>(),
  alerts: [] as { id: number; accountId: number; keyword: string; category: number | null }[],
  requests: [] as {
    id: number;
    companyId: number;
    accountId: number;
    docs: Kind[];
    status: 'pending' | 'approved' | 'declined';
  }[],
  reports: [] as {
    id: number;
    companyId: number;
    accountId: number;
    reason: 'duplicate_name' | 'fraud' | 'claim_ownership' | 'other';
    detail: string;
    status: string;
  }[],
}));

type Portal = ReturnType<typeof jobPortalOf>;
export const jobPortalOf = (store: Store) => store.get(portal);

/** URL slug of a name, which may be Bengali. */
export const slugOf = (name: string) => name.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]+/gu, '-');

export const nextId = (all: readonly { id: number }[]) => Math.max(0, ...all.map(({ id }) => id)) + 1;

export function profileOf(store: Store, accountId: number): Profile {
  const { profiles } = jobPortalOf(store);
  const known = profiles.get(accountId) ?? profile();
  profiles.set(accountId, known);
  return known;
}

/** Deletes everything that others can see of a person, when the account is deleted. */
export function deleteJobPortalData(store: Store, accountId: number): void {
  const all = jobPortalOf(store);
  const isOfOtherAccount = (one: { accountId: number }) => one.accountId !== accountId;
  all.profiles.delete(accountId);
  all.uploads.delete(accountId);
  all.experiences = all.experiences.filter(isOfOtherAccount);
  all.applications = all.applications.filter(isOfOtherAccount);
}

export function personOf(store: Store, accountId: number): Account {
  const person = store.get(accounts).find(({ id }) => id === accountId);
  if (!person) throw notFound('Account');
  return person;
}

/** Finds a company of the account. Others get a 404. */
export function ownCompany(store: Store, accountId: number, slug = ''): Company {
  const company = jobPortalOf(store).companies.find((one) => one.slug === slug);
  if (!company || company.ownerId !== accountId) throw notFound('Company');
  return company;
}

/** Whether a company may see a document: either everyone may, or the applicant has granted access. */
export function hasDocumentAccess(store: Store, companyId: number, accountId: number, kind: Kind): boolean {
  const isForAll = profileOf(store, accountId)[`preauth_${kind}`];
  return (
    isForAll ||
    jobPortalOf(store).requests.some(
      (request) =>
        request.companyId === companyId &&
        request.accountId === accountId &&
        request.status === 'approved' &&
        request.docs.includes(kind),
    )
  );
}

export function applicationOf(store: Store, company: Company, id: number): Application {
  const all = jobPortalOf(store);
  const found = all.applications.find((one) => one.id === id);
  const job = all.postings.find((one) => one.id === found?.jobId);
  if (!found || job?.companyId !== company.id) throw notFound('Application');
  return found;
}

export function postingJson(all: Portal, job: Posting) {
  const { companyId: _, ...fields } = job;
  return { ...fields, applicant_count: all.applications.filter(({ jobId }) => jobId === job.id).length };
}

export function jobListItemJson(all: Portal, job: Posting) {
  const company = all.companies.find(({ id }) => id === job.companyId);
  return {
    ...postingJson(all, job),
    company_name: company?.name ?? '',
    company_verified: company?.verification_status === 'verified',
    category_name: all.categories.find(({ id }) => id === job.category)?.name ?? '',
  };
}

export function jobOf(store: Store, id: number): Posting {
  const job = jobPortalOf(store).postings.find((one) => one.id === id);
  if (!job) throw notFound('Job');
  return job;
}

export function applicantJson(store: Store, { id, accountId }: Application) {
  const { full_name } = personOf(store, accountId);
  const { headline } = profileOf(store, accountId);
  return { application_id: id, account_id: accountId, full_name: full_name ?? '', photo: '', headline };
}

export function employmentOf(store: Store, accountId: number) {
  const all = jobPortalOf(store);
  const memberships = all.applications
    .filter((one) => one.accountId === accountId && one.status === 'accepted')
    .map(({ id, jobId }) => {
      const job = jobOf(store, jobId);
      return {
        id,
        company_name: jobListItemJson(all, job).company_name,
        title: job.title,
        shift: job.shift,
        hours_per_day: 8,
        work_mode: job.work_mode,
      };
    });
  const declared = all.experiences
    .filter((one) => one.accountId === accountId)
    .map(({ accountId: _, ...experience }) => experience);
  const count = memberships.length + declared.filter(({ is_current }) => is_current).length;
  return {
    status: count > 0 ? 'employed' : 'seeking',
    company_count: count,
    verified_memberships: memberships,
    self_declared: declared,
  };
}

/** A small text file in place of the uploaded document. */
export function documentFile(store: Store, accountId: number, kind: Kind): Response {
  if (!jobPortalOf(store).uploads.get(accountId)?.includes(kind)) throw notFound('Document');
  const text = `${kind.toUpperCase()} of ${personOf(store, accountId).full_name}`;
  return new Response(text, {
    headers: { 'Content-Type': 'text/plain;charset=utf-8', 'Cache-Control': 'no-store' },
  });
}

export const refuseDuplicate = (isThere: boolean, what: string) => {
  if (isThere) throw new Refusal(409, `${what} is there already.`);
};
