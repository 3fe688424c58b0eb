import classes from './chat.module.css';

/** Stands between the messages of two days. */
export const DayDivider = ({ label }: { label: string }) => (
  <span dir="ltr" className={classes.day}>
    {label}
  </span>
);
