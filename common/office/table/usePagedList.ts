import {
  type FetchQueryOptions,
  keepPreviousData,
  type QueryKey,
  type SkipToken,
  skipToken,
  type UseQueryOptions,
  type UseQueryResult,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect } from 'react';
import type { ListView } from './addressView';
import { addNextCursor, countPages } from './cursorPaging';
import type { List } from './list';
import { reuseUnchangedRows } from './reuseUnchangedRows';
import type { ListAddress } from './useListAddress';
import { useReloadOnRevisit } from './useReloadOnRevisit';

interface PageRequest {
  offset: number;
  /** Null for the first page. */
  cursor: string | null;
  size: number;
}

type PageResponse<Row> =
  { results: readonly Row[]; total: number } | { results: readonly Row[]; next_cursor?: string | null };

export interface ReadyQuery<Data> {
  queryKey: QueryKey;
  queryFn?: ((context: never) => Data | Promise<Data>) | SkipToken | undefined;
}

/** For this time prefetched data is not requested again when the list is mounted. */
const FRESH_MS = 2000;

const cursorAfter = (response: PageResponse<unknown> | undefined) =>
  (response && 'next_cursor' in response && response.next_cursor) || null;

/**
 * A list that the service returns page by page, with the total or with a cursor for the next page. `counted`: the
 * total, if known from elsewhere.
 */
export function usePagedList<Row, View extends ListView>(
  address: ListAddress<View>,
  pageQuery: (request: PageRequest) => ReadyQuery<PageResponse<Row>>,
  counted = 0,
): List<Row> {
  const queryClient = useQueryClient();
  const { place, turnTo } = address;
  const size = address.view.page_size;
  const { page } = place;
  const pageOptions = {
    staleTime: FRESH_MS,
    ...pageQuery({ offset: page * size, cursor: place.cursors[page] ?? null, size }),
    structuralSharing: reuseUnchangedRows,
  } as UseQueryOptions<PageResponse<Row>>;
  const isEnabled = pageOptions.queryFn !== skipToken;
  // Sends the request during render, before the page around the list is mounted.
  if (isEnabled && !queryClient.getQueryState(pageOptions.queryKey)) {
    void queryClient.prefetchQuery(pageOptions as FetchQueryOptions<PageResponse<Row>>);
  }
  const query = useQuery({ ...pageOptions, placeholderData: keepPreviousData });
  useReloadOnRevisit(address.visits, () => void (isEnabled && query.refetch({ cancelRefetch: false })));

  const response = query.data;
  const rows = response?.results ?? NO_ROWS;
  const next = cursorAfter(response);
  const hasTotal = response !== undefined && 'total' in response;
  const { total, pageCount } = hasTotal
    ? { total: response.total, pageCount: Math.max(1, Math.ceil(response.total / size)) }
    : countPages({ page, pageSize: size, rowCount: rows.length, nextCursor: next, counted });

  // If the last page has become empty, the one before it is shown.
  const isPastTheEnd = page > 0 && rows.length === 0 && query.isSuccess && !query.isPlaceholderData;
  useEffect(() => {
    if (isPastTheEnd) turnTo({ ...place, page: page - 1 });
  });

  return {
    rows,
    state: stateOf(query),
    error: query.error,
    retry: () => void query.refetch(),
    total,
    isLeast: !hasTotal && next !== null && total > counted,
    page,
    pageCount,
    cursors: hasTotal ? undefined : addNextCursor(place.cursors, page, next),
    goTo(target) {
      const cursors = hasTotal ? place.cursors : addNextCursor(place.cursors, page, next);
      if (hasTotal || target === 0 || cursors[target]) turnTo({ page: target, cursors });
    },
    address: address as unknown as List<Row>['address'],
  };
}

const NO_ROWS: never[] = [];

function stateOf({ data, isPlaceholderData, isError, isFetching }: UseQueryResult): List<unknown>['state'] {
  if (isPlaceholderData) return 'old';
  // If reloading fails, the rows stay: the user may be typing in one of them.
  if (data !== undefined) return 'ready';
  return isError && !isFetching ? 'failed' : 'loading';
}
