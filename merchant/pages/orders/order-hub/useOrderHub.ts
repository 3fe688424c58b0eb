import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { useReloadOnRevisit } from '../../../../common/office/table/useReloadOnRevisit';
import { HUB_PAGE_SIZES } from '../../../api/orders/orderHub';
import { type Order, orderKeys, orderQueries } from '../../../api/orders/orders';
import { workflowQueries } from '../../../api/orders/orderWorkflows';
import {
  changeView,
  clearFilters,
  HUB_START,
  type HubView,
  hasFilters,
  hubListParams,
  isSameView,
  normalizeView,
  selectedColumn,
} from './hubView';

/** State of the board: its view, which is stored in the URL, and the matching orders and columns. */
export function useOrderHub() {
  const queryClient = useQueryClient();
  const address = useListAddress(HUB_START, HUB_PAGE_SIZES.offered, normalizeView);
  const { view, set } = address;
  const { workflow, recycled } = view;
  const change = (changes: Partial<HubView>) => set((now) => changeView(now, changes));
  const clear = () => set(clearFilters);
  /** Lists only these orders, unless the view has changed meanwhile. */
  const pick = (ids: readonly number[], from: HubView) =>
    set((now) => (isSameView(now, from) ? changeView(now, { ids }) : now));

  const board = useQuery({
    ...workflowQueries.columns(workflow, recycled),
    // Keeps the tabs when the recycle bin is opened, as only their counts change.
    placeholderData: (last, query) => (query?.queryKey[2] === workflow ? last : undefined),
  });
  const columns = board.data?.columns ?? NO_COLUMNS;
  const column = columns.find(({ column_key: key }) => key === selectedColumn(view));

  const isFiltered = hasFilters(view);
  const filteredTotal = useQuery({ ...orderQueries.total(hubListParams(view)), enabled: isFiltered });
  // The counts of the recycle bin don't apply to the active orders, nor the other way round.
  const columnTotal = board.isPlaceholderData ? undefined : column?.count;
  const knownTotal = isFiltered ? filteredTotal.data?.total : columnTotal;

  const list = usePagedList<Order, HubView>(
    { ...address, isFiltered, clear },
    ({ cursor, size }) =>
      // Picked orders are shown on one page.
      orderQueries.list({ ...hubListParams(view), page_size: Math.max(size, view.ids.length), cursor }),
    knownTotal,
  );
  // Refetches the counts together with the list.
  useReloadOnRevisit(
    address.visits,
    () => void queryClient.invalidateQueries({ queryKey: orderKeys.all }, { cancelRefetch: false }),
  );

  // The column in the URL may have been hidden since.
  const firstColumn = columns[0]?.column_key;
  const isGone = firstColumn !== undefined && column === undefined;
  useEffect(() => {
    if (isGone) change({ column: firstColumn });
  });

  const isLastPage = list.state === 'ready' && list.page === list.pageCount - 1;
  return {
    view,
    change,
    clear,
    pick,
    reload: address.reload,
    list,
    /** Number of orders in the view; undefined if it isn't known. */
    total: isLastPage ? list.total : knownTotal,
    columns,
    board,
  };
}

export type OrderHub = ReturnType<typeof useOrderHub>;

const NO_COLUMNS: never[] = [];
