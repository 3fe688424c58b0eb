import type { ReactNode } from 'react';
import classes from './cells.module.css';

interface CellBadgeProps {
  /** One of the kit's palette. */
  color: string;
  outline?: boolean;
  title?: string | undefined;
  testId?: string;
  children: ReactNode;
}

/** The kit's light badge as a plain element: a page of orders draws about a thousand of them. */
export function CellBadge({ color, outline = false, title, testId, children }: CellBadgeProps) {
  const tint = `var(--mantine-color-${color}-light`;
  return (
    <span
      dir="auto"
      className={classes.badge}
      data-outline={outline || undefined}
      data-text={typeof children === 'string' || undefined}
      style={{ background: outline ? undefined : `${tint})`, color: `${tint}-color)` }}
      title={title}
      data-testid={testId}
    >
      {children}
    </span>
  );
}

/** Stands where a cell has nothing to show. */
export const EmptyCell = () => <span className={classes.dim}>—</span>;
