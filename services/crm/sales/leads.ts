import { boundaryTime } from '../../core/days';
import { groupBy } from '../../core/groupBy';
import { Refusal } from '../../core/refusal';
import { type Store, sampleTable } from '../../core/store';
import type { Member } from '../../people';
import { personSearch, phoneKey, readPhone } from '../phones';
import { pick, seededRandom } from '../random';
import { findHeaderRow, mapColumns } from './importFields';
import { readSheets } from './importFiles';
import { BENGALI_NAMES, LATIN_NAMES, STREETS } from './samplePeople';

export const LEAD_STATUSES = [
  { code: 'new', label_bn: 'নতুন' },
  { code: 'interested', label_bn: 'আগ্রহী' },
  { code: 'no_answer', label_bn: 'ফোন ধরেননি' },
  { code: 'not_interested', label_bn: 'আগ্রহী নন' },
];

export type LeadSource = 'campaign' | 'bulk_upload';

/** A potential customer without an order. */
export interface Lead {
  id: number;
  full_name: string;
  primary_phone: string;
  address: string;
  source: LeadSource;
  sub_status: string;
  assignee: number | null;
  created_at: number;
  /** Time of the last change by staff. */
  updated_at: number;
}

type NewLead = Pick<Lead, 'full_name' | 'primary_phone' | 'address' | 'source'>;

export function addLead(company: Store, lead: NewLead): void {
  const all = company.get(leads);
  const now = Date.now();
  const id = company.next('lead', all.at(-1)?.id);
  all.push({ id, ...lead, sub_status: 'new', assignee: null, created_at: now, updated_at: now });
}

export const leads = sampleTable((): Lead[] => {
  const random = seededRandom(31);
  return Array.from({ length: 130 }, (_, index) => ({
    id: index + 1,
    full_name: pick(index % 2 ? LATIN_NAMES : BENGALI_NAMES, random()),
    primary_phone: `019${40_000_000 + index * 7919}`,
    address: index % 4 ? pick(STREETS, random()) : '',
    source: index % 3 ? 'bulk_upload' : 'campaign',
    sub_status: LEAD_STATUSES[index % 5]?.code ?? 'new',
    assignee: index % 6 ? null : 3,
    created_at: Date.now() - (130 - index) * 3_600_000,
    updated_at: Date.now() - (130 - index) * 3_600_000,
  }));
});

interface LeadFilters {
  sub_status?: string | undefined;
  source?: string | undefined;
  assigned_user?: number | 'me' | undefined;
  unassigned?: boolean | undefined;
  q?: string | undefined;
  placed_at_gte?: string | undefined;
  placed_at_lte?: string | undefined;
  status_updated_at_gte?: string | undefined;
  status_updated_at_lte?: string | undefined;
  ordering?: string | undefined;
  show_duplicates?: boolean | undefined;
  sort?: 'sub_status' | undefined;
}

/** Supports the filters of the order lists that make sense without an order. */
export function findLeads(company: Store, user: Member, filters: LeadFilters): Lead[] {
  const { sub_status, source, assigned_user, unassigned, q = '', ordering = '', sort } = filters;
  const all = company.get(leads);
  const wanted = assigned_user === 'me' ? user.user_id : assigned_user;
  const matchesSearch = personSearch(q);
  const phones = filters.show_duplicates && groupBy(all, (lead) => phoneKey(lead.primary_phone));
  const isWithin = (time: number, first: string | undefined, last: string | undefined) =>
    (!first || time >= boundaryTime(first, 'first')) && (!last || time <= boundaryTime(last, 'last'));
  const found = all.filter(
    (lead) =>
      (!sub_status || lead.sub_status === sub_status) &&
      (!source || lead.source === source) &&
      (wanted === undefined || lead.assignee === wanted) &&
      (!unassigned || lead.assignee === null) &&
      isWithin(lead.created_at, filters.placed_at_gte, filters.placed_at_lte) &&
      isWithin(lead.updated_at, filters.status_updated_at_gte, filters.status_updated_at_lte) &&
      (!phones || (phones.get(phoneKey(lead.primary_phone))?.length ?? 0) > 1) &&
      matchesSearch(`${lead.full_name} ${lead.address}`, [lead.primary_phone]),
  );
  // Leads have no price, so they are sorted by age.
  if (!ordering || ordering.startsWith('-')) found.reverse();
  return sort ? found.sort((one, other) => one.sub_status.localeCompare(other.sub_status)) : found;
}

/** Reads names, phones and addresses from an uploaded table, whatever its columns are called. */
export async function readLeads(file: File) {
  const [{ rows }] = await readSheets(file);
  const head = findHeaderRow(rows);
  const people = rows.slice(head);
  const columns = (rows[head - 1] ?? []).map((header, column) => ({
    header,
    samples: people.flatMap((row) => row[column] || []).slice(0, 5),
  }));
  const fields = mapColumns(columns, 'smart', new Map()).map(({ target_field }) => target_field);
  const [name, phone, address] = ['full_name', 'phone', 'address'].map((field) => fields.indexOf(field));
  if (name === undefined || phone === undefined || name < 0 || phone < 0) {
    throw new Refusal(400, 'The columns "name" and "phone" are expected.', 'missing_column');
  }
  return people
    .map((cells) => ({
      full_name: cells[name]?.trim() ?? '',
      primary_phone: readPhone(cells[phone] ?? ''),
      address: cells[address ?? -1]?.trim() ?? '',
    }))
    .filter(({ primary_phone }) => primary_phone);
}
