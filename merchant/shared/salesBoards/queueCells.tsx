import type { ReactNode } from 'react';
import type { ListColumn } from '../../../common/office/table/list';
import type { Order } from '../../api/orders/orders';
import { QUEUE_TABLE_COLUMNS } from '../../api/sales/queueColumns';
import { i18n } from '../../frame/i18n';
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

/** The cells of a sales board that speak of the contact's order; null for those that do not. */
export function renderQueueOrderCell(column: string, order: Order, index: number): ReactNode {
  switch (column) {
    case 'serial':
      return <OrderSerialCell order={order} index={index} />;
    case 'createDate':
      return <OrderDateCell date={order.placed_at} />;
    case 'updatedDate':
      return <OrderDateCell date={order.status_updated_at} />;
    case 'invoice':
      return <OrderInvoiceCell order={order} />;
    case 'customer':
      return <OrderCustomerCell order={order} />;
    case 'notes':
      return <OrderEmployeeNotesCell order={order} />;
    case 'products':
      return <OrderProductsCell order={order} />;
    case 'total':
      return <OrderTotalCell order={order} />;
    case 'shippingNote':
      return <OrderNoteCell note={order.shipping_note ?? order.order_note} />;
    case 'source':
      return <OrderSourceCell order={order} />;
    case 'status':
      return <OrderStatusCell order={order} />;
    case 'tags':
      return <OrderStatusTagsCell order={order} />;
    case 'approvedBy':
      return <ApprovedByCell order={order} />;
    case 'statusBy':
      return <StatusByCell order={order} />;
    default:
      return null;
  }
}

interface Person {
  id?: number;
  full_name: string;
}

/** Colleagues whose name nobody has entered have a number. */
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

type PhonePlaces = Partial<Record<string, ListColumn<never>['phone']>>;

export const ORDER_ON_PHONE: PhonePlaces = {
  customer: [1, 'start'],
  total: [1, 'end'],
  products: [2, 'start'],
  status: [2, 'end'],
  invoice: [3, 'start'],
};

interface QueueColumnRules<Row> {
  /** `index`: the row's place in the whole list. */
  cell: (column: string, row: Row, index: number) => ReactNode;
  /** Columns whose clicks belong to their own controls. */
  controls: readonly string[];
  /** Where the columns stand on the phone; the others are hidden there. */
  phone: PhonePlaces;
}

/** The columns of both sales boards; what can be done with a row stays in sight. */
export const queueColumns = <Row,>({ cell, controls, phone }: QueueColumnRules<Row>): ListColumn<Row>[] =>
  QUEUE_TABLE_COLUMNS.map(({ key, labelKey, width }) => ({
    key,
    width,
    label: () => i18n.t(labelKey),
    cell: (row, _, index) => cell(key, row, index),
    end: key === 'total',
    holdsControls: controls.includes(key),
    stays: key === 'action' ? ('end' as const) : undefined,
    phone: phone[key],
  }));
