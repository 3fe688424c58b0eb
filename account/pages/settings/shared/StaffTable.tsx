import { Table } from '@mantine/core';
import type { ReactNode } from 'react';
import classes from './StaffTable.module.css';

interface StaffTableProps {
  columns: readonly string[];
  testId?: string;
  children: ReactNode;
}

/** A table that scrolls in its own frame; `children` are its rows. */
export function StaffTable({ columns, testId, children }: StaffTableProps) {
  return (
    <div className={classes.frame}>
      <Table
        className={classes.table}
        striped
        highlightOnHover
        horizontalSpacing="md"
        verticalSpacing="sm"
        data-testid={testId}
      >
        <Table.Thead>
          <Table.Tr>
            {columns.map((column) => (
              <Table.Th key={column}>{column}</Table.Th>
            ))}
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>{children}</Table.Tbody>
      </Table>
    </div>
  );
}
