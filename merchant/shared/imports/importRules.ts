import {
  type ColumnMapping,
  type FieldCandidate,
  type ImportCounts,
  type ImportPreviewRow,
  type ImportProfile,
  type ImportProgress,
  isImportFinished,
  type SMART_IMPORT_STEPS,
  type SmartImportJob,
} from '../../api/sales/smartImport';

/** The import's client-side rules. */

export type ImportStep = (typeof SMART_IMPORT_STEPS)[number];

/** The mapping of a column that the user has excluded. */
export const IGNORED_FIELD = '__ignore__';

export const MAX_FILE_MB = 25;

/** The step at which a job from the history is continued. */
export function stepOfJob({ status }: Pick<SmartImportJob, 'status'>): ImportStep {
  if (isImportFinished(status)) return 'result';
  const steps: Record<string, ImportStep> = {
    uploaded: 'analyze',
    analyzing: 'analyze',
    validated: 'review',
    processing: 'progress',
  };
  return steps[status] ?? 'mapping';
}

const normalizeHeader = (header: string) => header.toLowerCase().replace(/[\s_\-./]/g, '');

/** The share of a profile's columns that exist in the file, from 0 to 1. */
function profileMatchScore({ mappings = [] }: ImportProfile, headers: readonly string[]): number {
  if (mappings.length === 0) return 0;
  const present = new Set(headers.map(normalizeHeader));
  const found = mappings.filter((mapping) =>
    present.has(normalizeHeader(mapping.source_header_normalized || mapping.source_header)),
  );
  return found.length / mappings.length;
}

/** The best matching profile, if the file has at least half of its columns; otherwise the default one. */
export function suggestProfile(
  profiles: readonly ImportProfile[],
  columns: readonly string[],
): ImportProfile | undefined {
  const scores = profiles.map((profile) => profileMatchScore(profile, columns));
  const best = Math.max(0, ...scores);
  return best >= 0.5 ? profiles[scores.indexOf(best)] : profiles.find(({ is_default }) => is_default);
}

/** Sets or removes the field of a column. */
export const mapColumn = (
  mapping: readonly ColumnMapping[],
  header: string,
  field: string | null,
): ColumnMapping[] =>
  mapping.map((column) =>
    column.source_header === header
      ? {
          ...column,
          uploaded_column: column.uploaded_column ?? header,
          target_field: field,
          status: field ? 'manual' : 'not_mapped',
          confidence: field ? 1 : 0,
          confidence_percent: field ? 100 : 0,
          requires_review: false,
          match_method: 'manual',
          reasons: ['manual override'],
        }
      : column,
  );

/** The service sends a fraction or a percentage; 1 means 100%. */
export function mappingConfidencePercent({ confidence_percent: percent, confidence = 0 }: FieldCandidate) {
  return Math.round(percent ?? (confidence <= 1 ? confidence * 100 : confidence));
}

export const mappingCandidates = ({ candidates, candidate_fields: older }: ColumnMapping) =>
  candidates ?? older ?? [];

export const needsReview = ({ requires_review, status }: ColumnMapping): boolean =>
  requires_review === true || status === 'review_required';

const isIgnored = ({ status, target_field }: ColumnMapping) =>
  status === 'ignored' || target_field === IGNORED_FIELD;

/** The number of columns by state. Counted here, as the service's numbers are outdated after a change. */
export const mappingSummary = (mapping: readonly ColumnMapping[]) => ({
  total: mapping.length,
  auto: mapping.filter((one) => one.status === 'auto_matched' && !one.requires_review).length,
  review: mapping.filter(needsReview).length,
  ignored: mapping.filter(isIgnored).length,
  notMapped: mapping.filter((one) => !one.target_field && !isIgnored(one)).length,
});

/** The part of a mapping that is saved in a profile. */
export const profileMappings = (mapping: readonly ColumnMapping[]) =>
  mapping.flatMap(({ source_header, target_field, ...column }) =>
    target_field
      ? [{ source_header, target_field, confidence: mappingConfidencePercent({ target_field, ...column }) }]
      : [],
  );

/** The value for a field in the file: from the first column whose header has every word of the field's name. */
function rawValueForField({ raw_data: row }: ImportPreviewRow, field: string): string {
  const words = field.split('_');
  const column = Object.keys(row).find((header) => {
    const name = header.toLowerCase().replace(/[\s-]+/g, '_');
    return words.every((word) => name.includes(word));
  });
  return column === undefined ? '' : String(row[column] ?? '');
}

/** The original value of a field: from the column that is mapped to it, otherwise from one with a similar name. */
export function originalValue(
  row: ImportPreviewRow,
  mapping: readonly ColumnMapping[],
  field: string,
): string {
  const column = mapping.find(({ target_field }) => target_field === field);
  const value = column && row.raw_data[column.source_header];
  return value ? String(value) : rawValueForField(row, field);
}

/** A count of an import, which may be a string. `names` are the alternative names that kinds of imports use. */
export const countOf = (counts: ImportCounts | undefined, ...names: readonly string[]): number =>
  names.map((name) => Number(counts?.[name]) || 0).find(Boolean) ?? 0;

/** The numbers of a finished import. Those that are missing in the result are taken from its counts. */
export function resultFigures({ result, counts }: Pick<ImportProgress, 'result' | 'counts'>) {
  const all = result?.counts ?? counts;
  return [
    { key: 'metricImported', value: result?.created_orders ?? countOf(all, 'imported') },
    { key: 'metricUpdated', value: result?.updated_existing ?? countOf(all, 'updated_existing') },
    { key: 'metricContacts', value: result?.created_contacts ?? 0 },
    { key: 'metricSkipped', value: result?.skipped ?? countOf(all, 'skipped') },
    { key: 'metricErrors', value: countOf(all, 'error') },
    { key: 'metricDuplicates', value: countOf(all, 'duplicate') },
  ] as const;
}
