import { memo } from 'react';
import type { Order } from '../../api/orders/orders';
import { CellBadge, EmptyCell } from './CellBadge';
import classes from './cells.module.css';
import { useOrderCellDialog } from './OrderCellModal';

const MAX_SHOWN = 3;

/** The first tags. Opens a dialog with all tags. */
export const OrderStatusTagsCell = memo(function OrderStatusTagsCell({ order }: { order: Order }) {
  const { open, dialog } = useOrderCellDialog();
  const tags = order.status_tags ?? [];
  if (tags.length === 0) return <EmptyCell />;
  return (
    <>
      <button type="button" className={classes.button} onClick={() => open({ type: 'statusTags', order })}>
        <span className={classes.badges}>
          {tags.slice(0, MAX_SHOWN).map((tag) => (
            <CellBadge key={tag.id} color="teal">
              {tag.tag_code}
            </CellBadge>
          ))}
        </span>
      </button>
      {dialog}
    </>
  );
});
