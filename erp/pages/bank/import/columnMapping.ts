import type { StatementColumnTarget, StatementImportPreview } from '../../../api/treasury/bank';

/** What each column of the file is imported as, by column index. Empty if it is ignored. */
export type ColumnMapping = (StatementColumnTarget | '')[];

/** The mapping that the service has used for a file. */
export function mappingOf({ headers, column_map }: Pick<StatementImportPreview, 'headers' | 'column_map'>) {
  const places = Object.entries(column_map) as [StatementColumnTarget, number][];
  return headers.map((_, index): ColumnMapping[number] => places.find(([, at]) => at === index)?.[0] ?? '');
}

/** The mapping as the service expects it, by header text. If it is empty, the service detects the columns itself. */
export const columnMapOf = (headers: readonly string[], mapping: ColumnMapping) =>
  Object.fromEntries(
    headers.flatMap((header, index) => {
      const target = mapping[index];
      return target ? [[header, target]] : [];
    }),
  ) as Record<string, StatementColumnTarget>;
