import type { List } from '../../../../common/office/table/list';
import { HUB_PAGE_SIZES } from '../../../api/orders/orderHub';
import { listOrders, type Order } from '../../../api/orders/orders';
import { hubFilterParams } from './hubView';
import type { OrderHubState } from './useOrderHubState';

/** The most rows that the service gives at once. */
const MOST_ROWS = 200;

/** The hub's orders as the kit's table reads a list. */
export function useHubList(hub: OrderHubState): List<Order> {
  const { view } = hub;
  return {
    rows: hub.orders,
    state: hub.ordersLoading ? 'loading' : hub.ordersError ? 'failed' : hub.ordersOld ? 'old' : 'ready',
    error: hub.ordersError,
    retry: hub.retryOrders,
    total: hub.total,
    page: hub.page,
    pageCount: hub.totalPages,
    cursors: hub.knownCursors,
    goTo: (page) => (page === hub.page + 1 ? hub.goNext() : hub.goToPage(page)),
    async readAll() {
      const all: Order[] = [];
      let cursor: string | null | undefined;
      do {
        const part = await listOrders({ ...hubFilterParams(view), page_size: MOST_ROWS, cursor });
        all.push(...part.results);
        cursor = part.next_cursor;
      } while (cursor);
      return all;
    },
    address: {
      view: { ordering: view.ordering, page_size: view.pageSize },
      set({ ordering, page_size }) {
        if (ordering) hub.change({ ordering });
        if (page_size) hub.setPageSize(page_size);
      },
      isFiltered: hub.isFiltered,
      clear: hub.clearFilters,
      filterKey: hub.filterKey,
      pageSizes: HUB_PAGE_SIZES.offered,
    },
  };
}
