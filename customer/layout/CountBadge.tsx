import classes from './CountBadge.module.css';

interface CountBadgeProps {
  count: number;
  /** Higher counts are shown as this number and "+". */
  max: number;
  /** Positions it at the corner of an icon. */
  corner?: boolean;
}

export function CountBadge({ count, max, corner = false }: CountBadgeProps) {
  if (count === 0) return null;
  return (
    <span className={classes.counter} data-corner={corner || undefined}>
      {count > max ? `${max}+` : count}
    </span>
  );
}
