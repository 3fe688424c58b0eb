import { useState } from 'react';
import {
  type CursorPaging,
  describeCursorPage,
  type PageSizes,
  resizePages,
  startPaging,
  toNextPage,
  toPage,
} from './cursorPaging';

/**
 * The place in a list that is read cursor by cursor. `listKey` is a text that changes with the list's filters; the
 * list then begins anew.
 */
export function useCursorPagination(listKey: string, sizes: PageSizes, initialPageSize?: number) {
  const [stored, setStored] = useState(() => ({ listKey, paging: startPaging(sizes, initialPageSize) }));
  const paging = stored.listKey === listKey ? stored.paging : startPaging(sizes, stored.paging.pageSize);
  const go = (next: CursorPaging) => setStored({ listKey, paging: next });
  if (paging !== stored.paging) go(paging);

  const { page } = paging;
  const move = {
    setPageSize: (size: number) => go(resizePages(paging, size)),
    goNext: (nextCursor: string | null | undefined) => go(toNextPage(paging, nextCursor)),
    goPrev: () => go(toPage(paging, page - 1, page)),
    goToPage: (index: number, pageCount: number) => go(toPage(paging, index, pageCount)),
  };

  return {
    ...paging,
    ...move,
    cursor: paging.cursors[page],
    canPrev: page > 0,
    /** What `TablePaginationFooter` needs to know of the page that was loaded. */
    footer(rowCount: number, nextCursor: string | null | undefined, fallbackTotal?: number) {
      const numbers = describeCursorPage({ ...paging, rowCount, nextCursor, fallbackTotal });
      return {
        ...numbers,
        ...paging,
        setPageSize: move.setPageSize,
        canPrev: page > 0,
        canNext: Boolean(nextCursor),
        onPrev: move.goPrev,
        onNext: () => move.goNext(nextCursor),
        onGoToPage: (index: number) => move.goToPage(index, numbers.totalPages),
      };
    },
  };
}
