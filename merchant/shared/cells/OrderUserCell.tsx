import IconUser from '@tabler/icons-react/icons/IconUser';
import { memo, type ReactNode } from 'react';
import type { Order } from '../../api/orders/orders';
import { EmptyCell } from './CellBadge';
import classes from './cells.module.css';
import { useOrderCellDialog } from './OrderCellModal';

interface OrderUserCellProps {
  userId: number | null | undefined;
  name?: string | null | undefined;
  orderId?: number;
  /** A click opens the order's status history. */
  showHistory?: boolean;
}

/** The name of a member of staff, or their id if it is unknown. */
export const OrderUserCell = memo(function OrderUserCell(props: OrderUserCellProps) {
  const { userId, name, orderId, showHistory = false } = props;
  if (userId == null) return <EmptyCell />;
  const content = (
    <span className={classes['with-icon']} title={`User #${userId}`}>
      <IconUser size={16} stroke={1.6} />
      <span className={`${classes.line} ${classes.typed}`} dir={name ? 'auto' : 'ltr'}>
        {name || `#${userId}`}
      </span>
    </span>
  );
  return showHistory && orderId ? <HistoryButton orderId={orderId}>{content}</HistoryButton> : content;
});

export const ApprovedByCell = ({ order }: { order: Order }) => (
  <OrderUserCell
    userId={order.approved_by_user_id}
    name={order.approved_by_name}
    orderId={order.id}
    showHistory
  />
);
/** Who changed the status last. */
export const StatusByCell = ({ order }: { order: Order }) => (
  <OrderUserCell
    userId={order.status_updated_by_user_id}
    name={order.status_by_name}
    orderId={order.id}
    showHistory
  />
);

function HistoryButton({ orderId, children }: { orderId: number; children: ReactNode }) {
  const { open, dialog } = useOrderCellDialog();
  return (
    <>
      <button
        type="button"
        className={classes.button}
        onClick={() => open({ type: 'statusHistory', orderId })}
      >
        {children}
      </button>
      {dialog}
    </>
  );
}
