import type { MantineColor } from '@mantine/core';
import { type CSSProperties, memo, useCallback, useMemo, useState } from 'react';
import { flushSync } from 'react-dom';
import { MoneyText } from '../MoneyText';
import { maxDecimals } from './decimals';
import classes from './FigureTable.module.css';
import { type FigureColumn, rowText, shownAmount } from './figureColumn';

interface FigureTableProps<Row> {
  /** Read by screen readers instead of a caption. */
  label: string;
  /** Has to be the same array at each render, or the whole table re-renders. */
  columns: readonly FigureColumn<Row>[];
  rows: readonly Row[];
  /** The colour of the rows' edge. */
  mark: MantineColor | ((row: Row) => MantineColor);
}

const BLOCK = 30;

/**
 * The rows of a report, which may be tens of thousands. They are rendered in blocks when they are scrolled near. All
 * others are plain text, so that the browser's own search finds every row. For printing, there is
 * `PrintedReport`.
 */
export function FigureTable<Row extends object>({ label, columns, rows, mark }: FigureTableProps<Row>) {
  const decimals = useMemo(
    () => columns.map(({ amount }) => (amount ? maxDecimals(rows, amount) : 0)),
    [columns, rows],
  );
  const blocks = useMemo(
    () =>
      Array.from({ length: Math.ceil(rows.length / BLOCK) }, (_, index) =>
        rows.slice(index * BLOCK, (index + 1) * BLOCK),
      ),
    [rows],
  );
  return (
    <table
      className={classes.table}
      aria-label={label}
      aria-rowcount={rows.length + 1}
      data-lines={columns.some(({ phone }) => phone?.[0] === 2) ? 2 : 1}
      style={
        {
          '--columns': tracksOf(columns),
          '--few-columns': tracksOf(columns.filter(({ isExtra }) => !isExtra)),
        } as CSSProperties
      }
    >
      <thead>
        <tr>
          {columns.map((column) => (
            <th key={column.key} data-align={alignOf(column)} data-extra={column.isExtra}>
              {column.head}
            </th>
          ))}
        </tr>
      </thead>
      {blocks.map((block, index) => (
        <Block
          // biome-ignore lint/suspicious/noArrayIndexKey: reports are drawn whole, and rows have no ids of their own
          key={index}
          first={index * BLOCK}
          rows={block}
          columns={columns as readonly FigureColumn<object>[]}
          decimals={decimals}
          mark={mark as FigureTableProps<object>['mark']}
        />
      ))}
    </table>
  );
}

const tracksOf = (columns: readonly { width: string }[]) => columns.map(({ width }) => width).join(' ');
const alignOf = ({ amount, align }: FigureColumn<never>) => (amount ? 'right' : align);

interface BlockProps extends Omit<FigureTableProps<object>, 'label'> {
  /** Number of rows before this block. */
  first: number;
  decimals: readonly number[];
}

/** Not `rootMargin`, as the page scrolls inside the layout, not with the window. */
const OBSERVER_OPTIONS = { scrollMargin: '1200px' } as IntersectionObserverInit;

const Block = memo(function Block({ first, rows, columns, decimals, mark }: BlockProps) {
  const [isNear, setIsNear] = useState(first === 0);
  const watch = useCallback((element: HTMLTableSectionElement | null) => {
    if (!element) return;
    const observer = new IntersectionObserver(([entry]) => {
      // Keeps the block with the focused row.
      setIsNear(entry?.isIntersecting === true || element.contains(document.activeElement));
    }, OBSERVER_OPTIONS);
    observer.observe(element);
    // The browser's search then finds the same text in the rendered row, and highlights it there.
    const show = () => flushSync(() => setIsNear(true));
    element.addEventListener('beforematch', show);
    return () => {
      observer.disconnect();
      element.removeEventListener('beforematch', show);
    };
  }, []);

  if (!isNear) {
    return (
      <tbody ref={watch} style={{ '--rows': rows.length } as CSSProperties}>
        <tr className={classes.far}>
          <td>
            <div ref={hideUntilFound}>{rows.map((row) => rowText(columns, row)).join('\n')}</div>
          </td>
        </tr>
      </tbody>
    );
  }
  return (
    <tbody ref={watch}>
      {rows.map((row, rowIndex) => (
        <tr
          // biome-ignore lint/suspicious/noArrayIndexKey: see above
          key={rowIndex}
          aria-rowindex={first + rowIndex + 2}
          style={
            {
              '--mark': `var(--mantine-color-${typeof mark === 'string' ? mark : mark(row)}-6)`,
            } as CSSProperties
          }
        >
          {columns.map((column, index) => (
            <td
              key={column.key}
              data-align={alignOf(column)}
              data-head={column.amount && column.head}
              data-line={column.phone?.join(' ')}
              data-name={column.isName}
              data-code={column.isCode}
              data-extra={column.isExtra}
            >
              <Cell column={column} row={row} decimals={decimals[index]} />
            </td>
          ))}
        </tr>
      ))}
    </tbody>
  );
});

function Cell({
  column,
  row,
  decimals,
}: {
  column: FigureColumn<object>;
  row: object;
  decimals: number | undefined;
}) {
  if (column.cell) return column.cell(row);
  if (!column.amount) return <bdi dir={column.isCode ? 'ltr' : undefined}>{column.text?.(row)}</bdi>;
  const value = shownAmount(column, row);
  return <MoneyText value={value} decimals={decimals ?? 0} />;
}

/** Hidden, but still found by the browser's search. */
const hideUntilFound = (element: HTMLElement | null) => element?.setAttribute('hidden', 'until-found');
