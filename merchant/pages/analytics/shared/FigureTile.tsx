import type { ReactNode } from 'react';
import { Figure } from '../../../shared/analytics/Figure';
import classes from '../../../shared/analytics/Figure.module.css';

interface FigureTileProps {
  label: ReactNode;
  /** Text that is not a figure is passed as an element. */
  value: ReactNode;
  /** Shown below the value, such as its change since the previous period. */
  children?: ReactNode;
  /** Without a border, for use inside of a card. */
  isPlain?: boolean;
}

/** A KPI with its label. */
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
