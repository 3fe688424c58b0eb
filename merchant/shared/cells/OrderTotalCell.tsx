import { memo } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import { formatAmountTrimmed, formatDueTrimmed } from '../../../common/office/values/amounts';
import type { Order } from '../../api/orders/orders';
import classes from './cells.module.css';
import { useOrderCellDialog } from './OrderCellModal';

/** The amount due. Opens a dialog with its calculation. */
export const OrderTotalCell = memo(function OrderTotalCell({ order }: { order: Order }) {
  const { open, dialog } = useOrderCellDialog();
  const due = formatDueTrimmed(order.grand_total, order.advance_paid);
  const parts = [
    `Subtotal: ${formatAmountTrimmed(order.subtotal)}`,
    `Discount: ${formatAmountTrimmed(order.discount)}`,
    `Delivery: ${formatAmountTrimmed(order.delivery_charge)}`,
    `Advance: ${formatAmountTrimmed(order.advance_paid)}`,
    `Total: ${due}`,
  ];
  return (
    <>
      <button
        type="button"
        className={`${classes.button} ${classes.strong}`}
        title={parts.join(', ')}
        onClick={() => open({ type: 'totalPrice', order })}
      >
        <Ltr>{due}</Ltr>
      </button>
      {dialog}
    </>
  );
});
