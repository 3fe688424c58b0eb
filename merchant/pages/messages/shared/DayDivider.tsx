import { dayOf } from '../../../../common/values/days';
import { formatDayLabel } from './messageTimes';
import classes from './talk.module.css';

type Time = string | null | undefined;

/** Shows the date above the first message of a day. `before` is the time of the previous message. */
export function DayDivider({ time, before }: { time: Time; before: Time }) {
  if (!time || dayOf(time) === dayOf(before)) return null;
  return (
    <span dir="ltr" className={classes.day}>
      {formatDayLabel(time)}
    </span>
  );
}
