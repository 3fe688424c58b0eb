import type { ReportLayout } from '../../../api/books/reports';

type SentRow = ReportLayout['rows'][number];
export type RowType = SentRow['row_type'];
export const ROW_TYPES: readonly RowType[] = ['header', 'account', 'category', 'total'];

/** A row in the editor. Its `seq` changes with the order, its `id` doesn't. */
export interface LayoutRow extends SentRow {
  id: number;
}

export const withRow = (rows: readonly LayoutRow[], row_type: RowType): LayoutRow[] => [
  ...rows,
  {
    id: Math.max(0, ...rows.map(({ id }) => id)) + 1,
    seq: rows.length + 1,
    row_type,
    ref_id: null,
    caption: '',
  },
];

/** Removes a row and renumbers the following ones. */
export const withoutRow = (rows: readonly LayoutRow[], removed: number): LayoutRow[] =>
  rows.filter(({ id }) => id !== removed).map((row, index) => ({ ...row, seq: index + 1 }));

export const rowsToSend = (rows: readonly LayoutRow[]): SentRow[] => rows.map(({ id, ...row }) => row);
