import type { ReactNode } from 'react';
import classes from './rowDetail.module.css';

/** A value with its label in the expanded row of a board. */
export const RowFact = ({ label, children }: { label: string; children: ReactNode }) => (
  <span>
    <span className={classes.label}>{label}:</span>{' '}
    <bdi>
      <b>{children}</b>
    </bdi>
  </span>
);
