import { Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { orderQueries } from '../../../api/orders';
import { GoBackLink } from '../../../shared/GoBackLink';
import { MessageMerchantComposer } from '../../../shared/MessageMerchantComposer';
import { OrderStatusBadge } from '../../../shared/OrderStatusBadge';
import { QueryStatus } from '../../../shared/QueryStatus';
import { useRouteId } from '../../../shared/useRouteId';
import { markOrderSeen } from '../shared/seenOrders';
import classes from './OrderDetailPage.module.css';
import { OrderFacts } from './OrderFacts';
import { OrderItems } from './OrderItems';
import { OrderTimeline } from './OrderTimeline';
import { OrderTotals } from './OrderTotals';

export default function OrderDetailPage() {
  const id = useRouteId();
  const query = useQuery(orderQueries.detail(id));
  const order = query.data;
  useEffect(() => {
    if (order) markOrderSeen(order);
  }, [order]);

  if (!order) return <QueryStatus query={query} missing={{ text: 'Order not found.', backTo: '/orders' }} />;
  return (
    <>
      <GoBackLink to="/orders" />
      <div className={classes.head}>
        <Title order={1}>{order.order_number}</Title>
        <OrderStatusBadge status={order.portal_status} size="lg" />
      </div>
      <OrderTotals />
      <div className={classes.pairs}>
        <OrderFacts order={order} />
        {order.line_items.length > 0 && <OrderItems items={order.line_items} />}
        <OrderTimeline history={order.status_history} />
        <MessageMerchantComposer
          key={order.id}
          orderId={order.id}
          companyName={order.company_name}
          label="Message merchant"
        />
      </div>
    </>
  );
}
