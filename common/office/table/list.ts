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

/** A list with pages. */
export interface List<Row> extends GrowingList<Row> {
  total: number;
  /** True if `total` is only a minimum. */
  isLeast?: boolean;
  /** Number of rows on the page, if some of them are hidden. */
  rowsOnPage?: number;
  /** Counted from 0. */
  page: number;
  pageCount: number;
  /** By page, for services that page by cursor. */
  cursors?: readonly (string | null)[] | undefined;
  goTo(page: number): void;
}

export interface ListColumn<Row> {
  /** The row's property to show; any name if there is a `cell`. `action` is for buttons and always last. */
  key: (keyof Row & string) | (string & {});
  label: () => string;
  /** In pixels. */
  width: number;
  /** `place`: the row's on the page; `index`: in the whole list. Both are counted from 0. */
  cell?: (row: Row, place: number, index: number) => ReactNode;
  /** The service's name for sorting by it. */
  sort?: string;
  /** Aligned at the end, for numbers. */
  end?: boolean;
  center?: boolean;
  /** Sticky at that side while the table scrolls sideways. */
  stays?: 'start' | 'end';
  /** Contains controls: a click beside them doesn't open the row. */
  holdsControls?: boolean;
  /** Position on phones, where each row is a block of several lines: the line, counted from 1, and the side. */
  phone?: readonly [line: number, side: 'start' | 'end'];
}
