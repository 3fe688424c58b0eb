import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery } from '../../../common/office/calls/query';
import { saveFile } from '../files';
import { orderKeys } from '../orders/orders';
import { get, patch, post, put } from '../request';
import { contactKeys } from './contacts';

/** Orders from a spreadsheet: the service reads it, proposes what each column means, and imports the rows. */

export const SMART_IMPORT_STEPS = [
  'upload',
  'analyze',
  'mapping',
  'review',
  'preview',
  'duplicates',
  'confirm',
  'progress',
  'result',
] as const;

export interface FieldCandidate {
  target_field: string | null;
  confidence?: number;
  confidence_percent?: number;
  reasons?: string[];
}

export interface ColumnMapping extends FieldCandidate {
  source_header: string;
  source_header_normalized?: string;
  /** The name to show for the column. */
  uploaded_column?: string;
  status: string;
  confidence_band?: string;
  requires_review?: boolean;
  match_method?: string;
  sample_values?: string[];
  candidates?: FieldCandidate[];
  /** The former name of `candidates`. */
  candidate_fields?: FieldCandidate[];
}

export interface ImportProfile {
  id: number;
  name: string;
  is_default?: boolean;
  mappings?: Pick<
    ColumnMapping,
    'source_header' | 'source_header_normalized' | 'target_field' | 'confidence'
  >[];
}

export type ImportCounts = Record<string, unknown> & { missing_required_fields?: string[] };

export interface SmartImportJob {
  id: number;
  status: string;
  file_name: string;
  file_size: number;
  file_type: string;
  sheet_names: string[];
  selected_sheet: string | null;
  header_row_index: number;
  detected_columns: string[];
  mapping: ColumnMapping[];
  mappable_fields: { key: string; label_en: string; label_bn: string }[];
  counts: ImportCounts;
  target_bucket: string;
  mode: ImportMode;
  created_at: string;
  created_by: number;
  created_by_name: string;
  settings_snapshot?: { row_duplicate_actions?: DuplicateActions };
}

export type ImportMode = 'smart' | 'strict';
export type PreviewFilter = 'all' | 'valid' | 'warning' | 'error' | 'duplicate';
export type DuplicateAction = 'skip' | 'update' | 'create_new' | 'review';
/** By row number. */
export type DuplicateActions = Record<string, DuplicateAction>;

export interface ImportPreviewRow {
  row_number: number;
  status: string;
  /** By header of the file. */
  raw_data: Record<string, unknown>;
  /** By field. */
  normalized_data: Record<string, unknown>;
  problems: { problem: string }[];
}

export interface ImportPreview {
  rows: ImportPreviewRow[];
  /** The number of rows that match the filter. */
  total: number;
  job: SmartImportJob;
}

export interface ImportExecution {
  /** True if the import continues in the background. */
  async?: boolean;
  task_id?: string;
  status: string;
  created_orders?: number;
  updated_existing?: number;
  created_contacts?: number;
  skipped?: number;
  counts?: ImportCounts;
}

export interface ImportProgress {
  status: string;
  progress: { done: number; total: number };
  counts?: ImportCounts;
  result?: ImportExecution | null;
}

const IMPORT = '/api/v1/contacts/smart-import/';
const jobPath = (id: number) => `${IMPORT}jobs/${id}/`;

/** The maximum number of rows in a preview. */
const PREVIEW_SIZE = 50;

const importKeys = {
  job: (id: number) => ['smart-import', 'job', id],
  rows: (id: number) => ['smart-import', 'rows', id],
  progress: (id: number) => ['smart-import', 'progress', id],
  profiles: () => ['smart-import', 'profiles'],
  history: () => ['smart-import', 'history'],
};

const listProfiles = async () => (await get<{ results: ImportProfile[] }>(`${IMPORT}profiles/`)).results;
const getImportJob = (id: number) => get<SmartImportJob>(jobPath(id));
const getProgress = (id: number) => get<ImportProgress>(`${jobPath(id)}progress/`);

export const importQueries = {
  job: (id: number) => queryOptions({ queryKey: importKeys.job(id), queryFn: () => getImportJob(id) }),
  /** The first rows of a filter, and how many there are. */
  rows: (id: number, filter: PreviewFilter) =>
    queryOptions({
      queryKey: [...importKeys.rows(id), filter],
      queryFn: () => get<ImportPreview>(previewPath(id, filter)),
    }),
  progress: (id: number) =>
    queryOptions({ queryKey: importKeys.progress(id), queryFn: () => getProgress(id) }),
  profiles: () =>
    queryOptions({
      queryKey: importKeys.profiles(),
      queryFn: listProfiles,
    }),
  /** The latest first. */
  history: () =>
    queryOptions({
      queryKey: importKeys.history(),
      queryFn: async () => (await get<{ results: SmartImportJob[] }>(`${IMPORT}history/`)).results,
    }),
};

