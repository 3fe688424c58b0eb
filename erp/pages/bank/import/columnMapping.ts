import type { StatementColumnTarget, StatementImportPreview } from '../../../api/treasury/bank';

/** By the place of each column in the file: what it is read as, or nothing. */
export type ColumnMapping = (StatementColumnTarget | '')[];

/** The mapping by which the service has read a file. */
export function mappingOf({ headers, column_map }: Pick<StatementImportPreview, 'headers' | 'column_map'>) {
  const places = Object.entries(column_map) as [StatementColumnTarget, number][];
  return headers.map((_, place): ColumnMapping[number] => places.find(([, at]) => at === place)?.[0] ?? '');
}

/** The same as it is sent: by the headers' texts. Nothing chosen leaves it to the service. */
export const columnMapOf = (headers: readonly string[], mapping: ColumnMapping) =>
  Object.fromEntries(
    headers.flatMap((header, place) => {
      const target = mapping[place];
      return target ? [[header, target]] : [];
    }),
  ) as Record<string, StatementColumnTarget>;
