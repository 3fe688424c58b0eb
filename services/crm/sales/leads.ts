import { Refusal } from '../../core/refusal';
import { table } from '../../core/store';
import { BENGALI_NAMES, LATIN_NAMES, STREETS } from '../orders/samplePeople';
import { pick, seededRandom } from '../random';
import { readCsv } from './csv';

export const LEAD_STATUSES = [
  { code: 'new', label_bn: 'নতুন' },
  { code: 'interested', label_bn: 'আগ্রহী' },
  { code: 'no_answer', label_bn: 'ফোন ধরেননি' },
  { code: 'not_interested', label_bn: 'আগ্রহী নন' },
];

export type LeadSource = 'campaign' | 'bulk_upload';

/** Somebody who may become a customer. */
export interface Lead {
  id: number;
  full_name: string;
  primary_phone: string;
  address: string;
  source: LeadSource;
  sub_status: string;
  assignee: number | null;
  created_at: number;
}

export const leads = table((company): Lead[] => {
  if (company.tenantId !== 1) return [];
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
  }));
});

/** Reads names, phones and addresses from an uploaded table. */
export async function readLeads(file: File) {
  if (!/\.csv$/i.test(file.name)) {
    throw new Refusal(
      415,
      'This file cannot be read here. Save it as CSV and try again.',
      'unsupported_file',
    );
  }
  const [headings = [], ...rows] = readCsv(await file.text());
  const names = headings.map((heading) => heading.trim().toLowerCase());
  const column = (...known: string[]) => names.findIndex((name) => known.includes(name));
  const [name, phone, address] = [
    column('full_name', 'name'),
    column('primary_phone', 'phone'),
    column('address'),
  ];
  if (name < 0 || phone < 0) {
    throw new Refusal(400, 'The columns "name" and "phone" are expected.', 'missing_column');
  }
  return rows
    .map((cells) => ({
      full_name: cells[name]?.trim() ?? '',
      primary_phone: cells[phone]?.trim() ?? '',
      address: cells[address]?.trim() ?? '',
    }))
    .filter(({ primary_phone }) => primary_phone);
}
