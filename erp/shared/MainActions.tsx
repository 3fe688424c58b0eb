import type { ReactNode } from 'react';
import classes from './MainActions.module.css';

/** The main actions of a page: in its heading on wide screens, at the bottom edge on phones. */
export const MainActions = ({ children }: { children: ReactNode }) => (
  <div className={classes.actions} data-at-edge>
    {children}
  </div>
);
