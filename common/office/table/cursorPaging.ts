/** Paging for services that return a cursor for the next page, but no total. */

/** Cursors by page index; null for the first page. */
export type Cursors = readonly (string | null)[];

/** Adds the cursor of the page after `page`. */
export function addNextCursor(cursors: Cursors, page: number, next: string | null): Cursors {
  if (!next || cursors[page + 1] === next) return cursors;
  return [...cursors.slice(0, page + 1), next];
}

interface LoadedPage {
  page: number;
  pageSize: number;
  rowCount: number;
  nextCursor: string | null;
  /** The total, if known from elsewhere. */
  counted: number;
}

/** Exact on the last page; before it an estimate with at least one more row and one more page. */
export function countPages({ page, pageSize, rowCount, nextCursor, counted }: LoadedPage) {
  const seen = page * pageSize + rowCount;
  if (!nextCursor) return { total: seen, pageCount: page + 1 };
  const total = Math.max(counted, seen + 1);
  return { total, pageCount: Math.max(Math.ceil(total / pageSize), page + 2) };
}
