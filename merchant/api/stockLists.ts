import { defineChange } from '../../common/office/calls/defineChange';
import { bookedOnce, INVENTORY, touchesStock } from './inventory';
import { post } from './request';
import type { Booking } from './stockBookings';
import type { CountRow, OpeningStockRow, TransferRow } from './stockRows';

/** Many items at once, from lines of text. */

/** What is wrong with single lines, in the `details.errors` of a refused list. */
export interface BulkRowError {
  /** Counted from 1 among the rows that were sent. */
  row: number;
  sku?: string | null;
  message: string;
}
interface BulkAnswer {
  written: boolean;
  rows: number;
}
export interface BulkCountResult extends BulkAnswer {
  changes: {
    row: number;
    sku: string;
    before: string;
    counted: string;
    difference: string;
    changed: boolean;
  }[];
}
export interface BulkTransferResult extends BulkAnswer {
  moved: { row: number; sku: string; qty: string; unit_cost: string }[];
}

interface TransferList {
  from_warehouse_id: number;
  to_warehouse_id: number;
  note?: string;
  rows: TransferRow[];
  dry_run: boolean;
}
const lastOf = <Row extends { sku: string; qty: string }>(
  { rows, dry_run }: { rows: readonly Row[]; dry_run: boolean },
  move_type: string,
  note?: string,
): Booking | undefined => {
  const row = rows.at(-1);
  return row && !dry_run ? { move_type, sku: row.sku, qty: row.qty, note } : undefined;
};

/** Lists of lines are saved whole or not at all; with `dry_run` nothing is saved. */
export const bulkStockChanges = {
  count: defineChange({
    send: (list: { rows: CountRow[]; reason: string; dry_run: boolean }) =>
      post<BulkCountResult>(`${INVENTORY}bulk-count/`, list),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
    again: 'harmless',
  }),
  transfer: defineChange({
    ...bookedOnce(
      (list: TransferList) => post<BulkTransferResult>(`${INVENTORY}bulk-transfer/`, list),
      (list) => lastOf(list, 'transfer_out', list.note),
      ({ rows }) => ({ written: true, rows: rows.length, moved: [] }),
    ),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
  }),
  import: defineChange({
    ...bookedOnce(
      (list: { rows: OpeningStockRow[]; dry_run: boolean }) =>
        post<BulkAnswer>(`${INVENTORY}stock-import/`, list),
      (list) => lastOf(list, 'purchase_in'),
      ({ rows }) => ({ written: true, rows: rows.length }),
    ),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
  }),
};
