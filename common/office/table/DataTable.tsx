import { Table, type TableProps, type TableTrProps, Text } from '@mantine/core';
import type { CSSProperties, ReactNode } from 'react';
import classes from './DataTable.module.css';
import blocks from './phoneBlocks.module.css';

export interface DataColumn<Row> {
  head: string;
  cell: (row: Row) => ReactNode;
  /** Amounts stand below each other at the end of the column. */
  end?: boolean;
  width?: number | string;
  /** For the last column, when it holds the buttons. */
  pinned?: boolean;
  /**
   * Its place in the block that a row becomes on the phone: the line, counted from 1, and where in it. A value that says
   * nothing by itself is named. Once a column has a place, those without one are hidden there.
   */
  phone?: readonly [line: number, side: keyof typeof SIDES, isNamed?: 'named'];
}

/** By the lines of the block's grid. */
const SIDES = { start: 1, next: 2, end: 3 };
const END = 4;

interface DataTableProps<Row> extends Omit<TableProps, 'data'> {
  columns: readonly DataColumn<Row>[];
  rows: readonly Row[];
  /** In pixels; where there is less room the table scrolls sideways. */
  minWidth: number;
  /** For the narrow cards beside others. */
  dense?: boolean;
  /** Stands in the table's place while there are no rows; a mere text is small. */
  empty?: ReactNode;
  /** For rows that are clickable or highlighted. */
  rowProps?: (row: Row) => TableTrProps;
}

const cellClass = (pinned?: boolean, end?: boolean) =>
  [pinned && classes.pinned, end && classes.end].filter(Boolean).join(' ');

/**
 * On the phone a cell reaches from its own side to the next cell of the same line. One that is alone has the whole line,
 * also at its end: wide buttons would else take the room of what stands above them.
 */
function phonePlace<Row>({ phone }: DataColumn<Row>, columns: readonly DataColumn<Row>[]) {
  if (!phone) return { '--phone': 'none' } as CSSProperties;
  const [line, side] = phone;
  const sides = columns
    .filter((other) => other.phone?.[0] === line)
    .map((other) => SIDES[other.phone?.[1] ?? 'start']);
  const from = sides.length === 1 ? 1 : SIDES[side];
  const to = Math.min(END, ...sides.filter((start) => start > SIDES[side]));
  return { '--phone-area': `${line} / ${from} / auto / ${to}` } as CSSProperties;
}

/** What a cell without a value shows: it is dimmed, and left out of a block on the phone. */
const NOTHING = '—';

/** The keyboard scrolls a table that is wider than its place, and goes past any other. */
function reachIfWide(scroller: HTMLDivElement | null) {
  if (!scroller) return;
  const observer = new ResizeObserver(() => {
    scroller.tabIndex = scroller.scrollWidth > scroller.clientWidth ? 0 : -1;
  });
  for (const element of [scroller, ...scroller.children]) observer.observe(element);
  return () => observer.disconnect();
}

/** A few records, one in each row. Long lists that can be sorted and selected are a `ListTable`. */
export function DataTable<Row extends object>({
  columns,
  rows,
  minWidth,
  dense = false,
  empty,
  rowProps,
  ...table
}: DataTableProps<Row>) {
  if (empty && rows.length === 0) {
    if (typeof empty !== 'string') return empty;
    return (
      <Text size="sm" c="dimmed">
        {empty}
      </Text>
    );
  }
  const hasPlaces = columns.some(({ phone }) => phone);
  return (
    <Table.ScrollContainer
      minWidth={minWidth}
      type="native"
      ref={reachIfWide}
      className={`${classes.scroll} ${hasPlaces ? blocks.blocks : ''}`}
      style={{ '--spacing': dense ? '6px' : 'var(--mantine-spacing-sm)' } as CSSProperties}
    >
      <Table striped fz={dense ? 'xs' : 'sm'} horizontalSpacing={dense ? 6 : 'sm'} {...table}>
        <Table.Thead>
          <Table.Tr c="dimmed" fz="xs">
            {columns.map(({ head, end, width, pinned }) => (
              <Table.Th key={head} className={cellClass(pinned, end)} fw={500} w={width}>
                {/* Also one that is still English. */}
                <bdi>{head}</bdi>
              </Table.Th>
            ))}
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {rows.map((row, index) => (
            <Table.Tr key={'id' in row ? String(row.id) : index} {...rowProps?.(row)}>
              {columns.map((column) => {
                const content = column.cell(row);
                return (
                  <Table.Td
                    key={column.head}
                    className={cellClass(column.pinned, column.end)}
                    style={hasPlaces ? phonePlace(column, columns) : undefined}
                    data-head={column.head}
                    data-line={column.phone?.[0]}
                    data-side={column.phone?.[1]}
                    data-named={column.phone?.[2]}
                    data-nothing={content === NOTHING || undefined}
                  >
                    {content}
                  </Table.Td>
                );
              })}
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </Table.ScrollContainer>
  );
}
