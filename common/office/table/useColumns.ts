import { useMemo } from 'react';
import type { ListColumn } from './list';
import { useTableColumnLayout } from './useTableColumnLayout';

interface StorageNames {
  key: string;
  /** Where older versions stored the layout. */
  legacyKey?: string;
}

let nameStorage = (table: string): StorageNames => ({ key: table });

/** Said once, at the program's start: under which names the browser keeps a table's columns. */
export function keepColumnsUnder(names: typeof nameStorage): void {
  nameStorage = names;
}

/**
 * A table's columns in the order and choice of the person at this device. `table` is its name there; `columns` is a
 * constant beside the page.
 */
export function useColumns<Row>(table: string, columns: readonly ListColumn<Row>[]) {
  const { key, legacyKey } = nameStorage(table);
  const layout = useTableColumnLayout(key, columns, { legacyKey });
  const { orderedColumns, hiddenTableColumns } = layout;
  const visible = useMemo(
    () => orderedColumns.filter((column) => !hiddenTableColumns.has(column.key)),
    [orderedColumns, hiddenTableColumns],
  );
  return { ...layout, visible };
}

export type Columns<Row> = ReturnType<typeof useColumns<Row>>;
