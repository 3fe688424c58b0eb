import { Loader } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { createContext, use } from 'react';
import { useTranslation } from 'react-i18next';
import type { Order } from '../../../api/orders/orders';
import classes from './OrderTrash.module.css';

/** Action of a row's trash button: moves the order to the recycle bin, or deletes it there permanently. */
export type Trash = 'recycle' | 'delete';

interface OrderTrash {
  /** Null if the user may do neither. */
  trash: Trash | null;
  pending: ReadonlySet<number>;
  confirmRemoval: (order: Order, trash: Trash) => void;
}

/** In a context, so that only the trash buttons re-render while orders are removed, not the rows. */
export const OrderTrashContext = createContext<OrderTrash | null>(null);

export function OrderTrashButton({ order }: { order: Order }) {
  const { t } = useTranslation();
  const context = use(OrderTrashContext);
  if (!context?.trash) return null;
  const { trash, pending, confirmRemoval } = context;
  const title = trash === 'recycle' ? 'Recycle' : t('orders.columnPermanentDelete');
  const isPending = pending.has(order.id);
  return (
    <button
      type="button"
      className={classes.button}
      title={title}
      aria-label={title}
      disabled={isPending}
      onClick={() => confirmRemoval(order, trash)}
    >
      {isPending ? <Loader size={16} /> : <IconTrash size={16} stroke={1.6} />}
    </button>
  );
}
