import { isoTime } from '../../core/days';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import type { Member } from '../../people';
import { byId } from '../byId';
import { colleague } from '../staff/staff';
import { contacts } from './contacts';
import { isFilled } from './csv';
import { bareHeader, findHeaderRow, IMPORT_FIELDS, mapColumns, type RememberedFields } from './importFields';
import { readSheets, type Sheet } from './importFiles';
import { type DuplicateAction, importRow, type Outcome } from './importOrders';
import { type ImportRow, productsByName, readRows } from './importRows';
import { bucketsOf, dataQueues } from './salesBuckets';

/** Importing orders from a merchant's file, from the upload to the board. */

type Mapping = ReturnType<typeof mapColumns>;
type Status =
  'uploaded' | 'mapped' | 'validated' | 'processing' | 'completed' | 'completed_with_errors' | 'cancelled';

interface ImportJob {
  id: number;
  status: Status;
  file: { name: string; size: number; type: string };
  sheets: Sheet[];
  sheet: Sheet;
  header_row_index: number;
  mode: 'smart' | 'strict';
  target_bucket: string;
  profile_id: number | undefined;
  mapping: Mapping;
  rows: ImportRow[];
  actions: Record<string, DuplicateAction>;
  done: number;
  total: number;
  outcomes: Record<Outcome, number>;
  created_contacts: number;
  created_at: number;
  created_by: number;
}

interface Profile {
  id: number;
  name: string;
  is_default: boolean;
  mappings: { source_header: string; target_field: string; confidence: number }[];
}

const jobs = table((): ImportJob[] => []);
export const importProfiles = table((): Profile[] => []);
/** Fields that users chose for columns, reused for later files. */
const remembered = table(() => new Map<string, string>());

const MAX_BYTES = 25 * 1024 ** 2;
const MAX_ROWS = 10_000;
/** Imports up to this size finish within the request. */
const SMALL = 200;

export const importJob = (company: Store, id: number): ImportJob => byId(company.get(jobs), id, 'Import');
/** The latest first. */
export const importHistory = (company: Store): ImportJob[] => [...company.get(jobs)].reverse();

export async function createImport(
  company: Store,
  user: Member,
  upload: { file: File; target_bucket: string; mode: 'smart' | 'strict'; profile_id?: number | undefined },
): Promise<ImportJob> {
  const { file, target_bucket, mode, profile_id } = upload;
  checkBucket(company, target_bucket);
  if (file.size > MAX_BYTES) throw new Refusal(413, 'The file is larger than 25 MB.', 'file_too_large');
  const sheets = await readSheets(file);
  const [sheet] = sheets;
  const all = company.get(jobs);
  const job: ImportJob = {
    id: company.next('import'),
    status: 'uploaded',
    file: { name: file.name, size: file.size, type: file.name.split('.').at(-1)?.toLowerCase() ?? '' },
    sheets,
    sheet,
    header_row_index: findHeaderRow(sheet.rows),
    mode,
    target_bucket,
    profile_id,
    mapping: [],
    rows: [],
    actions: {},
    done: 0,
    total: 0,
    outcomes: { created: 0, updated: 0, skipped: 0, failed: 0 },
    created_contacts: 0,
    created_at: Date.now(),
    created_by: user.user_id,
  };
  checkLength(job);
  all.push(job);
  return job;
}

export function checkBucket(company: Store, code: string): void {
  const places = [
    ...bucketsOf(company, 'upselling'),
    ...bucketsOf(company, 'tellysales'),
    ...company.get(dataQueues),
  ];
  if (!places.some((place) => place.code === code)) throw notFound('Bucket');
}

const headersOf = ({ sheet, header_row_index }: ImportJob): string[] => {
  const cells = sheet.rows[header_row_index - 1] ?? [];
  // Columns are identified by their heading, so repeated headings get a number.
  return cells.map((cell, index) =>
    !cell || cells.indexOf(cell) === index ? cell : `${cell} (${index + 1})`,
  );
};
const bodyOf = ({ sheet, header_row_index }: ImportJob) => sheet.rows.slice(header_row_index);
const filledRows = (job: ImportJob): number => bodyOf(job).filter(isFilled).length;

function checkLength(job: ImportJob): void {
  const count = filledRows(job);
  if (count > MAX_ROWS) {
    const found = count.toLocaleString('en');
    throw new Refusal(400, `The sheet has ${found} rows; 10,000 can be imported at a time.`, 'too_many_rows');
  }
}

export function analyzeImport(company: Store, job: ImportJob): ImportJob {
  checkOpen(job);
  const body = bodyOf(job);
  const columns = headersOf(job).flatMap((header, column) => {
    const samples = body.slice(0, 200).flatMap((row) => row[column] || []);
    return header ? [{ header, samples: samples.slice(0, 5) }] : [];
  });
  job.mapping = mapColumns(columns, job.mode, knownColumns(company, job));
  job.rows = [];
  job.status = 'mapped';
  return job;
}

