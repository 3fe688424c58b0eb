import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { displayStatusCode, orderStatusColor } from '../../api/orders/orderLabels';
import type { Order } from '../../api/orders/orders';
import { CellBadge } from './CellBadge';
import classes from './cells.module.css';

/** The status code, which staff are familiar with. For `shift_again` it also shows the previous status. */
export const OrderStatusCell = memo(function OrderStatusCell({ order }: { order: Order }) {
  const status = displayStatusCode(order);
  const before = order.shift_again_source_status;
  const isShiftedAgain = [order.status_code, order.workflow_column_key].includes('shift_again');
  return (
    <span className={classes.badges}>
      <CellBadge color={orderStatusColor(status)} testId={`orders-status-${order.id}`}>
        {status}
      </CellBadge>
      {isShiftedAgain && before && <StatusBefore status={before} orderId={order.id} />}
    </span>
  );
});

function StatusBefore({ status, orderId }: { status: string; orderId: number }) {
  const { t } = useTranslation();
  return (
    <CellBadge color={orderStatusColor(status)} testId={`orders-shift-source-${orderId}`}>
      {t('orders.shiftAgainSource', { status })}
    </CellBadge>
  );
}
