import {
  type FetchQueryOptions,
  keepPreviousData,
  type QueryKey,
  type SkipToken,
  type UseQueryOptions,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect } from 'react';
import { estimateCursorTotal, estimatePageCount } from './cursorPaging';
import { keepKnownRows } from './keepKnownRows';
import type { List, ListView } from './list';
import type { ListAddress } from './useListAddress';

interface Asked {
  offset: number;
  /** Null for the first page. */
  cursor: string | null;
  size: number;
}

type Answer<Row> =
  { results: readonly Row[]; total: number } | { results: readonly Row[]; next_cursor?: string | null };

export interface ReadyQuery<Data> {
  queryKey: QueryKey;
  queryFn?: ((context: never) => Data | Promise<Data>) | SkipToken | undefined;
}

const cursorAfter = (answer: Answer<unknown> | undefined) =>
  (answer && 'next_cursor' in answer && answer.next_cursor) || null;

/**
 * A list that the service gives page by page, with the total or with a cursor for the next page. `counted`: what the
 * page knows of the total from elsewhere.
 */
export function usePagedList<Row, View extends ListView>(
  address: ListAddress<View>,
  pageQuery: (asked: Asked) => ReadyQuery<Answer<Row>>,
  counted = 0,
): List<Row> {
  const queryClient = useQueryClient();
  const { place, turnTo } = address;
  const size = address.view.page_size;
  const { page } = place;
  const query = useQuery({
    ...pageQuery({ offset: page * size, cursor: place.cursors[page] ?? null, size }),
    placeholderData: keepPreviousData,
    structuralSharing: keepKnownRows,
  } as UseQueryOptions<Answer<Row>>);

  const answer = query.data;
  const rows = answer?.results ?? NOTHING;
  const next = cursorAfter(answer);
  const hasTotal = answer !== undefined && 'total' in answer;
  const total = hasTotal
    ? answer.total
    : estimateCursorTotal({
        page,
        pageSize: size,
        rowCount: rows.length,
        nextCursor: next,
        fallbackTotal: counted,
      });

  // Whoever has moved all rows of the last page away goes on with those before.
  const isPastTheEnd = page > 0 && rows.length === 0 && query.isSuccess && !query.isPlaceholderData;
  useEffect(() => {
    if (isPastTheEnd) turnTo({ ...place, page: page - 1 });
  });

  return {
    rows,
    state: query.isPlaceholderData ? 'old' : query.isPending ? 'loading' : query.isError ? 'failed' : 'ready',
    error: query.error,
    retry: () => void query.refetch(),
    total,
    page,
    pageCount: hasTotal ? Math.max(1, Math.ceil(total / size)) : estimatePageCount(total, size, page, next),
    cursors: hasTotal ? undefined : withNext(place.cursors, page, next),
    goTo(target) {
      const cursors = hasTotal ? place.cursors : withNext(place.cursors, page, next);
      if (hasTotal || target === 0 || cursors[target]) turnTo({ page: target, cursors });
    },
    async readAll() {
      const most = Math.max(...address.pageSizes);
      const all: Row[] = [];
      let cursor: string | null = null;
      for (;;) {
        const part: Answer<Row> = await queryClient.fetchQuery({
          ...pageQuery({ offset: all.length, cursor, size: most }),
          staleTime: 0,
          gcTime: 0,
        } as FetchQueryOptions<Answer<Row>>);
        all.push(...part.results);
        cursor = cursorAfter(part);
        const isMore = 'total' in part ? all.length < part.total : cursor !== null;
        if (!isMore || part.results.length === 0) return all;
      }
    },
    address: address as unknown as List<Row>['address'],
  };
}

const NOTHING: never[] = [];

function withNext(cursors: readonly (string | null)[], page: number, next: string | null) {
  if (!next || cursors[page + 1] === next) return cursors;
  return [...cursors.slice(0, page + 1), next];
}
