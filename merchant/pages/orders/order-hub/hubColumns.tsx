import type { ListColumn } from '../../../../common/office/table/list';
import { formatOrderDate } from '../../../../common/office/values/dates';
import type { Order } from '../../../api/orders/orders';
import { i18n } from '../../../frame/i18n';
import type { TextKey } from '../../../frame/textKey';
import { EmptyCell } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import { OrderCourierCell } from '../../../shared/cells/OrderCourierCell';
import { OrderCustomerCell } from '../../../shared/cells/OrderCustomerCell';
import { OrderHubNotesCell } from '../../../shared/cells/OrderHubNotesCell';
import { OrderNoteCell } from '../../../shared/cells/OrderNoteCell';
import { OrderSerialCell } from '../../../shared/cells/OrderSerialCell';
import { OrderStatusCell } from '../../../shared/cells/OrderStatusCell';
import { OrderStatusTagsCell } from '../../../shared/cells/OrderStatusTagsCell';
import { ApprovedByCell, OrderUserCell, StatusByCell } from '../../../shared/cells/OrderUserCell';
import { countPieces, DueCell, FirstProduct, InvoiceCell, SourceCell } from './hubCells';
import { OrderTrashButton } from './OrderTrash';

type Cell = NonNullable<ListColumn<Order>['cell']>;
type Layout = Pick<ListColumn<Order>, 'end' | 'center' | 'phone' | 'stays'>;

const column = (key: string, label: TextKey, width: number, cell: Cell, layout?: Layout) => ({
  key,
  width,
  label: () => i18n.t(label),
  cell,
  ...layout,
});

const CENTER: Layout = { center: true };

/** The fields of an order on the board. */
export const HUB_COLUMNS: readonly ListColumn<Order>[] = [
  column(
    'serial',
    'orders.serialNo',
    65,
    (order, index) => <OrderSerialCell order={order} index={index} />,
    CENTER,
  ),
  column(
    'createDate',
    'orders.createDate',
    110,
    ({ placed_at }) => formatOrderDate(placed_at) ?? <EmptyCell />,
  ),
  column('updatedDate', 'orders.updatedDate', 110, ({ status_updated_at }) => (
    <span className={cells.dim}>{formatOrderDate(status_updated_at) ?? '—'}</span>
  )),
  // Sticky, so that the invoice number stays visible when scrolling sideways.
  column('invoice', 'orders.invoice', 110, (order) => <InvoiceCell order={order} />, {
    phone: [3, 'start'],
    stays: 'start',
  }),
  column('customer', 'orders.customer', 240, (order) => <OrderCustomerCell order={order} />, {
    phone: [1, 'start'],
  }),
  column(
    'totalOrders',
    'orders.totalOrders',
    80,
    ({ total_order_count: count = 0 }) => (
      <span title={i18n.t('orders.totalOrdersHint', { count })}>{count}</span>
    ),
    CENTER,
  ),
  column('assigned', 'upsellStatus.columnAssignedUser', 100, ({ assigned_user }) => (
    <OrderUserCell userId={assigned_user} />
  )),
  column('notes', 'orders.employeeNotes', 160, (order) => <OrderHubNotesCell order={order} />),
  column('products', 'orders.products', 150, (order) => <FirstProduct order={order} />, {
    phone: [2, 'start'],
  }),
  column('qty', 'orders.qty', 60, countPieces, CENTER),
  column('total', 'orders.grandTotal', 80, (order) => <DueCell order={order} />, {
    phone: [1, 'end'],
    end: true,
  }),
  column('shippingNote', 'orders.shippingNote', 110, ({ shipping_note }) => (
    <OrderNoteCell note={shipping_note} />
  )),
  column('source', 'orders.source', 96, (order) => <SourceCell order={order} />, CENTER),
  column('status', 'orders.status', 100, (order) => <OrderStatusCell order={order} />, {
    phone: [2, 'end'],
    center: true,
  }),
  column('courier', 'orders.courier', 140, (order) => <OrderCourierCell order={order} />),
  column('tags', 'orders.statusTags', 100, (order) => <OrderStatusTagsCell order={order} />, CENTER),
  column('approvedBy', 'orders.approvedBy', 90, (order) => <ApprovedByCell order={order} />, CENTER),
  column('statusBy', 'orders.statusBy', 90, (order) => <StatusByCell order={order} />, CENTER),
  column('action', 'orders.action', 110, (order) => <OrderTrashButton order={order} />, CENTER),
];
