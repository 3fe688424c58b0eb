import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { ListMessage } from '../../common/office/table/ListMessage';
import classes from './EmptyState.module.css';

/** Shown instead of an empty list, with a hint on how to begin. */
export const EmptyState = ({ title, children }: { title: string; children?: ReactNode }) => (
  <div className={classes.nothing}>
    <ListMessage
      kind="empty"
      text={title}
      action={
        children && (
          <Text c="dimmed" component="div">
            {children}
          </Text>
        )
      }
    />
  </div>
);
