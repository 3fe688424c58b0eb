import type { ComponentProps } from 'react';
import classes from './RowCheckbox.module.css';

interface RowCheckboxProps extends Omit<ComponentProps<'input'>, 'type'> {
  /** Only some of the rows that it represents are selected. */
  indeterminate?: boolean;
}

/** Mantine's checkbox as a plain element, for the rows of long tables. */
export function RowCheckbox({ indeterminate = false, ...input }: RowCheckboxProps) {
  return (
    <label className={classes.target}>
      <input
        {...input}
        type="checkbox"
        className={classes.box}
        ref={(box) => {
          if (box) box.indeterminate = indeterminate;
        }}
      />
    </label>
  );
}
