import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { isIncompleteOrder, orderSourceColor, orderSourceText } from '../../../../api/orders/orderLabels';
import type { Order } from '../../../../api/orders/orders';
import { ShippingAddressPanel } from './ShippingAddressPanel';

/** Who receives the parcel, and how the order came in. */
export function CustomerPanel({ order }: { order: Order }) {
  const { t } = useTranslation();
  const color = !order.source && isIncompleteOrder(order) ? 'orange' : orderSourceColor(order.source);
  return (
    <PageCard
      title={t('orders.customer')}
      end={
        <Badge color={color} title={order.source || undefined}>
          {orderSourceText(order.source, order)}
        </Badge>
      }
    >
      <ShippingAddressPanel order={order} />
    </PageCard>
  );
}
