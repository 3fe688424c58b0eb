import { memo } from 'react';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import type { Order } from '../../api/orders/orders';
import { FROM_LIST } from '../BackLink';
import { CellBadge } from './CellBadge';
import classes from './cells.module.css';
import { formatExternalRef } from './formatExternalRef';

/** The invoice number as a link to the order, and where the order came from. */
export const OrderInvoiceCell = memo(function OrderInvoiceCell({ order }: { order: Order }) {
  const reference = formatExternalRef(order.idempotency_key);
  const wasIncomplete = order.origin_incomplete_tag === 'incomplete' && order.status_code !== 'incomplete';
  return (
    <>
      <div className={classes.line}>
        <Link
          className={classes.invoice}
          to={`/orders/${order.id}`}
          state={FROM_LIST}
          onClick={(event) => event.stopPropagation()}
        >
          <Ltr>{order.invoice_no || '—'}</Ltr>
        </Link>
      </div>
      {wasIncomplete && (
        <CellBadge color="gray" outline>
          incomplete
        </CellBadge>
      )}
      {order.redelivery_of_order_id && (
        <CellBadge color="teal" outline>
          <Ltr>#{order.redelivery_of_order_id}</Ltr>
        </CellBadge>
      )}
      {reference && (
        <span className={`${classes.line} ${classes.dim}`} data-testid={`order-ext-ref-${order.id}`}>
          <Ltr>{reference}</Ltr>
        </span>
      )}
    </>
  );
});
