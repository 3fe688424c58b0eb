import type { ReactNode } from 'react';
import { formatDecimal } from '../amounts';

/** A column of a report: on the screen, for the browser's search, and on paper. */
export interface FigureColumn<Row> {
  key: string;
  head: string;
  /** Its track in the grid. */
  width: string;
  text?(row: Row): string;
  amount?(row: Row): string;
  /** Amounts below zero carry their minus; without it only their size is shown. */
  isSigned?: boolean;
  /** Pieces and kilograms: on paper they do not carry the two places of money. */
  isQuantity?: boolean;
  /** Where the screen shows more than the text or the amount. */
  cell?(row: Row): ReactNode;
  /** Its line on the phone, where a row has two, and on which side; else it is left out there. */
  phone?: readonly [line: 1 | 2, side: 'start' | 'end'];
  /** What the row is about; its other texts are quieter. */
  isName?: boolean;
  /** Codes, days and numbers of documents. */
  isCode?: boolean;
  align?: 'center';
  /** Left out where it would take the room of the others, such as beside an open menu. */
  isExtra?: boolean;
  isOnPaper?: boolean;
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
