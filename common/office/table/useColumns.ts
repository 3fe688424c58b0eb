import { useMemo, useState } from 'react';
import {
  type ColumnLayout,
  completeOrder,
  orderColumns,
  readColumnLayout,
  saveColumnLayout,
} from './columnLayout';
import type { ListColumn } from './list';

interface StorageNames {
  key: string;
  /** Where older versions stored the layout. */
  legacyKey?: string;
}

let nameStorage = (table: string): StorageNames => ({ key: table });

/** Called once at the program's start: gives the storage keys of a table's columns. */
export function setColumnStorageNames(names: typeof nameStorage): void {
  nameStorage = names;
}

/**
 * A table's columns in the order and choice stored on this device. `table`: its name there; `columns`: defined outside
 * the component.
 */
export function useColumns<Row>(table: string, columns: readonly ListColumn<Row>[]) {
  const { key, legacyKey } = nameStorage(table);
  const [stored, setStored] = useState(() => ({ key, layout: readColumnLayout(key, legacyKey) }));
  const layout = stored.key === key ? stored.layout : readColumnLayout(key, legacyKey);
  if (stored.key !== key) setStored({ key, layout });

  const { hidden, order } = layout;
  // Memoised, so that the rows don't render again.
  const orderedColumns = useMemo(() => orderColumns(columns, order), [columns, order]);
  const visible = useMemo(
    () => orderedColumns.filter((column) => !hidden.has(column.key)),
    [orderedColumns, hidden],
  );
  const keys = columns.map((column) => column.key);

  function change(next: ColumnLayout) {
    setStored({ key, layout: next });
    saveColumnLayout(key, next, legacyKey);
  }

  return {
    visible,
    orderedColumns,
    hiddenTableColumns: hidden,
    toggleHidden(name: string) {
      const next = new Set(hidden);
      if (!next.delete(name)) next.add(name);
      change({ hidden: next, order });
    },
    setColumnOrder: (keyList: readonly string[]) => change({ hidden, order: completeOrder(keys, keyList) }),
    resetLayout: () => change({ hidden: new Set() }),
    hasCustomLayout: hidden.size > 0 || (order?.some((name, index) => name !== keys[index]) ?? false),
  };
}

export type Columns<Row> = ReturnType<typeof useColumns<Row>>;
