import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { formatDueTrimmed } from '../../../../common/office/values/amounts';
import { formatBnDateTime } from '../../../../common/office/values/dates';
import type { PriorOrder } from '../../../api/orders/orders';
import { FROM_LIST } from '../../../shared/BackLink';
import cells from '../../../shared/cells/cells.module.css';
import { LongTable } from '../../../shared/table/LongTable';

interface PriorOrdersTableProps {
  orders: readonly PriorOrder[];
  /** The current order, which is left out. */
  excludeOrderId?: number;
  compact?: boolean;
  /** In pixels, if there is more content below. */
  maxHeight?: number;
}

/** Orders of a phone number with their outstanding amounts. */
export function PriorOrdersTable(props: PriorOrdersTableProps) {
  const { orders, excludeOrderId, compact = false, maxHeight } = props;
  const { t } = useTranslation();
  return (
    <LongTable
      maxHeight={maxHeight}
      withTableBorder
      highlightOnHover={!compact}
      verticalSpacing={compact ? 4 : 8}
      horizontalSpacing={8}
      minWidth={300}
      rows={orders.filter((order) => order.id !== excludeOrderId)}
      empty={t('opsQueue.noPriorOrders')}
      columns={[
        {
          head: t('orders.invoice'),
          cell: ({ id, invoice_no }) => (
            <Link to={`/orders/${id}`} state={FROM_LIST} className={cells.invoice}>
              <Ltr>{invoice_no}</Ltr>
            </Link>
          ),
        },
        {
          head: t('orders.status'),
          cell: ({ status_label_bn, status_code }) => status_label_bn || status_code,
        },
        {
          head: t('orders.grandTotal'),
          end: true,
          cell: ({ grand_total, advance_paid }) => <Ltr>{formatDueTrimmed(grand_total, advance_paid)}</Ltr>,
        },
        { head: t('orders.placedAt'), cell: ({ placed_at }) => formatBnDateTime(placed_at) },
      ]}
    />
  );
}
