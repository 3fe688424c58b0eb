import { useMemo, useState } from 'react';
import { toggleRows } from './rowSelection';

/**
 * Selected rows, kept over the pages of a list. `listKey` is a text that changes with whatever empties the selection.
 * The actions never change, so a memoised row that gets `toggle` and its own `selected` is drawn alone.
 */
export function useRowSelection(listKey = '') {
  const [stored, setStored] = useState<{ listKey: string; ids: ReadonlySet<number> }>({
    listKey,
    ids: new Set(),
  });
  if (stored.listKey !== listKey) setStored({ listKey, ids: new Set() });

  const actions = useMemo(() => {
    const change = (next: (ids: ReadonlySet<number>) => ReadonlySet<number>) =>
      setStored((current) => ({ ...current, ids: next(current.ids) }));
    const without = (ids: ReadonlySet<number>, gone: readonly number[]) =>
      new Set([...ids].filter((id) => !gone.includes(id)));
    return {
      toggle: (id: number) => change((ids) => toggleRows(ids, [id])),
      toggleAll: (rowIds: readonly number[]) => change((ids) => toggleRows(ids, rowIds)),
      remove: (...gone: number[]) => change((ids) => without(ids, gone)),
      clear: () => change(() => new Set()),
    };
  }, []);

  return { selected: stored.ids, ...actions };
}
