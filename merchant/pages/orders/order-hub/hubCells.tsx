import IconBottle from '@tabler/icons-react/icons/IconBottle';
import type { TFunction } from 'i18next';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { formatDueTrimmed, formatQuantity } from '../../../../common/office/values/amounts';
import { formatOrderDate } from '../../../../common/office/values/dates';
import { orderSourceColor, orderSourceText } from '../../../api/orders/orderLabels';
import type { Order } from '../../../api/orders/orders';
import { resolveMediaUrl } from '../../../frame/client';
import { CellBadge, EmptyCell } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import { OrderCourierCell } from '../../../shared/cells/OrderCourierCell';
import { OrderCustomerCell } from '../../../shared/cells/OrderCustomerCell';
import { OrderHubNotesCell } from '../../../shared/cells/OrderHubNotesCell';
import { OrderNoteCell } from '../../../shared/cells/OrderNoteCell';
import { OrderSerialCell } from '../../../shared/cells/OrderSerialCell';
import { OrderStatusCell } from '../../../shared/cells/OrderStatusCell';
import { OrderStatusTagsCell } from '../../../shared/cells/OrderStatusTagsCell';
import { ApprovedByCell, OrderUserCell, StatusByCell } from '../../../shared/cells/OrderUserCell';
import { ProductThumb } from '../../../shared/cells/ProductThumb';
import classes from './hubCells.module.css';

/** One cell of an order on the board; `index` is the row's place on the page. */
export function renderHubCell(column: string, order: Order, index: number, t: TFunction): ReactNode {
  switch (column) {
    case 'serial':
      return <OrderSerialCell order={order} index={index} />;
    case 'createDate':
      return formatOrderDate(order.placed_at) ?? <EmptyCell />;
    case 'updatedDate':
      return <span className={cells.dim}>{formatOrderDate(order.status_updated_at) ?? '—'}</span>;
    case 'invoice':
      return (
        <Link className={`${cells.invoice} ${cells.line} ${classes.invoice}`} to={`/orders/${order.id}`}>
          <Ltr>{order.invoice_no}</Ltr>
        </Link>
      );
    case 'customer':
      return <OrderCustomerCell order={order} />;
    case 'totalOrders': {
      const count = order.total_order_count ?? 0;
      return <span title={t('orders.totalOrdersHint', { count })}>{count}</span>;
    }
    case 'assigned':
      return <OrderUserCell userId={order.assigned_user} />;
    case 'notes':
      return <OrderHubNotesCell order={order} />;
    case 'products':
      return <FirstProduct order={order} />;
    case 'qty':
      return quantityOf(order);
    case 'total':
      return (
        <span title={`Total ${order.grand_total} − Advance ${order.advance_paid}`}>
          <Ltr>
            <small className={cells.dim}>BDT</small>{' '}
            <b className={cells.strong}>{formatDueTrimmed(order.grand_total, order.advance_paid)}</b>
          </Ltr>
        </span>
      );
    case 'shippingNote':
      return <OrderNoteCell note={order.shipping_note} />;
    case 'source': {
      const text = orderSourceText(order.source, order, { compact: true });
      return (
        <CellBadge color={orderSourceColor(order.source)} title={text === '—' ? undefined : text}>
          {text}
        </CellBadge>
      );
    }
    case 'status':
      return <OrderStatusCell order={order} />;
    case 'courier':
      return <OrderCourierCell order={order} />;
    case 'tags':
      return <OrderStatusTagsCell order={order} />;
    case 'approvedBy':
      return <ApprovedByCell order={order} />;
    case 'statusBy':
      return <StatusByCell order={order} />;
    default:
      return <EmptyCell />;
  }
}

/** How many pieces the order has; one that names none still is an order of something. */
function quantityOf({ items = [] }: Order): string {
  const sum = items.reduce((total, item) => total + Number(item.qty ?? 0), 0);
  return formatQuantity(sum || 1);
}

function FirstProduct({ order }: { order: Order }) {
  const item = order.items?.[0];
  const name = item?.product_name || item?.item_name;
  return (
    <span className={cells.item}>
      {item?.product_image ? (
        <ProductThumb src={resolveMediaUrl(item.product_image)} />
      ) : (
        <span className={classes.bottle}>
          <IconBottle size={18} stroke={1.6} />
        </span>
      )}
      <span className={`${cells['item-text']} ${classes.product}`}>
        <span className={`${cells.line} ${cells.typed}`} dir="auto" title={name}>
          {name || '—'}
        </span>
        <span className={`${cells.line} ${cells.typed} ${cells.dim} ${classes.sku}`} dir="ltr">
          SKU: {item?.product_sku || '—'}
        </span>
        <span className={`${cells.line} ${cells.typed} ${cells.dim}`} dir="ltr">
          × {item ? formatQuantity(item.qty) : 1}
          {item?.weight && <span className={classes.weight}> · {item.weight}</span>}
        </span>
      </span>
    </span>
  );
}
