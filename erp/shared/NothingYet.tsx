import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { ListMessage } from '../../common/office/table/ListMessage';
import classes from './NothingYet.module.css';

/** Stands in the place of a list that is empty, and says how to begin it. */
export const NothingYet = ({ title, children }: { title: string; children?: ReactNode }) => (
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
