import type { ListColumn } from '../../../common/office/table/list';
import type { Order } from '../../api/orders/orders';
import { i18n } from '../../frame/i18n';
import type { TextKey } from '../../frame/textKey';
import cells from '../cells/cells.module.css';
import { OrderCustomerCell } from '../cells/OrderCustomerCell';
import { OrderDateCell } from '../cells/OrderDateCell';
import { OrderEmployeeNotesCell } from '../cells/OrderEmployeeNotesCell';
import { OrderInvoiceCell } from '../cells/OrderInvoiceCell';
import { OrderNoteCell } from '../cells/OrderNoteCell';
import { OrderProductsCell } from '../cells/OrderProductsCell';
import { OrderSerialCell } from '../cells/OrderSerialCell';
import { OrderSourceCell } from '../cells/OrderSourceCell';
import { OrderStatusCell } from '../cells/OrderStatusCell';
import { OrderStatusTagsCell } from '../cells/OrderStatusTagsCell';
import { OrderTotalCell } from '../cells/OrderTotalCell';
import { ApprovedByCell, StatusByCell } from '../cells/OrderUserCell';

/** A column with its cell. Users' stored settings for order and visibility refer to `key`. */
export const column = <Key extends string, Row>(
  key: Key,
  label: TextKey,
  width: number,
  cell: NonNullable<ListColumn<Row>['cell']>,
  layout?: Pick<ListColumn<Row>, 'end' | 'holdsControls' | 'phone' | 'stays'>,
) => ({ key, label: () => i18n.t(label), width, cell, ...layout });

/** The columns for orders in the tables of sales queues. */
const QUEUE_TABLE_COLUMNS = [
  column('serial', 'orders.serialNo', 60, (order, _, index) => (
    <OrderSerialCell order={order} index={index} />
  )),
  column('createDate', 'orders.createDate', 90, (order) => <OrderDateCell date={order.placed_at} />),
  column('updatedDate', 'orders.updatedDate', 96, (order) => (
    <OrderDateCell date={order.status_updated_at} />
  )),
  column('invoice', 'orders.invoice', 110, (order) => <OrderInvoiceCell order={order} />, {
    phone: [3, 'start'],
  }),
  column('customer', 'orders.customer', 220, (order) => <OrderCustomerCell order={order} />, {
    phone: [1, 'start'],
  }),
  column('notes', 'orders.employeeNotes', 64, (order) => <OrderEmployeeNotesCell order={order} />),
  column('products', 'orders.products', 100, (order) => <OrderProductsCell order={order} />, {
    phone: [2, 'start'],
  }),
  column('total', 'orders.grandTotal', 80, (order) => <OrderTotalCell order={order} />, {
    end: true,
    phone: [1, 'end'],
  }),
  column('shippingNote', 'orders.shippingNote', 100, (order) => (
    <OrderNoteCell note={order.shipping_note ?? order.order_note} />
  )),
  column('source', 'orders.source', 86, (order) => <OrderSourceCell order={order} />),
  column('status', 'orders.status', 100, (order) => <OrderStatusCell order={order} />, { phone: [2, 'end'] }),
  column('tags', 'orders.statusTags', 100, (order) => <OrderStatusTagsCell order={order} />),
  column('approvedBy', 'orders.approvedBy', 90, (order) => <ApprovedByCell order={order} />),
  column('statusBy', 'orders.statusBy', 90, (order) => <StatusByCell order={order} />),
] satisfies readonly ListColumn<Order>[];

export type QueueColumn = (typeof QUEUE_TABLE_COLUMNS)[number]['key'];

export const queueColumns = (...names: readonly QueueColumn[]) =>
  names.flatMap((name) => QUEUE_TABLE_COLUMNS.filter(({ key }) => key === name));

interface Person {
  id?: number;
  full_name: string;
}

/** Falls back to the id if there is no name. */
export const personName = ({ id, full_name }: Person) => full_name || `#${id}`;

export function AssigneeCell({ user, none }: { user: Person | null | undefined; none: string }) {
  if (!user) return <span className={cells.dim}>{none}</span>;
  const name = personName(user);
  return (
    <span className={cells.line} dir="auto" title={name}>
      {name}
    </span>
  );
}
