import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useOnVisit } from '../../../../common/office/table/useOnVisit';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { HUB_PAGE_SIZES } from '../../../api/orders/orderHub';
import { type Order, orderKeys, orderQueries } from '../../../api/orders/orders';
import { workflowQueries } from '../../../api/orders/orderWorkflows';
import {
  changeView,
  clearFilters,
  HUB_START,
  type HubView,
  hasFilters,
  hubFilter,
  isSame,
  openColumn,
  settleView,
} from './hubView';

/** The board's view, which the page's address keeps, with the orders and columns that belong to it. */
export function useOrderHub() {
  const queryClient = useQueryClient();
  const address = useListAddress(HUB_START, HUB_PAGE_SIZES.offered, settleView);
  const { view, set } = address;
  const { workflow, recycled } = view;
  const change = (changes: Partial<HubView>) => set((now) => changeView(now, changes));
  const clear = () => set(clearFilters);
  /** Lists nothing but these orders of a view, unless another one has been opened meanwhile. */
  const pick = (ids: readonly number[], from: HubView) =>
    set((now) => (isSame(now, from) ? changeView(now, { ids }) : now));

  const board = useQuery({
    ...workflowQueries.columns(workflow, recycled),
    // Opening the recycle bin changes the counts, not the columns: the tabs stay where they are.
    placeholderData: (last, query) => (query?.queryKey[2] === workflow ? last : undefined),
  });
  const columns = board.data?.columns ?? NOTHING;
  const column = columns.find(({ column_key: key }) => key === openColumn(view));

  const isFiltered = hasFilters(view);
  const found = useQuery({ ...orderQueries.total(hubFilter(view)), enabled: isFiltered });
  // Those of the recycle bin say nothing of the live orders, nor the other way round.
  const inColumn = board.isPlaceholderData ? undefined : column?.count;
  const counted = isFiltered ? found.data?.total : inColumn;

  const list = usePagedList<Order, HubView>(
    { ...address, isFiltered, clear },
    ({ cursor, size }) =>
      // Orders that were picked out stand on one page.
      orderQueries.list({ ...hubFilter(view), page_size: Math.max(size, view.ids.length), cursor }),
    counted,
  );
  // The counts with the list.
  useOnVisit(
    address.visits,
    () => void queryClient.invalidateQueries({ queryKey: orderKeys.all }, { cancelRefetch: false }),
  );

  // The column was hidden meanwhile, or since the bookmark was made.
  const firstColumn = columns[0]?.column_key;
  const isGone = firstColumn !== undefined && column === undefined;
  useEffect(() => {
    if (isGone) change({ column: firstColumn });
  });

  const isCounted = list.state === 'ready' && list.page === list.pageCount - 1;
  return {
    view,
    change,
    clear,
    pick,
    lookAgain: address.lookAgain,
    list,
    /** How many orders the view has; unknown while more follow and nobody has counted them. */
    total: isCounted ? list.total : counted,
    columns,
    board,
  };
}

export type OrderHub = ReturnType<typeof useOrderHub>;

const NOTHING: never[] = [];
