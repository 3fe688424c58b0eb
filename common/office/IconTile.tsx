import type { ReactNode } from 'react';
import classes from './IconTile.module.css';

/** Frame of the icon above a message that is shown instead of a page or list. */
export const IconTile = ({ isFailed, children }: { isFailed?: boolean; children: ReactNode }) => (
  <span className={classes.tile} data-failed={isFailed || undefined}>
    {children}
  </span>
);
