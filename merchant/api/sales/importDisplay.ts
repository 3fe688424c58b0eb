import { colorsOf } from '../../../common/office/values/colors';
import type {
  ColumnMapping,
  FieldCandidate,
  ImportCounts,
  ImportPreviewRow,
  ImportProfile,
} from './smartImport';

/** How the import's screens read and colour what the service says about columns, rows and jobs. */

/** What a preview shows of each row. */
export const IMPORT_PREVIEW_FIELDS = [
  { key: 'phone', labelKey: 'smartImport.phone' },
  { key: 'placed_at', labelKey: 'smartImport.dateField' },
  { key: 'full_name', labelKey: 'smartImport.name' },
  { key: 'qty', labelKey: 'smartImport.qtyField' },
  { key: 'unit_price', labelKey: 'smartImport.priceField' },
] as const;

/** The service sends a fraction or a percentage; 1 is the whole. */
export function mappingConfidencePercent({ confidence_percent: percent, confidence = 0 }: FieldCandidate) {
  return Math.round(percent ?? (confidence <= 1 ? confidence * 100 : confidence));
}

export const mappingCandidates = ({ candidates, candidate_fields: older }: ColumnMapping) =>
  candidates ?? older ?? [];

/** The better of what the band and the percentage say. */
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

const bareHeader = (header: string) => header.toLowerCase().replace(/[\s_\-./]/g, '');

/** Which part of a saved mapping's columns a file has, from 0 to 1. */
export function profileMatchScore({ mappings = [] }: ImportProfile, headers: readonly string[]): number {
  if (mappings.length === 0) return 0;
  const present = new Set(headers.map(bareHeader));
  const found = mappings.filter((mapping) =>
    present.has(bareHeader(mapping.source_header_normalized || mapping.source_header)),
  );
  return found.length / mappings.length;
}

/**
 * What the file says for a field: the first column whose header has every word of the field's name, in any order.
 */
export function rawValueForField({ raw_data: row }: ImportPreviewRow, field: string): string {
  const words = field.split('_');
  const column = Object.keys(row).find((header) => {
    const name = header.toLowerCase().replace(/[\s-]+/g, '_');
    return words.every((word) => name.includes(word));
  });
  return column === undefined ? '' : String(row[column] ?? '');
}

/** Counts come as numbers or as text. */
export const countValue = (counts: ImportCounts | undefined, key: string) => Number(counts?.[key]) || 0;

export function formatFileSize(bytes: number): string {
  if (bytes < 1024) return `${bytes} B`;
  if (bytes < 1024 ** 2) return `${(bytes / 1024).toFixed(1)} KB`;
  return `${(bytes / 1024 ** 2).toFixed(2)} MB`;
}

/** The file that the import offers as an example. */
export const SMART_IMPORT_SAMPLE_CSV = `phone,full_name,address,district,area,customer_type,tags,order_ref,placed_at,product_sku,qty,unit_price,total_price
01711223344,নাসরিন আক্তার,বাসা ৭ রোড ৩,ঢাকা,ধানমন্ডি,regular,vip|repeat,INV-1001,2025-01-05,PRD-001,2,450,900
01811223344,ইমরান হোসেন,স্টেশন রোড,সিলেট,,regular,,INV-1002,2025-01-06,PRD-002,1,1200,1200
01911223344,শারমিন সুলতানা,কলেজ মোড়,,,,,INV-1003,2025-01-06,PRD-001,3,450,1350
`;
