/** Paging through a list whose service gives a cursor for the next page and no total. */

type Cursor = string | null | undefined;

/** How many rows a page may have. */
export interface PageSizes {
  offered: readonly number[];
  usual: number;
}

export interface CursorPaging {
  sizes: PageSizes;
  pageSize: number;
  /** By page index; the first page needs none. */
  cursors: readonly Cursor[];
  /** Counted from 0. */
  page: number;
}

export const startPaging = (sizes: PageSizes, pageSize = sizes.usual): CursorPaging => ({
  sizes,
  pageSize: sizes.offered.includes(pageSize) ? pageSize : sizes.usual,
  cursors: [null],
  page: 0,
});

export const resizePages = (paging: CursorPaging, pageSize: number) =>
  paging.sizes.offered.includes(pageSize) ? startPaging(paging.sizes, pageSize) : paging;

export function toNextPage(paging: CursorPaging, cursor: Cursor): CursorPaging {
  if (!cursor) return paging;
  const page = paging.page + 1;
  const cursors = [...paging.cursors];
  cursors[page] = cursor;
  return { ...paging, cursors, page };
}

/** Only where the way is known: the first page, and those that were reached before. */
export function toPage(paging: CursorPaging, page: number, pageCount: number): CursorPaging {
  const known = page === 0 || Boolean(paging.cursors[page]);
  return page >= 0 && page < pageCount && known ? { ...paging, page } : paging;
}

interface LoadedPage {
  page: number;
  pageSize: number;
  rowCount: number;
  nextCursor: Cursor;
  /** A count that the screen has from elsewhere. */
  fallbackTotal?: number | undefined;
}

/** Exact on the last page; before it at least one more than was seen. */
export function estimateCursorTotal({
  page,
  pageSize,
  rowCount,
  nextCursor,
  fallbackTotal = 0,
}: LoadedPage): number {
  const seen = page * pageSize + rowCount;
  return nextCursor ? Math.max(fallbackTotal, seen + 1) : seen;
}

/** While more rows follow there is always a next page to go to. */
export const estimatePageCount = (total: number, pageSize: number, page: number, nextCursor: Cursor) =>
  Math.max(1, Math.ceil(total / pageSize), nextCursor ? page + 2 : 0);

/** The numbers under the table. */
export function describeCursorPage(loaded: LoadedPage) {
  const { page, pageSize, rowCount, nextCursor } = loaded;
  const total = estimateCursorTotal(loaded);
  return {
    startItem: total === 0 ? 0 : page * pageSize + 1,
    endItem: Math.min(page * pageSize + rowCount, total),
    total,
    totalPages: estimatePageCount(total, pageSize, page, nextCursor),
  };
}
