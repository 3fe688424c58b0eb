import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { type CSSProperties, memo, type ReactNode } from 'react';
import classes from './ListTable.module.css';
import type { ListColumn } from './list';
import { RowCheckbox } from './RowCheckbox';

interface ListRowProps<Row> {
  row: Row;
  /** On the page, counted from 0. */
  place: number;
  /** Number of rows on the previous pages. */
  before: number;
  name: string;
  columns: readonly ListColumn<Row>[];
  /** Null if rows have no checkbox. */
  isSelected: boolean | null;
  beside: ((row: Row) => ReactNode) | undefined;
  /** Not read here: renders the row again in another language. */
  language: string;
  opened: ((row: Row) => ReactNode) | undefined;
  /** Label of the arrow that unfolds the row; without it there is none. */
  unfoldLabel: string | undefined;
  /** The row's own background. */
  tint: string | undefined;
}

function Row<Row>(props: ListRowProps<Row>) {
  const { row, place, before, name, columns, isSelected, beside, opened, unfoldLabel, tint } = props;
  const hasBox = isSelected !== null || beside !== undefined || unfoldLabel !== undefined;
  return (
    <>
      <tr
        data-place={place}
        data-selected={isSelected || undefined}
        data-opened={opened ? true : undefined}
        style={tint ? ({ '--tint': tint } as CSSProperties) : undefined}
      >
        {hasBox && (
          <td className={classes.box}>
            {unfoldLabel && (
              <button
                type="button"
                className={classes.unfold}
                aria-label={`${unfoldLabel}: ${name}`}
                aria-expanded={opened !== undefined}
                data-unfold
              >
                <IconChevronRight size={18} stroke={1.6} />
              </button>
            )}
            {isSelected !== null && (
              <RowCheckbox checked={isSelected} aria-label={name} onChange={leaveItToTheTable} />
            )}
            {beside?.(row)}
          </td>
        )}
        {columns.map((column) => (
          <td
            key={column.key}
            data-column={column.key}
            data-end={column.end || undefined}
            data-center={column.center || undefined}
            data-stays={column.stays}
            data-controls={column.holdsControls || undefined}
            style={phoneStyle(column, columns)}
          >
            {column.cell
              ? column.cell(row, place, before + place)
              : String(row[column.key as keyof Row] ?? '')}
          </td>
        ))}
      </tr>
      {opened && (
        <tr className={classes.detail}>
          <td colSpan={columns.length + Number(hasBox)}>{opened(row)}</td>
        </tr>
      )}
    </>
  );
}

/** Renders again only when the row itself, its selection or the columns change. */
export const ListRow = memo(Row) as typeof Row;

/** The table handles the changes of all checkboxes. */
const leaveItToTheTable = () => undefined;

/** Maximum number of cells at the start of a line on phones. */
const BESIDE = 3;

/** The cell's position in the row's block on phones; without one it is hidden there. */
function phoneStyle<Row>(column: ListColumn<Row>, columns: readonly ListColumn<Row>[]) {
  if (!column.phone) return { '--phone': 'none' } as CSSProperties;
  const [line, side] = column.phone;
  const inLine = columns.filter(({ phone }) => phone?.[0] === line);
  const isAlone = inLine.length === 1;
  const beside = inLine.filter(({ phone }) => phone?.[1] === side);
  const place = beside.indexOf(column);
  const end = 2 + BESIDE;
  const first = side === 'start' ? 2 + place : end;
  const last = isAlone || side === 'end' ? end + 1 : place === beside.length - 1 ? end : first + 1;
  const columnLines = `${first} / ${last}`;
  return {
    '--phone': 'block',
    '--phone-row': line,
    '--phone-column': columnLines,
    '--phone-align': side,
  } as CSSProperties;
}