function knownColumns(company: Store, { profile_id }: ImportJob): RememberedFields {
  const profile = company.get(importProfiles).find(({ id }) => id === profile_id);
  const named = profile?.mappings.map(
    ({ source_header, target_field }) => [bareHeader(source_header), target_field] as const,
  );
  return new Map([...company.get(remembered), ...(named ?? [])]);
}

/** Changes the sheet, the header row or the saved mapping, and maps the columns again. */
export function changeImport(
  company: Store,
  job: ImportJob,
  change: {
    selected_sheet?: string | undefined;
    header_row_index?: number | undefined;
    profile_id?: number | undefined;
  },
): ImportJob {
  checkOpen(job);
  const { selected_sheet, header_row_index, profile_id } = change;
  const next = { ...job };
  if (selected_sheet !== undefined) {
    const sheet = job.sheets.find(({ name }) => name === selected_sheet);
    if (!sheet) throw notFound('Sheet');
    Object.assign(next, { sheet, header_row_index: findHeaderRow(sheet.rows) });
  }
  if (header_row_index !== undefined) {
    if (!isFilled(job.sheet.rows[header_row_index - 1] ?? [])) {
      throw new Refusal(400, `Row ${header_row_index} is empty.`, 'empty_row');
    }
    next.header_row_index = header_row_index;
  }
  if (profile_id !== undefined) next.profile_id = byId(company.get(importProfiles), profile_id, 'Profile').id;
  checkLength(next);
  return analyzeImport(company, Object.assign(job, next));
}

export function mapImport(company: Store, job: ImportJob, mapping: Mapping, remember: boolean): ImportJob {
  checkOpen(job);
  const fields = mapping.flatMap(({ target_field }) => target_field ?? []);
  const twice = IMPORT_FIELDS.find(({ key }) => fields.indexOf(key) !== fields.lastIndexOf(key));
  if (twice) throw new Refusal(400, `Two columns are mapped to ${twice.label_en}.`, 'field_mapped_twice');
  if (remember) {
    for (const { source_header, target_field, status } of mapping) {
      if (status !== 'manual') continue;
      if (target_field) company.get(remembered).set(bareHeader(source_header), target_field);
    }
  }
  return Object.assign(job, { mapping, rows: [], status: 'mapped' });
}

export function validateImport(company: Store, job: ImportJob): ImportJob {
  checkOpen(job);
  const { mapping, header_row_index } = job;
  const rows = readRows(company, {
    headers: headersOf(job),
    rows: bodyOf(job),
    firstRow: header_row_index + 1,
    mapping,
  });
  return Object.assign(job, { rows, status: 'validated' });
}

const isFinal = ({ status }: ImportJob): boolean => status.startsWith('completed') || status === 'cancelled';

function checkOpen(job: ImportJob): void {
  if (isFinal(job) || job.status === 'processing') {
    throw new Refusal(409, 'This import has been started already. Upload the file again.', 'import_started');
  }
}

export const filterImportRows = ({ rows }: ImportJob, filter: string): ImportRow[] =>
  filter === 'all' ? rows : rows.filter(({ status }) => status === filter);

/** `valid` imports the rows without errors, `all` also those whose errors only lose a value. */
export async function executeImport(
  company: Store,
  user: Member,
  job: ImportJob,
  scope: 'valid' | 'all',
  actions: Record<string, DuplicateAction>,
): Promise<ImportJob> {
  checkOpen(job);
  const missing = missingFields(job);
  if (missing.length) throw new Refusal(400, `${missing.join(', ')} must be mapped.`, 'missing_field');
  if (job.status !== 'validated') throw new Refusal(409, 'Check the rows first.', 'not_validated');
  const chosen = job.rows.filter(
    ({ status, isUnusable }) => status !== 'error' || (scope === 'all' && !isUnusable),
  );
  Object.assign(job, { status: 'processing', actions, total: chosen.length });
  const goods = productsByName(company);

  const work = async () => {
    for (const row of chosen) {
      if (job.status === 'cancelled') return;
      const outcome = importRow(company, user, goods, row, {
        action: actions[row.row_number] ?? 'skip',
        bucket: job.target_bucket,
        onContact: () => {
          job.created_contacts += 1;
        },
      });
      job.outcomes[outcome] += 1;
      job.done += 1;
      // Lets other requests run in between.
      if (chosen.length > SMALL && job.done % 50 === 0) await new Promise((next) => setTimeout(next, 60));
    }
    job.status = job.rows.some(isFailed) ? 'completed_with_errors' : 'completed';
  };
  const working = work();
  if (chosen.length <= SMALL) await working;
  return job;
}

