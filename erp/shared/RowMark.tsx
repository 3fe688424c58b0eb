import type { MantineColor } from '@mantine/core';
import type { CSSProperties } from 'react';
import classes from './RowMark.module.css';

/**
 * The coloured edge of a list's row: part of the first cell, whose column has `stays: 'start'`. A colour may name its
 * shade, such as `orange.7`.
 */
export const RowMark = ({ color }: { color: MantineColor }) => {
  const [name, shade = '6'] = color.split('.');
  return (
    <span
      className={classes.mark}
      style={{ '--mark': `var(--mantine-color-${name}-${shade})` } as CSSProperties}
    />
  );
};
