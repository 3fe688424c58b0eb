import { Loader } from '@mantine/core';
import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { type MouseEvent, memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import type { TableColumnDef } from '../../../../common/office/table/columnLayout';
import { RowCheckbox } from '../../../../common/office/table/RowCheckbox';
import { HUB_COLUMN_ALIGN } from '../../../api/orderHub';
import type { Order } from '../../../api/orders';
import { renderHubCell } from './hubCells';
import classes from './OrderHubRow.module.css';

/** What the trash button of a row does: to the recycle bin, or out of it for good. */
export type Trash = 'recycle' | 'delete';

interface OrderHubRowProps {
  order: Order;
  /** Its place on the page. */
  index: number;
  selected: boolean;
  /** The visible ones. Like the actions they have to stay the same objects, or every row is drawn anew. */
  columns: readonly TableColumnDef[];
  showOpenIcon: boolean;
  /** None for those who may do neither. */
  trash: Trash | null;
  trashPending: boolean;
  onToggle: (orderId: number) => void;
  onTrash: (order: Order, trash: Trash) => void;
  onActivate: (order: Order) => void;
}

/** One order. The keyboard opens it by its invoice number. */
export const OrderHubRow = memo(function OrderHubRow(props: OrderHubRowProps) {
  const { order, index, selected, columns, showOpenIcon, onToggle, onActivate } = props;
  const { t } = useTranslation();

  function activate({ target }: MouseEvent) {
    const isControl = (target as Element).closest('a, button, input, textarea, select, label');
    // Whoever drags over a phone number wants to copy it.
    const isMarkingText = getSelection()?.isCollapsed === false;
    if (!isControl && !isMarkingText) onActivate(order);
  }

  return (
    <tr data-selected={selected || undefined} onClick={activate}>
      <td>
        <span className={classes.start}>
          <RowCheckbox checked={selected} aria-label={order.invoice_no} onChange={() => onToggle(order.id)} />
          {showOpenIcon && (
            <Link
              className={classes.button}
              to={`/orders/${order.id}`}
              title="View details"
              aria-label="View details"
            >
              <IconExternalLink size={16} stroke={1.6} />
            </Link>
          )}
        </span>
      </td>
      {columns.map(({ key }) => (
        <td key={key} data-column={key} data-align={HUB_COLUMN_ALIGN[key]}>
          {key === 'action' ? <TrashButton {...props} /> : renderHubCell(key, order, index, t)}
        </td>
      ))}
    </tr>
  );
});

function TrashButton({ order, trash, trashPending, onTrash }: OrderHubRowProps) {
  const { t } = useTranslation();
  if (!trash) return null;
  const title = trash === 'recycle' ? 'Recycle' : t('orders.columnPermanentDelete');
  return (
    <button
      type="button"
      className={classes.button}
      title={title}
      aria-label={title}
      disabled={trashPending}
      onClick={() => onTrash(order, trash)}
    >
      {trashPending ? <Loader size={16} /> : <IconTrash size={16} stroke={1.6} />}
    </button>
  );
}
