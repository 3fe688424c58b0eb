/*
 * Shows an order's status as a coloured label; without `size` the Badge keeps its default.
 */
import { Badge } from '@mantine/core';
import { orderStatusColor, orderStatusLabel } from '../api/orderStatus';

export const OrderStatusBadge = ({ status, size }: { status: string; size?: 'lg' }) => (
  <Badge color={orderStatusColor(status)} {...(size && { size })}>
    {orderStatusLabel(status)}
  </Badge>
);
