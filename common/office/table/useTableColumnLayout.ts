import { useMemo, useState } from 'react';
import {
  type ColumnLayout,
  completeOrder,
  type LayoutColumn,
  orderColumns,
  readColumnLayout,
  saveColumnLayout,
} from './columnLayout';

interface LayoutOptions {
  /** Where older versions stored the layout. */
  legacyKey?: string | undefined;
}

/**
 * A table's columns as the person at this device wants them, stored there under `storageKey`. Show the ordered columns
 * that are not hidden.
 */
export function useTableColumnLayout<Column extends LayoutColumn>(
  storageKey: string,
  columns: readonly Column[],
  { legacyKey }: LayoutOptions = {},
) {
  const [stored, setStored] = useState(() => ({
    storageKey,
    layout: readColumnLayout(storageKey, legacyKey),
  }));
  const layout = stored.storageKey === storageKey ? stored.layout : readColumnLayout(storageKey, legacyKey);
  if (stored.storageKey !== storageKey) setStored({ storageKey, layout });

  const { hidden, order } = layout;
  // The same list as long as nothing in it changes: rows that were given it are then left alone.
  const orderedColumns = useMemo(() => orderColumns(columns, order), [columns, order]);
  const keys = columns.map((column) => column.key);
  const hasCustomHidden = hidden.size > 0;
  const hasCustomOrder = order?.some((key, index) => key !== keys[index]) ?? false;

  function change(next: ColumnLayout) {
    setStored({ storageKey, layout: next });
    saveColumnLayout(storageKey, next, legacyKey);
  }

  return {
    orderedColumns,
    hiddenTableColumns: hidden,
    toggleHidden(key: string) {
      const next = new Set(hidden);
      if (!next.delete(key)) next.add(key);
      change({ hidden: next, order });
    },
    setColumnOrder: (keyList: readonly string[]) => change({ hidden, order: completeOrder(keys, keyList) }),
    resetLayout: () => change({ hidden: new Set() }),
    hasCustomHidden,
    hasCustomOrder,
    hasCustomLayout: hasCustomHidden || hasCustomOrder,
  };
}
