import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { formatDueTrimmed } from '../../../common/office/values/amounts';
import { orderStatusLabel } from '../../api/orders/orderLabels';
import type { PriorOrder } from '../../api/orders/orders';
import { FROM_LIST } from '../../shared/BackLink';
import classes from './HeaderSearch.module.css';

/** A customer's orders with what is still to be paid. */
export function PhoneSearchOrdersTable({ orders }: { orders: readonly PriorOrder[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      withTableBorder
      highlightOnHover
      minWidth={280}
      rows={orders}
      empty={t('opsQueue.noPriorOrders')}
      columns={[
        {
          head: t('orders.invoice'),
          cell: ({ id, invoice_no }) => (
            <Link to={`/orders/${id}`} state={FROM_LIST} className={classes.rowLink}>
              <Ltr>{invoice_no || `#${id}`}</Ltr>
            </Link>
          ),
        },
        { head: t('orders.status'), cell: (order) => orderStatusLabel(order, t) },
        {
          head: t('orders.grandTotal'),
          end: true,
          cell: ({ grand_total, advance_paid }) => <Ltr>{formatDueTrimmed(grand_total, advance_paid)}</Ltr>,
        },
      ]}
    />
  );
}
