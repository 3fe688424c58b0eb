import { Table, type TableProps, type TableTrProps, Text } from '@mantine/core';
import type { CSSProperties, ReactNode } from 'react';
import classes from './DataTable.module.css';

export interface DataColumn<Row> {
  head: string;
  cell: (row: Row) => ReactNode;
  /** Amounts stand below each other at the end of the column. */
  end?: boolean;
  width?: number | string;
  /** For the last column, when it holds the buttons. */
  pinned?: boolean;
}

interface DataTableProps<Row> extends Omit<TableProps, 'data'> {
  columns: readonly DataColumn<Row>[];
  rows: readonly Row[];
  /** In pixels; where there is less room the table scrolls sideways. */
  minWidth: number;
  /** On the phone each row is read as a block of its own; wide tables always are. */
  stacked?: boolean;
  /** For the narrow cards beside others. */
  dense?: boolean;
  /** Stands in the table's place while there are no rows. */
  emptyText?: string;
  /** For rows that are pressed or stand out. */
  rowProps?: (row: Row) => TableTrProps;
}

const cellClass = (pinned?: boolean, end?: boolean) =>
  [pinned && classes.pinned, end && classes.end].filter(Boolean).join(' ');

const FITS_ON_PHONE = 480;

/** A few records, one in each row. Long lists that can be sorted and selected are a `ListTable`. */
export function DataTable<Row extends object>({
  columns,
  rows,
  minWidth,
  stacked = minWidth > FITS_ON_PHONE,
  dense = false,
  emptyText,
  rowProps,
  ...table
}: DataTableProps<Row>) {
  if (emptyText && rows.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {emptyText}
      </Text>
    );
  }
  return (
    <Table.ScrollContainer
      minWidth={minWidth}
      type="native"
      tabIndex={0}
      className={stacked ? `${classes.scroll} ${classes.stacked}` : classes.scroll}
      style={{ '--spacing': dense ? '6px' : 'var(--mantine-spacing-sm)' } as CSSProperties}
    >
      <Table striped fz={dense ? 'xs' : 'sm'} horizontalSpacing={dense ? 6 : 'sm'} {...table}>
        <Table.Thead>
          <Table.Tr c="dimmed" fz="xs">
            {columns.map(({ head, end, width, pinned }) => (
              <Table.Th key={head} className={cellClass(pinned, end)} fw={500} w={width}>
                {head}
              </Table.Th>
            ))}
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {rows.map((row, index) => (
            <Table.Tr key={'id' in row ? String(row.id) : index} {...rowProps?.(row)}>
              {columns.map(({ head, cell, end, pinned }) => (
                <Table.Td key={head} className={cellClass(pinned, end)} data-head={head}>
                  {cell(row)}
                </Table.Td>
              ))}
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </Table.ScrollContainer>
  );
}
