import { always, buildQuery } from '../../common/office/calls/query';
import { authorizedDownload } from '../frame/download';
import { get, patch, post, put } from './request';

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
  /** The older name of the candidates. */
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

export interface ImportExecution {
  /** The import goes on in the background. */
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

export function createImportJob(upload: {
  file: File;
  target_bucket: string;
  mode: ImportMode;
  profile_id?: number;
}) {
  const form = new FormData();
  form.append('file', upload.file);
  form.append('target_bucket', upload.target_bucket);
  form.append('mode', upload.mode);
  if (upload.profile_id !== undefined) form.append('profile_id', String(upload.profile_id));
  return post<SmartImportJob>(`${IMPORT}jobs/`, form);
}
export const getImportJob = (id: number) => get<SmartImportJob>(jobPath(id));
export const analyzeImportJob = (id: number) => post<SmartImportJob>(`${jobPath(id)}analyze/`, {});
export const updateImportJob = (
  id: number,
  change: { selected_sheet: string } | { header_row_index: number } | { profile_id: number },
) => patch<SmartImportJob>(jobPath(id), change);
export const setImportMapping = (id: number, mapping: readonly ColumnMapping[], remember: boolean) =>
  put(`${jobPath(id)}mapping/`, { mapping, remember_mapping: remember });
export const validateImportJob = (id: number) => post<SmartImportJob>(`${jobPath(id)}validate/`, {});
export const previewImportRows = (id: number, filter: PreviewFilter, page: number) =>
  get<{ rows: ImportPreviewRow[]; total: number; job: SmartImportJob }>(
    `${jobPath(id)}preview/${buildQuery({ filter: always(filter), page: always(page), page_size: '50' })}`,
  );
export const executeImport = (id: number, scope: 'valid' | 'all', actions?: DuplicateActions) =>
  post<ImportExecution>(`${jobPath(id)}execute/`, { scope, row_duplicate_actions: actions });
export const getImportProgress = (id: number) => get<ImportProgress>(`${jobPath(id)}progress/`);
export const cancelImport = (id: number) => post<SmartImportJob>(`${jobPath(id)}cancel/`, {});
/** Saves the rows that failed as a workbook. */
export const downloadImportErrors = (id: number) =>
  authorizedDownload(`${jobPath(id)}errors.xlsx`, {
    fallbackName: `errors_${id}.xlsx`,
    fallbackError: 'error_download_failed',
  });

export const listImportProfiles = () => get<{ results: ImportProfile[] }>(`${IMPORT}profiles/`);
export const createImportProfile = (profile: { name: string; mappings: readonly ColumnMapping[] }) =>
  post<ImportProfile>(`${IMPORT}profiles/`, profile);
export const listImportHistory = () => get<{ results: SmartImportJob[] }>(`${IMPORT}history/`);