const previewPath = (id: number, filter: PreviewFilter) =>
  `${jobPath(id)}preview/${buildQuery({
    filter: always(filter),
    page: always(1),
    page_size: always(PREVIEW_SIZE),
  })}`;

export const isImportFinished = (status: string) =>
  status.startsWith('completed') || status === 'failed' || status === 'cancelled';

/**
 * Everything that shows imported orders and their customers. The keys of the sales boards start with `orderKeys.all`.
 */
export const touchedByImport = () => [orderKeys.all, contactKeys.all];

const jobQueryKeys = ({ id }: { id: number }) => [importKeys.job(id), importKeys.rows(id)];

interface Upload {
  file: File;
  target_bucket: string;
  mode: ImportMode;
}

function createJob({ file, target_bucket, mode }: Upload) {
  const form = new FormData();
  form.append('file', file);
  form.append('target_bucket', target_bucket);
  form.append('mode', mode);
  return post<SmartImportJob>(`${IMPORT}jobs/`, form);
}

const analyze = (id: number) => post<SmartImportJob>(`${jobPath(id)}analyze/`, {});

export const importChanges = {
  /** Doesn't import anything yet: uploading a file twice only adds a second entry to the history. */
  upload: defineChange({
    async send(upload: Upload) {
      const job = await createJob(upload);
      // If the analysis fails, users can still map the columns themselves.
      return analyze(job.id).catch(() => job);
    },
    invalidates: () => [importKeys.history()],
    retry: 'idempotent',
  }),
  /** The service then analyses the columns again. */
  chooseTable: defineChange({
    send: ({ id, ...choice }: { id: number } & ({ selected_sheet: string } | { header_row_index: number })) =>
      patch<SmartImportJob>(jobPath(id), choice),
    invalidates: jobQueryKeys,
    retry: 'idempotent',
  }),
  applyProfile: defineChange({
    async send({ id, profile_id }: { id: number; profile_id: number }) {
      await patch(jobPath(id), { profile_id });
      return analyze(id);
    },
    invalidates: jobQueryKeys,
    retry: 'idempotent',
  }),
  /** The service remembers the mapping for the next file. */
  map: defineChange({
    send: ({ id, mapping }: { id: number; mapping: readonly ColumnMapping[] }) =>
      put(`${jobPath(id)}mapping/`, { mapping, remember_mapping: true }),
    invalidates: jobQueryKeys,
    retry: 'idempotent',
  }),
  validate: defineChange({
    send: ({ id }: { id: number }) => post<SmartImportJob>(`${jobPath(id)}validate/`, {}),
    invalidates: jobQueryKeys,
    retry: 'idempotent',
  }),
  /** `valid` imports the valid rows only, `all` every row that can become an order. */
  execute: defineChange({
    send: ({ id, ...order }: Execution) => post<ImportExecution>(`${jobPath(id)}execute/`, order),
    invalidates: ({ id }) => [
      ...jobQueryKeys({ id }),
      importKeys.progress(id),
      importKeys.history(),
      ...touchedByImport(),
    ],
    // An import that has begun is no longer `validated`.
    async retry({ id }) {
      const { status, counts, result } = await getProgress(id);
      if (status === 'validated') return undefined;
      return result ?? { status, ...(counts && { counts }), async: !isImportFinished(status) };
    },
  }),
  /** Orders that are already imported are kept. */
  cancel: defineChange({
    send: ({ id }: { id: number }) => post<SmartImportJob>(`${jobPath(id)}cancel/`, {}),
    invalidates: ({ id }) => [...jobQueryKeys({ id }), importKeys.progress(id), importKeys.history()],
    retry: 'idempotent',
  }),
  saveProfile: defineChange({
    send: (profile: NewProfile) => post<ImportProfile>(`${IMPORT}profiles/`, profile),
    invalidates: () => [importKeys.profiles()],
    retry: newIn(listProfiles, (profile, { name }) => profile.name === name),
  }),
};

interface Execution {
  id: number;
  scope: 'valid' | 'all';
  row_duplicate_actions: DuplicateActions;
}

interface NewProfile {
  name: string;
  /** `confidence` is a whole percentage. */
  mappings: { source_header: string; target_field: string; confidence: number }[];
}

/** Saves the rows that failed as a workbook. */
export const downloadImportErrors = (id: number) =>
  saveFile(`${jobPath(id)}errors.xlsx`, { fallbackName: `errors_${id}.xlsx` });

/** Saves the rows of a bucket or data queue as a workbook. */
export const downloadBucket = (bucket: string) =>
  saveFile(`/api/v1/contacts/upsell-status-io/export/${buildQuery({ bucket: always(bucket) })}`, {
    fallbackName: `${bucket}_export.xlsx`,
  });
