import IconNote from '@tabler/icons-react/icons/IconNote';
import { memo } from 'react';
import { EmptyCell } from './CellBadge';
import classes from './cells.module.css';

/** A note for delivery on one line. */
export const OrderNoteCell = memo(function OrderNoteCell({ note }: { note: string | null | undefined }) {
  if (!note) return <EmptyCell />;
  return (
    <span className={classes['with-icon']} style={{ maxWidth: 'min(100%, 120px)' }} title={note}>
      <IconNote size={16} stroke={1.6} />
      <span className={`${classes.line} ${classes.typed}`} dir="auto">
        {note}
      </span>
    </span>
  );
});
