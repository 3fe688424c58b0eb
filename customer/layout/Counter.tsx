import classes from './Counter.module.css';

interface CounterProps {
  count: number;
  /** Higher counts are shown as this number and "+". */
  max: number;
  /** Positions it at the corner of an icon. */
  corner?: boolean;
}

export function Counter({ count, max, corner = false }: CounterProps) {
  if (count === 0) return null;
  return (
    <span className={classes.counter} data-corner={corner || undefined}>
      {count > max ? `${max}+` : count}
    </span>
  );
}
