import { memo } from 'react';
import { formatBnDate, formatBnDateTime, formatterOf } from '../../../common/office/values/dates';
import { dayOf } from '../../../common/values/days';
import { EmptyCell } from './CellBadge';
import classes from './cells.module.css';

const formatBnTime = formatterOf('bn-BD', { hour: '2-digit', minute: '2-digit' });

/** The day above the time, both in Bengali. */
export const OrderDateCell = memo(function OrderDateCell({ date }: { date: string | null | undefined }) {
  if (!dayOf(date)) return <EmptyCell />;
  return (
    <span title={formatBnDateTime(date)}>
      <span className={classes.line}>{formatBnDate(date)}</span>
      <span className={`${classes.line} ${classes.dim}`}>{formatBnTime(date)}</span>
    </span>
  );
});
