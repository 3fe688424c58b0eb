import type { PortalOrder } from '../../api/orders';
import { formatDateTime } from '../../shared/dateTexts';
import { ListRow } from '../../shared/ListRow';
import { OrderStatusBadge } from '../../shared/OrderStatusBadge';
import classes from './OrderRow.module.css';
import { ProductPicture } from './shared/ProductPicture';
import { isOrderUnseen, type SeenOrders } from './shared/seenOrders';

export function OrderRow({ order, seen }: { order: PortalOrder; seen: SeenOrders }) {
  const picture = order.line_items.find(({ image }) => image)?.image;
  return (
    <ListRow to={`/orders/${order.id}`} isNew={isOrderUnseen(order, seen)} className={classes.row}>
      {picture && <ProductPicture address={picture} />}
      <div className={classes.text}>
        <div className={classes.number}>{order.order_number}</div>
        <div className={classes.facts}>
          <span className={classes.company}>{order.company_name}</span>
          <span className={classes.separator}> · </span>
          {formatDateTime(order.placed_at)} · ৳{order.amount}
        </div>
      </div>
      <div className={classes.status}>
        <OrderStatusBadge status={order.portal_status} />
      </div>
    </ListRow>
  );
}
