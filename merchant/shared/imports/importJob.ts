import { countValue } from '../../api/sales/importDisplay';
import type { SmartImportJob } from '../../api/sales/smartImport';

export interface ImportJobListProps {
  jobs: readonly SmartImportJob[];
  selectedId: number | null;
  onSelect: (id: number) => void;
}

/** Who has started an import; older ones only have a number, or nobody. */
export const importedBy = ({ created_by_name, created_by }: SmartImportJob): string =>
  created_by_name || (created_by ? `#${created_by}` : '');

export const importedAt = ({ created_at }: SmartImportJob): string =>
  created_at ? new Date(created_at).toLocaleString() : '—';

/** The figures of an import; some kinds of it count under other names. */
export function importFigures({ counts }: SmartImportJob) {
  const first = (...keys: string[]) => keys.map((key) => countValue(counts, key)).find(Boolean) ?? 0;
  return {
    rows: first('total_rows', 'detected_rows'),
    imported: first('imported', 'created_orders'),
    skipped: first('skipped', 'skipped_exec'),
    errors: first('error'),
  };
}
