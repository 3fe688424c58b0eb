import classes from './chat.module.css';

/** Stands between the messages of two days. */
export const DayDivider = ({ label }: { label: string }) => <span className={classes.day}>{label}</span>;
