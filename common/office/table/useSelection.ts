import { useMemo, useState } from 'react';
import type { RowId } from './list';

export interface Selection {
  ids: ReadonlySet<RowId>;
  add(ids: Iterable<RowId>): void;
  remove(ids: Iterable<RowId>): void;
  clear(): void;
}

/** Selected rows, kept over the pages of a list and cleared for another `listKey`. The actions are stable. */
export function useSelection(listKey: string): Selection {
  const [stored, setStored] = useState<{ listKey: string; ids: ReadonlySet<RowId> }>({
    listKey,
    ids: NONE,
  });
  const isCurrent = stored.listKey === listKey;
  if (!isCurrent) setStored({ listKey, ids: NONE });

  const actions = useMemo(() => {
    const change = (next: (ids: Set<RowId>) => void) =>
      setStored((current) => {
        const ids = new Set(current.ids);
        next(ids);
        return { ...current, ids };
      });
    return {
      add: (more: Iterable<RowId>) =>
        change((ids) => {
          for (const id of more) ids.add(id);
        }),
      remove: (gone: Iterable<RowId>) =>
        change((ids) => {
          for (const id of gone) ids.delete(id);
        }),
      clear: () => change((ids) => ids.clear()),
    };
  }, []);

  return { ids: isCurrent ? stored.ids : NONE, ...actions };
}

const NONE: ReadonlySet<RowId> = new Set();
