import type { ComponentProps } from 'react';
import classes from './FieldRow.module.css';

/** Short fields in a row, such as filters, with their button at the end. On phones there are two in a line. */
export const FieldRow = (props: Omit<ComponentProps<'div'>, 'className'>) => (
  <div data-ends-level className={classes.row} {...props} />
);
