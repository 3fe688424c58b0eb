import { Card, Group, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { formatAmountTrimmed } from '../../../../common/office/values/amounts';
import { formatBnDateTime } from '../../../../common/office/values/dates';
import { orderSourceName } from '../../../api/orders/orderLabels';
import type { Order } from '../../../api/orders/orders';
import { OrderSerialCell } from '../../../shared/cells/OrderSerialCell';
import classes from './DailyOrderCard.module.css';

interface DailyOrderCardProps {
  order: Order;
  /** Its place in the list, from 0. */
  index: number;
}

export function DailyOrderCard({ order, index }: DailyOrderCardProps) {
  return (
    <Card padding="sm" className={classes.card}>
      <OrderSerialCell order={order} index={index} />
      <div className={classes.facts}>
        <Group justify="space-between" gap="sm">
          <Text fw={500}>
            <bdi>{order.ship_name || order.customer_name}</bdi>
          </Text>
          <Text size="sm" c="dimmed">
            <Ltr>{order.invoice_no}</Ltr>
          </Text>
        </Group>
        <Group justify="space-between" gap="sm" c="dimmed" fz="sm">
          <Ltr>{order.ship_phone || order.customer_phone}</Ltr>
          <span>{formatBnDateTime(order.placed_at)}</span>
        </Group>
        <Group justify="space-between" gap="sm">
          <Text fw={600} c="teal">
            <Ltr>{formatAmountTrimmed(order.grand_total)}</Ltr>
          </Text>
          <Text size="sm" c="dimmed" title={order.source || undefined}>
            {orderSourceName(order.source)}
          </Text>
        </Group>
      </div>
    </Card>
  );
}
