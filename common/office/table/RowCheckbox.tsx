import type { ComponentProps } from 'react';
import classes from './RowCheckbox.module.css';

interface RowCheckboxProps extends Omit<ComponentProps<'input'>, 'type'> {
  /** Some of what it stands for is selected. */
  indeterminate?: boolean;
}

/** The kit's checkbox as a plain element, for the rows of long tables. */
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
