import { colorsOf } from '../../../common/office/values/colors';
import { formatMoment } from '../../../common/office/values/dates';
import type { ColumnMapping, SmartImportJob } from '../../api/sales/smartImport';

/** Labels and colours for the columns, rows and jobs of an import. */

/** The fields that the preview shows for each row. */
export const IMPORT_PREVIEW_FIELDS = [
  { key: 'phone', labelKey: 'smartImport.phone' },
  { key: 'placed_at', labelKey: 'smartImport.dateField' },
  { key: 'full_name', labelKey: 'smartImport.name' },
  { key: 'qty', labelKey: 'smartImport.qtyField' },
  { key: 'unit_price', labelKey: 'smartImport.priceField' },
] as const;

/** Uses the band or the percentage, whichever is better. */
export function confidenceColor(band: string | undefined, percent = 0): string {
  if (band === 'very_high' || percent >= 95) return 'green';
  if (band === 'high' || percent >= 85) return 'teal';
  if (band === 'medium' || percent >= 70) return 'yellow';
  if (band === 'low' || percent >= 50) return 'orange';
  return 'gray';
}

/** A code's translation key; a code without one is shown as it is. */
const labelKeysOf =
  <Keys extends Record<string, string>>(keys: Keys) =>
  (code: string): string =>
    keys[code] ?? code;

export const mappingStatusLabelKey = labelKeysOf({
  auto_matched: 'smartImport.statusAutoMatched',
  manual: 'smartImport.statusManual',
  review_required: 'smartImport.statusNeedsReview',
  ignored: 'smartImport.statusIgnored',
  not_mapped: 'smartImport.statusNotMapped',
});
export const importRowStatusLabelKey = labelKeysOf({
  valid: 'smartImport.rowStatus.valid',
  ready: 'smartImport.rowStatus.ready',
  warning: 'smartImport.rowStatus.warning',
  error: 'smartImport.rowStatus.error',
  duplicate: 'smartImport.rowStatus.duplicate',
  review: 'smartImport.rowStatus.review',
  needs_review: 'smartImport.rowStatus.review',
});
export const smartImportJobStatusKey = labelKeysOf({
  pending: 'smartImport.jobStatus.pending',
  analyzing: 'smartImport.jobStatus.analyzing',
  mapped: 'smartImport.jobStatus.mapped',
  validating: 'smartImport.jobStatus.validating',
  ready: 'smartImport.jobStatus.ready',
  processing: 'smartImport.jobStatus.processing',
  completed: 'smartImport.jobStatus.completed',
  completed_with_errors: 'smartImport.jobStatus.completedWithErrors',
  failed: 'smartImport.jobStatus.failed',
  cancelled: 'smartImport.jobStatus.cancelled',
});

const mappingColor = colorsOf({ auto_matched: 'teal', review_required: 'orange', manual: 'brand' });
export const mappingStatusColor = ({ status, requires_review: needsReview }: ColumnMapping) =>
  needsReview && status !== 'auto_matched' ? 'orange' : mappingColor(status);

const jobColor = colorsOf({
  failed: 'red',
  cancelled: 'red',
  processing: 'yellow',
  analyzing: 'yellow',
  validating: 'yellow',
});
export const importJobStatusColor = (status: string) =>
  status.startsWith('completed') ? 'teal' : jobColor(status);

export const importRowStatusColor = colorsOf({
  valid: 'teal',
  ready: 'teal',
  warning: 'yellow',
  error: 'red',
  duplicate: 'orange',
  review: 'orange',
  needs_review: 'orange',
});

export function formatFileSize(bytes: number): string {
  if (bytes < 1024) return `${bytes} B`;
  if (bytes < 1024 ** 2) return `${(bytes / 1024).toFixed(1)} KB`;
  return `${(bytes / 1024 ** 2).toFixed(2)} MB`;
}

/** The user who started an import. Older imports only have an id, or nothing. */
export const importedBy = ({ created_by_name, created_by }: SmartImportJob): string =>
  created_by_name || (created_by ? `#${created_by}` : '');

export const importedAt = ({ created_at }: SmartImportJob): string => formatMoment(created_at);
