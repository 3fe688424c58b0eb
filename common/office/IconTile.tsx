import type { ReactNode } from 'react';
import classes from './IconTile.module.css';

/** Holds the icon above a sentence that stands in the place of a page or list. */
export const IconTile = ({ isFailed, children }: { isFailed?: boolean; children: ReactNode }) => (
  <span className={classes.tile} data-failed={isFailed || undefined}>
    {children}
  </span>
);
