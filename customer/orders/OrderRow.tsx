import { Card } from '@mantine/core';
import { Link } from 'react-router';
import type { PortalOrder } from '../api/orders';
import { formatDateTime } from '../shared/dateTexts';
import { OrderStatusBadge } from '../shared/OrderStatusBadge';
import classes from './OrderRow.module.css';
import { ProductPicture } from './ProductPicture';
import { isOrderUnseen, type SeenOrders } from './seenOrders';

export function OrderRow({ order, seen }: { order: PortalOrder; seen: SeenOrders }) {
  const picture = order.line_items.find(({ image }) => image)?.image;
  return (
    <Card
      component={Link}
      to={`/orders/${order.id}`}
      className={classes.row}
      data-unseen={isOrderUnseen(order, seen) || undefined}
    >
      {picture && <ProductPicture address={picture} className={classes.picture} />}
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
    </Card>
  );
}
