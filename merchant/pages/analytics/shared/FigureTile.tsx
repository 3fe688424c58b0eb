import type { ReactNode } from 'react';
import { Figure } from '../../../shared/analytics/Figure';
import classes from '../../../shared/analytics/Figure.module.css';

interface FigureTileProps {
  label: ReactNode;
  /** A word in place of a figure is given as an element. */
  value: ReactNode;
  /** Below the value: what it was before. */
  children?: ReactNode;
  /** Without a frame, for a card that has one. */
  isPlain?: boolean;
}

/** One key figure under its name. */
export function FigureTile({ label, value, children, isPlain }: FigureTileProps) {
  const isFigure = typeof value === 'string' || typeof value === 'number';
  return (
    <div className={classes.tile} data-plain={isPlain || undefined}>
      <div className={classes.label}>{label}</div>
      <div className={classes.value}>{isFigure ? <Figure value={value} /> : value}</div>
      {children}
    </div>
  );
}
