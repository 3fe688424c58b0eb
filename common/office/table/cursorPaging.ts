/** Paging through a list whose service gives a cursor for the next page and no total. */

/** By page index; the first page needs none. */
export type Cursors = readonly (string | null)[];

/** With the way from a page to the next one, as the service has just told it. */
export function withNext(cursors: Cursors, page: number, next: string | null): Cursors {
  if (!next || cursors[page + 1] === next) return cursors;
  return [...cursors.slice(0, page + 1), next];
}

interface LoadedPage {
  page: number;
  pageSize: number;
  rowCount: number;
  nextCursor: string | null;
  /** What the screen knows from elsewhere. */
  counted: number;
}

/** Exact on the last page; before it at least one more than was seen, and there is always a next page to go to. */
export function countPages({ page, pageSize, rowCount, nextCursor, counted }: LoadedPage) {
  const seen = page * pageSize + rowCount;
  if (!nextCursor) return { total: seen, pageCount: page + 1 };
  const total = Math.max(counted, seen + 1);
  return { total, pageCount: Math.max(Math.ceil(total / pageSize), page + 2) };
}
