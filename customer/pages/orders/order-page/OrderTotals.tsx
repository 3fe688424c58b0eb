import { Badge, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { orderQueries } from '../../../api/orders';

/** The consumer's totals over all orders. Renders nothing if they can't be loaded. */
export function OrderTotals() {
  const { data: totals } = useQuery(orderQueries.summary());
  if (!totals || totals.total === 0) return null;
  return (
    <Group gap={6} mb="md" data-testid="order-summary">
      <Badge color="gray">Total {totals.total}</Badge>
      <Badge color="blue">In progress {totals.in_progress}</Badge>
      <Badge color="green">Delivered {totals.delivered}</Badge>
      {totals.returned > 0 && <Badge color="orange">Returned {totals.returned}</Badge>}
      {totals.cancelled > 0 && <Badge color="red">Cancelled {totals.cancelled}</Badge>}
    </Group>
  );
}
