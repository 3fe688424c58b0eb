import type { ReactNode } from 'react';
import classes from './MainActions.module.css';

/** What a page is mostly opened for: at its head on the desk, at the bottom edge of a phone. */
export const MainActions = ({ children }: { children: ReactNode }) => (
  <div className={classes.actions} data-at-edge>
    {children}
  </div>
);
