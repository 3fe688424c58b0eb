type PageListEntry = number | 'gap';

/** The page indexes to offer, with a gap wherever some are left out; never more than the first, three and the last. */
export function buildPageList(pageCount: number, current: number): PageListEntry[] {
  if (pageCount <= 7) return Array.from({ length: pageCount }, (_, index) => index);
  const last = pageCount - 1;
  const start = Math.min(Math.max(current - 1, 1), last - 3);
  const end = start + 2;
  return [
    0,
    ...(start > 1 ? (['gap'] as const) : []),
    start,
    start + 1,
    end,
    ...(end < last - 1 ? (['gap'] as const) : []),
    last,
  ];
}
