import { Table, type TableProps, type TableTrProps, Text } from '@mantine/core';
import type { CSSProperties, ReactNode } from 'react';
import classes from './DataTable.module.css';
import blocks from './phoneBlocks.module.css';

export interface DataColumn<Row> {
  head: string;
  cell: (row: Row) => ReactNode;
  /** Aligned at the end, for amounts. */
  end?: boolean;
  width?: number | string;
  /** Stays visible while scrolling sideways, for a last column with buttons. */
  pinned?: boolean;
  /**
   * Position on phones, where each row is a block of several lines: the line, counted from 1, and the side. `named`
   * adds the column's heading, for values that are unclear without it. If any column has a position, those without are
   * hidden.
   */
  phone?: readonly [line: number, side: keyof typeof SIDES, isNamed?: 'named'];
}

/** Line numbers in the block's CSS grid. */
const SIDES = { start: 1, next: 2, end: 3 };
const END = 4;

interface DataTableProps<Row> extends Omit<TableProps, 'data'> {
  columns: readonly DataColumn<Row>[];
  rows: readonly Row[];
  /** In pixels; on less space the table scrolls sideways. */
  minWidth: number;
  /** For narrow cards. */
  dense?: boolean;
  /** Replaces the table if there are no rows; a plain string is shown in small text. */
  empty?: ReactNode;
  /** For rows that are clickable or highlighted. */
  rowProps?: (row: Row) => TableTrProps;
}

const cellClass = (pinned?: boolean, end?: boolean) =>
  [pinned && classes.pinned, end && classes.end].filter(Boolean).join(' ');

/**
 * On phones a cell extends from its own side to the next cell of the line. A single cell gets the whole line, also at
 * its end, or a wide button would take space from the lines above it.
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

/** Shown in cells without a value; dimmed, and omitted on phones. */
const EMPTY_CELL = '—';

/** Makes the table focusable, for scrolling by keyboard, only if it is wider than its container. */
function makeFocusableIfWide(scroller: HTMLDivElement | null) {
  if (!scroller) return;
  const observer = new ResizeObserver(() => {
    scroller.tabIndex = scroller.scrollWidth > scroller.clientWidth ? 0 : -1;
  });
  for (const element of [scroller, ...scroller.children]) observer.observe(element);
  return () => observer.disconnect();
}

/** A table for a few records. For long lists with sorting and selection use `ListTable`. */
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
      ref={makeFocusableIfWide}
      className={`${classes.scroll} ${hasPlaces ? blocks.blocks : ''}`}
      style={{ '--spacing': dense ? '6px' : 'var(--mantine-spacing-sm)' } as CSSProperties}
    >
      <Table striped fz={dense ? 'xs' : 'sm'} horizontalSpacing={dense ? 6 : 'sm'} {...table}>
        <Table.Thead>
          <Table.Tr c="dimmed" fz="xs">
            {columns.map(({ head, end, width, pinned }) => (
              <Table.Th key={head} className={cellClass(pinned, end)} fw={500} w={width}>
                {/* Isolated, as it may be English on a right-to-left page. */}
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
                    data-nothing={content === EMPTY_CELL || undefined}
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
