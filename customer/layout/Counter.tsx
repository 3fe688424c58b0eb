import classes from './Counter.module.css';

interface CounterProps {
  count: number;
  /** Above it there is only "and more". */
  max: number;
  /** At the corner of the icon that it belongs to. */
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
