import { startTransition, useEffect, useState } from 'react';

const FIRST = 8;
const STEP = 12;

/**
 * How many rows of a list to render: the first screenful at once, the others in steps, so that the page stays
 * responsive. Another `listKey` starts again.
 */
export function useRenderedRowCount(listKey: string, count: number): number {
  const [rendered, setRendered] = useState({ listKey, rows: FIRST });
  const rows = rendered.listKey === listKey ? rendered.rows : FIRST;

  useEffect(() => {
    if (rows >= count) return;
    const timer = setTimeout(() => startTransition(() => setRendered({ listKey, rows: rows + STEP })));
    return () => clearTimeout(timer);
  }, [listKey, rows, count]);

  return rows;
}