const isFailed = ({ status }: ImportRow): boolean => status === 'error';

/** Rows that were already imported are kept. */
export function cancelImport(job: ImportJob): ImportJob {
  if (job.status.startsWith('completed')) {
    throw new Refusal(409, 'This import is finished already.', 'import_finished');
  }
  return Object.assign(job, { status: 'cancelled' });
}

/** Failed rows as in the file, with the reason in the last column. */
export function failedRows(job: ImportJob): string[][] {
  const headers = headersOf(job).filter(Boolean);
  return [
    ['Row', ...headers, 'Problem'],
    ...job.rows
      .filter(isFailed)
      .map(({ row_number, raw_data, problems }) => [
        String(row_number),
        ...headers.map((header) => raw_data[header] ?? ''),
        problems.map(({ problem }) => problem).join('; '),
      ]),
  ];
}

export function createProfile(company: Store, profile: Pick<Profile, 'name' | 'mappings'>): Profile {
  const all = company.get(importProfiles);
  const created = { id: company.next('importProfile'), is_default: false, ...profile };
  all.push(created);
  return created;
}

const missingFields = ({ mapping }: ImportJob): string[] =>
  IMPORT_FIELDS.filter(
    ({ key, required }) => required && !mapping.some(({ target_field }) => target_field === key),
  ).map(({ label_en }) => label_en);

export function importJson(company: Store, job: ImportJob) {
  return {
    id: job.id,
    status: job.status,
    file_name: job.file.name,
    file_size: job.file.size,
    file_type: job.file.type,
    sheet_names: job.sheets.map(({ name }) => name),
    selected_sheet: job.sheet.name,
    header_row_index: job.header_row_index,
    detected_columns: headersOf(job).filter(Boolean),
    mapping: job.mapping,
    mappable_fields: IMPORT_FIELDS.map(({ key, label_en, label_bn }) => ({ key, label_en, label_bn })),
    counts: countsOf(company, job),
    target_bucket: job.target_bucket,
    mode: job.mode,
    created_at: isoTime(job.created_at),
    created_by: job.created_by,
    created_by_name: colleague(company, job.created_by)?.full_name ?? '',
    settings_snapshot: { row_duplicate_actions: job.actions },
  };
}

function countsOf(company: Store, job: ImportJob) {
  const { mapping, rows, outcomes } = job;
  const mapped = (status: string) => mapping.filter((one) => one.status === status).length;
  const inState = (status: string) => rows.filter((row) => row.status === status).length;
  const columns = {
    detected_rows: filledRows(job),
    total_columns: mapping.length,
    auto_mapped: mapped('auto_matched'),
    needs_review: mapping.filter(({ requires_review }) => requires_review).length,
    ignored: mapped('ignored'),
    not_mapped: mapped('not_mapped'),
    missing_required_fields: missingFields(job),
  };
  if (rows.length === 0) return columns;
  return {
    ...columns,
    total_rows: rows.length,
    valid: inState('valid'),
    warning: inState('warning'),
    error: inState('error'),
    duplicate: inState('duplicate'),
    ...countKnownAndNew(company, rows),
    imported: outcomes.created,
    created_orders: outcomes.created,
    updated_existing: outcomes.updated,
    skipped: outcomes.skipped,
  };
}

/** Number of known and new customers and products in the rows, each counted once. */
const countKnownAndNew = (company: Store, rows: readonly ImportRow[]) => {
  const sound = rows.filter((row) => !isFailed(row)).map(({ normalized_data }) => normalized_data);
  const goods = productsByName(company);
  const people = [...new Set(sound.map(({ phone }) => phone))];
  const skus = [...new Set(sound.map(({ product_sku }) => product_sku.toLowerCase()))];
  const known = people.filter((phone) => company.get(contacts).byPhone(phone)).length;
  const matched = skus.filter((sku) => goods.has(sku)).length;
  return {
    existing_customers: known,
    new_customers: people.length - known,
    matched_products: matched,
    unmatched_products: skus.length - matched,
    new_products: skus.length - matched,
  };
};

export const executionJson = (company: Store, job: ImportJob) => ({
  async: job.status === 'processing',
  task_id: `import-${job.id}`,
  status: job.status,
  created_orders: job.outcomes.created,
  updated_existing: job.outcomes.updated,
  created_contacts: job.created_contacts,
  skipped: job.outcomes.skipped,
  counts: countsOf(company, job),
});

export const progressJson = (company: Store, job: ImportJob) => ({
  status: job.status,
  progress: { done: job.done, total: job.total },
  counts: countsOf(company, job),
  result: isFinal(job) ? executionJson(company, job) : null,
});
