import { Button, type ButtonProps } from '@mantine/core';
import classes from './toolbar.module.css';

interface BoardToggleProps extends ButtonProps {
  /** Undefined for a button that opens something. */
  on?: boolean;
  onChange: (on: boolean) => void;
  count?: number | undefined;
}

/** Filters the board, and shows the number of matching records. */
export function BoardToggle({ on, onChange, count, children, ...button }: BoardToggleProps) {
  return (
    <Button {...button} className={classes.toggle} aria-pressed={on} onClick={() => onChange(!on)}>
      {children}
      {count !== undefined && <span className={classes.count}>{count}</span>}
    </Button>
  );
}
