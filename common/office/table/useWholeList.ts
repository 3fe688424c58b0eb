import { type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { ListView } from './addressView';
import type { List } from './list';
import { reuseUnchangedRows } from './reuseUnchangedRows';
import type { ListAddress } from './useListAddress';
import type { ReadyQuery } from './usePagedList';
import { useReloadOnRevisit } from './useReloadOnRevisit';

/**
 * A list that the service returns as a whole, and that is filtered, sorted and paged here. `choose` returns the rows
 * for a filter, in their order; define it outside the component. By default the rows stay as they are.
 */
export function useWholeList<Row, View extends ListView>(
  address: ListAddress<View>,
  query: ReadyQuery<Row[]>,
  choose: (rows: readonly Row[], filter: ListAddress<View>['filter']) => readonly Row[] = keepAll,
): List<Row> {
  const result = useQuery({ ...query, structuralSharing: reuseKnownRows } as UseQueryOptions<Row[]>);
  useReloadOnRevisit(address.visits, () => void result.refetch({ cancelRefetch: false }));
  const { filterKey } = address;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says everything that is in the filter
  const chosen = useMemo(
    () => (result.data ? choose(result.data, address.filter) : NO_ROWS),
    [result.data, choose, filterKey],
  );
  const size = address.view.page_size;
  const pageCount = Math.max(1, Math.ceil(chosen.length / size));
  const page = Math.min(address.place.page, pageCount - 1);
  const rows = useMemo(() => chosen.slice(page * size, (page + 1) * size), [chosen, page, size]);
  return {
    rows,
    state: result.isPlaceholderData ? 'old' : result.data ? 'ready' : result.isPending ? 'loading' : 'failed',
    error: result.error,
    retry: () => void result.refetch(),
    total: chosen.length,
    page,
    pageCount,
    goTo: (target) => address.turnTo({ ...address.place, page: target }),
    address: address as unknown as List<Row>['address'],
  };
}

const NO_ROWS: never[] = [];
const keepAll = <Row>(rows: readonly Row[]) => rows;

/** `reuseUnchangedRows` for a plain array. */
const reuseKnownRows = (last: unknown, next: unknown) =>
  (reuseUnchangedRows(last && { results: last }, { results: next }) as { results: unknown }).results;
