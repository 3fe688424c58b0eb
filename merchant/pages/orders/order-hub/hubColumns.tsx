import type { ListColumn } from '../../../../common/office/table/list';
import { HUB_COLUMN_ALIGN, ORDER_HUB_COLUMNS } from '../../../api/orders/orderHub';
import type { Order } from '../../../api/orders/orders';
import { i18n } from '../../../frame/i18n';
import { renderHubCell } from './hubCells';
import { OrderTrashButton } from './OrderTrash';

const PHONE: Partial<Record<string, ListColumn<Order>['phone']>> = {
  customer: [1, 'start'],
  total: [1, 'end'],
  products: [2, 'start'],
  status: [2, 'end'],
  invoice: [3, 'start'],
};

/** The fields of an order on the board. */
export const HUB_COLUMNS: readonly ListColumn<Order>[] = ORDER_HUB_COLUMNS.map(
  ({ key, labelKey, width }) => ({
    key,
    width,
    label: () => i18n.t(labelKey),
    cell: (order: Order, place: number) =>
      key === 'action' ? <OrderTrashButton order={order} /> : renderHubCell(key, order, place, i18n.t),
    center: HUB_COLUMN_ALIGN[key] === 'center',
    end: HUB_COLUMN_ALIGN[key] === 'right',
    phone: PHONE[key],
    // However far one scrolls, whose order it is stays in sight.
    stays: key === 'invoice' ? 'start' : undefined,
  }),
);
