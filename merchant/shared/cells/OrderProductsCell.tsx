import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { memo } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import type { Order } from '../../api/orders/orders';
import { CellBadge } from './CellBadge';
import classes from './cells.module.css';
import { useOrderCellDialog } from './OrderCellModal';
import { OrderItemLine } from './OrderItemLine';

/** The first item of the order and how many more there are. Opens a dialog with all items. */
export const OrderProductsCell = memo(function OrderProductsCell({ order }: { order: Order }) {
  const { open, dialog } = useOrderCellDialog();
  const [first, ...others] = order.items ?? [];
  const count = others.length;
  return (
    <>
      <button
        type="button"
        className={`${classes.button} ${classes.products}`}
        {...(!first && { 'aria-label': 'products', title: 'No items' })}
        onClick={() => open({ type: 'products', order })}
      >
        {first ? (
          <OrderItemLine item={first} compact showQty={count === 0} />
        ) : (
          <IconPackage className={classes.dim} size={18} stroke={1.6} />
        )}
        {count > 0 && (
          <CellBadge color="gray" title={`${count} more item${count > 1 ? 's' : ''}`}>
            <Ltr>+{count}</Ltr>
          </CellBadge>
        )}
      </button>
      {dialog}
    </>
  );
});
