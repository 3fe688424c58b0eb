import type { ReactNode } from 'react';
import classes from './cells.module.css';

interface CellBadgeProps {
  /** The name of a Mantine colour. */
  color: string;
  outline?: boolean;
  title?: string | undefined;
  testId?: string;
  children: ReactNode;
}

/** Looks like Mantine's light badge, but is a plain element: a page of orders renders about a thousand of them. */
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

/** The placeholder for a cell without content. */
export const EmptyCell = () => <span className={classes.dim}>—</span>;
