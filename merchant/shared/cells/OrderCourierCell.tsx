import IconTruck from '@tabler/icons-react/icons/IconTruck';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import type { Order } from '../../api/orders/orders';
import { CellBadge, EmptyCell } from './CellBadge';
import classes from './cells.module.css';

/** The current courier booking, with its parcel number. */
export const OrderCourierCell = memo(function OrderCourierCell({ order }: { order: Order }) {
  const { t } = useTranslation();
  const shipment = order.shipment_summary;
  if (!shipment) return <EmptyCell />;
  const { awb_no, courier_name, status } = shipment;
  const details = [
    courier_name || t('shipping.courier'),
    `${t('orders.awb')} ${awb_no || '—'}`,
    status || t('orders.unknown'),
  ];
  return (
    <CellBadge color="green" title={details.join(' · ')} testId={`orders-courier-${order.id}`}>
      <IconTruck size={14} stroke={1.6} />
      <span className={classes.line} style={{ maxWidth: 120 }}>
        {awb_no || courier_name || t('orders.booked')}
      </span>
    </CellBadge>
  );
});
