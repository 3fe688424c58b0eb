import { memo } from 'react';
import { formatBnDate, formatBnDateTime } from '../../../common/office/values/dates';
import { EmptyCell } from './CellBadge';
import classes from './cells.module.css';

const time = new Intl.DateTimeFormat('bn-BD', { hour: '2-digit', minute: '2-digit' });

/** The day above the time, both in Bengali. */
export const OrderDateCell = memo(function OrderDateCell({ date }: { date: string | null | undefined }) {
  const moment = new Date(date ?? '');
  if (Number.isNaN(moment.getTime())) return <EmptyCell />;
  return (
    <span title={formatBnDateTime(date)}>
      <span className={classes.line}>{formatBnDate(date)}</span>
      <span className={`${classes.line} ${classes.dim}`}>{time.format(moment)}</span>
    </span>
  );
});
