import type { CSSProperties, ReactNode, Ref } from 'react';
import classes from './BoardTable.module.css';
import type { TableColumnDef } from './columnLayout';

interface BoardTableProps<Column> {
  /** The visible ones. */
  columns: readonly Column[];
  columnLabel: (column: Column) => string;
  /** By column key; every other column begins at its start. Rows say it with `data-align` on the cell. */
  align?: Readonly<Record<string, 'center' | 'right'>>;
  /** Narrow columns before them, such as the one with the checkboxes. */
  leading?: readonly { key: string; width: number; head?: ReactNode }[];
  minWidth?: number;
  /** Gives the rows their own shape on the phone, where cells are found by their `data-column`. */
  phoneClass?: string;
  /** Lies over the head while rows are selected, so that no row moves; on the phone at the bottom edge. */
  selectionBar?: ReactNode;
  /** A `ListMessage`, in place of the rows. */
  message?: ReactNode;
  scrollRef?: Ref<HTMLDivElement>;
  /** Table rows; a selected one has `data-selected`. */
  children?: ReactNode;
}

/** A long list as a table that scrolls sideways in its card. */
export function BoardTable<Column extends TableColumnDef>({
  columns,
  columnLabel,
  align = {},
  leading = [],
  minWidth = 0,
  phoneClass = '',
  selectionBar,
  message,
  scrollRef,
  children,
}: BoardTableProps<Column>) {
  const width = [...leading, ...columns].reduce((sum, column) => sum + column.width, 0);
  return (
    <>
      {selectionBar && (
        <div className={classes.place}>
          <div className={classes.bar}>{selectionBar}</div>
        </div>
      )}
      <div ref={scrollRef} className={classes.scroll}>
        <table
          className={`${classes.table} ${phoneClass}`}
          style={{ '--table-width': `${Math.max(width, minWidth)}px` } as CSSProperties}
        >
          <thead>
            <tr>
              {leading.map(({ key, width, head }) => (
                <th key={key} style={{ width }}>
                  {head}
                </th>
              ))}
              {columns.map((column) => (
                <th
                  key={column.key}
                  style={{ width: column.width }}
                  data-column={column.key}
                  data-align={align[column.key]}
                >
                  {columnLabel(column)}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {message ? (
              <tr className={classes.message}>
                <td colSpan={leading.length + columns.length}>
                  <div>{message}</div>
                </td>
              </tr>
            ) : (
              children
            )}
          </tbody>
        </table>
      </div>
    </>
  );
}
