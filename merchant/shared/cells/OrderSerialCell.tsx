import { memo } from 'react';
import type { Order } from '../../api/orders/orders';
import classes from './cells.module.css';

interface OrderSerialCellProps {
  order: Order;
  /** The row's index in the list, used if there is no `serial_no`. */
  index: number;
}

export const OrderSerialCell = memo(function OrderSerialCell({ order, index }: OrderSerialCellProps) {
  return <span className={classes.dim}>{order.serial_no ?? index + 1}</span>;
});
