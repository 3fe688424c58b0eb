import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../common/office/Ltr';
import { orderStatusColor } from '../../api/orders/orderLabels';
import type { UpsellStatusContactDetail } from '../../api/sales/upsellStatus';
import { CellBadge } from '../cells/CellBadge';
import { HistoryList } from './HistoryList';

interface OrderHistoryProps {
  title: string;
  headings: { invoice: string; status: string; amount: string; time: string };
  orders: UpsellStatusContactDetail['order_history'];
  formatTime: (time: string) => string;
}

/** A contact's orders, newest first. */
export function OrderHistory({ title, headings, orders, formatTime }: OrderHistoryProps) {
  const { t } = useTranslation();
  return (
    <HistoryList
      title={title}
      columns={[
        { head: headings.invoice, phone: 1 },
        { head: headings.status, phone: 4 },
        { head: headings.amount, phone: 2, end: true },
        { head: headings.time, phone: 3, end: true },
      ]}
      empty={t('tellysales.noOrders')}
      lines={orders.map((order) => ({
        id: order.id,
        cells: [
          <Ltr key="invoice">{order.invoice_no || `#${order.id}`}</Ltr>,
          <CellBadge key="status" color={orderStatusColor(order.status_code)}>
            {order.status_code}
          </CellBadge>,
          <Ltr key="amount">{order.grand_total || '—'}</Ltr>,
          <Ltr key="time">{formatTime(order.placed_at)}</Ltr>,
        ],
      }))}
    />
  );
}
