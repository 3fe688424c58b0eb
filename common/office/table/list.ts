import type { ReactNode } from 'react';
import type { ListView } from './addressView';
import type { ListAddress } from './useListAddress';

export type RowId = number | string;

/** A list that loads more rows at its end. */
export interface GrowingList<Row> {
  rows: readonly Row[];
  /** `old`: the rows are still those of the last page or filter. */
  state: 'loading' | 'failed' | 'old' | 'ready';
  /** Also set if reading again has failed, while earlier rows are shown. */
  error: unknown;
  retry(): void;
  address: Pick<ListAddress<ListView>, 'view' | 'isFiltered' | 'clear' | 'filterKey' | 'pageSizes'> & {
    set(changes: Partial<ListView>): void;
    visits?: number;
  };
}

/** A list in pages, as the table needs it. */
export interface List<Row> extends GrowingList<Row> {
  total: number;
  /** There are at least so many: nothing has told the total yet. */
  isLeast?: boolean;
  /** How many rows the page has, where it leaves some of them out. */
  rowsOnPage?: number;
  /** Counted from 0. */
  page: number;
  pageCount: number;
  /** By page, for services that page by cursor. */
  cursors?: readonly (string | null)[] | undefined;
  goTo(page: number): void;
}

export interface ListColumn<Row> {
  /** The member that the column shows; with a cell, any name. One named `action` is for buttons and stands last. */
  key: (keyof Row & string) | (string & {});
  label: () => string;
  /** In pixels. */
  width: number;
  /** `place`: the row's on the page; `index`: in the whole list. Both are counted from 0. */
  cell?: (row: Row, place: number, index: number) => ReactNode;
  /** The service's name for sorting by it. */
  sort?: string;
  /** Numbers stand at the end. */
  end?: boolean;
  center?: boolean;
  /** Stays in sight at that side while the table is scrolled sideways. */
  stays?: 'start' | 'end';
  /** Holds controls of its own: a click beside them doesn't open the row. */
  holdsControls?: boolean;
  /** Its place in the block that a row becomes on the phone: the line, counted from 1, and the end of it. */
  phone?: readonly [line: number, side: 'start' | 'end'];
}
