import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { isIncompleteOrder, orderSourceColor, orderSourceLabel } from '../../api/orders/orderLabels';
import type { Order } from '../../api/orders/orders';
import { CellBadge, EmptyCell } from './CellBadge';

/** The channel that the order came through, translated. */
export const OrderSourceCell = memo(function OrderSourceCell({ order }: { order: Order }) {
  const { t } = useTranslation();
  const label = [orderSourceLabel(order.source, t), isIncompleteOrder(order) && 'incomplete']
    .filter(Boolean)
    .join(' + ');
  if (!label) return <EmptyCell />;
  return (
    <CellBadge
      color={order.source ? orderSourceColor(order.source) : 'orange'}
      title={label}
      testId={`orders-source-${order.id}`}
    >
      {label}
    </CellBadge>
  );
});
