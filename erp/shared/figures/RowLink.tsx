import type { ReactNode } from 'react';
import { Link } from 'react-router';
import classes from './FigureTable.module.css';

/** Makes a whole row of a report a link to its details. */
export const RowLink = ({ to, children }: { to: string; children: ReactNode }) => (
  <Link to={to} className={classes.rowLink}>
    <bdi>{children}</bdi>
  </Link>
);
