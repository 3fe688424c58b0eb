import { useState } from 'react';
import { useLocation } from 'react-router';
import type { RowId } from '../../../common/office/table/list';

/** The open row of each history entry, restored on Back. */
const openedRows = new Map<string, RowId | null>();

/**
 * The expanded row of a list, reset when `listKey` changes. It is still expanded when the user comes back, such as
 * after taking an order.
 */
export function useOpenedRow(listKey: string) {
  const { key } = useLocation();
  const [stored, setStored] = useState(() => ({ listKey, id: openedRows.get(key) ?? null }));
  const id = stored.listKey === listKey ? stored.id : null;
  return {
    id,
    toggle(row: { id: RowId }) {
      const next = row.id === id ? null : row.id;
      openedRows.set(key, next);
      setStored({ listKey, id: next });
    },
  };
}
