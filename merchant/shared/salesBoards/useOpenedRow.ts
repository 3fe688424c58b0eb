import { useState } from 'react';
import { useLocation } from 'react-router';
import type { RowId } from '../../../common/office/table/list';

/** By history entry: the row that was open when somebody went on from there. */
const openedRows = new Map<string, RowId | null>();

/**
 * The one row of a list that is unfolded; another `listKey` begins with none. Whoever took an order from a row and
 * comes back finds it open.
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
