import { Card } from '@mantine/core';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import classes from './ListRow.module.css';

interface ListRowProps {
  /** Path of the linked page, if any. */
  to?: string;
  /** Set in lists that highlight new entries. */
  isNew?: boolean;
  onClick?(): void;
  className?: string;
  children: ReactNode;
  'data-testid'?: string;
}

export function ListRow({ to, isNew, className = '', ...rest }: ListRowProps) {
  const look = {
    className: `${classes.row} ${className}`,
    'data-unseen': isNew || undefined,
    'data-seen': isNew === false || undefined,
  };
  return to ? <Card component={Link} to={to} {...look} {...rest} /> : <Card {...look} {...rest} />;
}
