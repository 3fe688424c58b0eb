import { keepPreviousData, usePrefetchQuery, useQuery } from '@tanstack/react-query';
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useSearchParams } from 'react-router';
import { describeCursorPage } from '../../../../common/office/table/cursorPaging';
import { keepKnownRows } from '../../../../common/office/table/keepKnownRows';
import { useCursorPagination } from '../../../../common/office/table/useCursorPagination';
import { HUB_PAGE_SIZES } from '../../../api/orders/orderHub';
import { orderQueries } from '../../../api/orders/orders';
import { workflowQueries } from '../../../api/orders/orderWorkflows';
import { type Hub, hubActions, hubAt, startHub } from './hub';
import { buildOrderHubSearchParams, effectiveColumn, hasFilters, hubFilterParams } from './hubView';

/** The most rows that the service gives at once. */
const MOST_ROWS = 200;

/** What the hub shows, in step with the page's address, and the orders and columns that belong to it. */
export function useOrderHubState() {
  const { view, keepOneRestIds, round, ...actions } = useHub();
  const { workflow, recycled } = view;
  const restCount = keepOneRestIds?.length ?? 0;
  const queryPageSize = Math.max(view.pageSize, Math.min(restCount, MOST_ROWS));
  const paging = useCursorPagination(String(round), HUB_PAGE_SIZES);

  const filter = { ...hubFilterParams(view), ids: keepOneRestIds ?? undefined };
  const params = { ...filter, page_size: queryPageSize, cursor: paging.cursor };
  const listQuery = { ...orderQueries.list(params), structuralSharing: keepKnownRows };
  // Sets out before the page around the list has been drawn.
  usePrefetchQuery(listQuery);
  const orders = useQuery({ ...listQuery, placeholderData: keepPreviousData });
  // Whoever has moved all orders of the last page away goes on with those before.
  if (paging.canPrev && !orders.isFetching && !orders.isPlaceholderData && orders.data?.results.length === 0)
    paging.goPrev();

  const columns = useQuery({
    ...workflowQueries.columns(workflow, recycled),
    // Opening the recycle bin changes the counts, not the columns: the tabs stay where they are.
    placeholderData: (last, query) => (query?.queryKey[2] === workflow ? last : undefined),
  });

  const isFiltered = hasFilters(view) || restCount > 0;
  const filteredTotal = useQuery({
    ...orderQueries.total(filter),
    enabled: isFiltered,
  });

  const column = columns.data?.columns.find(({ column_key: key }) => key === effectiveColumn(view));
  const total = isFiltered ? (filteredTotal.data?.total ?? restCount) : (column?.count ?? 0);
  const nextCursor = orders.data?.next_cursor;

  // A column that was hidden meanwhile, or by whoever made the bookmark.
  const firstColumn = columns.data?.columns[0]?.column_key;
  const isGone = firstColumn !== undefined && column === undefined;
  useEffect(() => {
    if (isGone) actions.change({ columnKey: firstColumn });
  }, [isGone, firstColumn, actions.change]);
  const numbers = describeCursorPage({
    page: paging.page,
    pageSize: queryPageSize,
    rowCount: orders.data?.results.length ?? 0,
    nextCursor,
    fallbackTotal: total,
  });

  return {
    ...view,
    ...actions,
    view,
    keepOneRestIds,
    /** A text that changes with whatever changes the list, its page and page size apart. */
    filterKey: JSON.stringify(filter),
    orders: (!orders.error && orders.data?.results) || NOTHING,
    ordersLoading: orders.isPending || (orders.isError && orders.isFetching),
    ordersOld: orders.isPlaceholderData,
    ordersError: orders.error,
    retryOrders: () => void orders.refetch(),
    columns: columns.data?.columns ?? NOTHING,
    columnsLoading: columns.isPending,
    columnsError: columns.data ? null : columns.error,
    retryColumns: () => void columns.refetch(),
    /** No number until the service has given one. */
    assignedCount: columns.data?.assigned_count,
    unassignedCount: columns.data?.unassigned_count,
    assignedScopeRestricted: columns.data?.assigned_scope_restricted ?? false,
    isFiltered,
    ...numbers,
    /** Exact as soon as the orders are there, whatever became of the counts. */
    total: orders.data ? numbers.total : total,
    /** Not known while more follow and nobody has counted them. */
    countedTotal:
      orders.data && !nextCursor ? numbers.total : isFiltered ? filteredTotal.data?.total : column?.count,
    totalPending: (isFiltered ? filteredTotal : columns).isPending && orders.isPending,
    page: paging.page,
    /** With the way to the next page. */
    knownCursors: [...paging.cursors.slice(0, paging.page + 1), ...(nextCursor ? [nextCursor] : [])].map(
      (cursor) => cursor ?? null,
    ),
    canPrev: paging.canPrev,
    canNext: Boolean(nextCursor),
    goNext: () => paging.goNext(nextCursor),
    goPrev: paging.goPrev,
    goToPage: (index: number) => paging.goToPage(index, numbers.totalPages),
  };
}

export type OrderHubState = ReturnType<typeof useOrderHubState>;

const NOTHING: never[] = [];

function useHub() {
  const [address, setAddress] = useSearchParams();
  const text = address.toString();
  const [stored, setStored] = useState(() => startHub(text));
  const hub = hubAt(stored, text);
  // Not while drawing: the router's new address may be drawn, given up for a press, and drawn again. What was noted in
  // between would undo the press.
  useLayoutEffect(() => setStored((now) => hubAt(now, text)), [text]);

  const written = buildOrderHubSearchParams(hub.view).toString();
  useEffect(() => {
    if (written !== text) setAddress(written, { replace: true });
  }, [written, text, setAddress]);

  const actions = useMemo(() => hubActions((next: (hub: Hub) => Hub) => setStored(next)), []);
  return { ...hub, ...actions };
}
