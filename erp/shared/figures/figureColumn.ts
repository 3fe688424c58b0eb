import type { ReactNode } from 'react';
import { formatDecimal } from '../amounts';

/** A column of a report, for the screen, the browser's search and printing. */
export interface FigureColumn<Row> {
  key: string;
  head: string;
  /** The width of its grid track. */
  width: string;
  text?(row: Row): string;
  amount?(row: Row): string;
  /** Shows negative amounts with their minus. Otherwise only the absolute value is shown. */
  isSigned?: boolean;
  /** For quantities, which are printed without the two decimals of money. */
  isQuantity?: boolean;
  /** The content on screen, if it is more than the text or the amount. */
  cell?(row: Row): ReactNode;
  /** Its position on phones, where a row has two lines. Without it, the column is hidden there. */
  phone?: readonly [line: 1 | 2, side: 'start' | 'end'];
  /** The name of the row. Its other texts are less prominent. */
  isName?: boolean;
  /** For codes, dates and document numbers. */
  isCode?: boolean;
  align?: 'center';
  /** Hidden if there is too little space, such as next to an open menu. */
  isExtra?: boolean;
  isPrinted?: boolean;
}

/** An amount as its column shows it. */
export function shownAmount<Row>({ amount, isSigned }: FigureColumn<Row>, row: Row): string {
  const value = amount?.(row) ?? '';
  return isSigned ? value : value.replace('-', '');
}

/** A whole row as one line of text. */
export const rowText = <Row>(columns: readonly FigureColumn<Row>[], row: Row): string =>
  columns
    .map((column) =>
      column.amount
        ? formatDecimal(shownAmount(column, row)).replace('-', '−')
        : (column.text?.(row) ?? '').replace(/\s+/g, ' '),
    )
    .join(' ');
