import type { ComponentProps } from 'react';
import classes from './FieldRow.module.css';

/** Short fields beside each other, such as those of a filter, with their button at the end. On the phone two in a line. */
export const FieldRow = (props: Omit<ComponentProps<'div'>, 'className'>) => (
  <div data-ends-level className={classes.row} {...props} />
);
