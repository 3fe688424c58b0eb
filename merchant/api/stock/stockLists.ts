import { holds } from '../../../common/holds';
import { defineChange } from '../../../common/office/calls/defineChange';
import { post } from '../request';
import { INVENTORY, listBookings, newestMove, type StockMove, touchesStock } from './inventory';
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

/** Far more moves can come of a list than are read, but it is saved whole: its end tells enough. */
const LINES_LOOKED_FOR = 20;

/** A list whose answer got lost has left behind a booking for each line. */
const written = <Input extends { rows: readonly { sku: string; qty: string }[]; dry_run: boolean }>(
  move_type: StockMove['move_type'],
) => ({
  before: () => newestMove(move_type),
  async find({ rows, dry_run }: Input, newest: number) {
    if (dry_run) return undefined;
    const bookings = (await listBookings(move_type)).filter(({ id }) => id > newest);
    const isBooked = ({ sku, qty }: { sku: string; qty: string }) =>
      bookings.some(
        (one) =>
          (one.variant_sku || one.product_sku).toLowerCase() === sku.toLowerCase() && holds(one, { qty }),
      );
    return rows.slice(-LINES_LOOKED_FOR).every(isBooked)
      ? { written: true, rows: rows.length, moved: [] }
      : undefined;
  },
});

/** Lists of lines are saved whole or not at all; with `dry_run` nothing is saved. */
export const bulkStockChanges = {
  count: defineChange({
    send: (list: { rows: CountRow[]; reason: string; dry_run: boolean }) =>
      post<BulkCountResult>(`${INVENTORY}bulk-count/`, list),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
    again: 'harmless',
  }),
  transfer: defineChange({
    send: (list: TransferList) => post<BulkTransferResult>(`${INVENTORY}bulk-transfer/`, list),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
    again: written('transfer_out'),
  }),
  import: defineChange({
    send: (list: { rows: OpeningStockRow[]; dry_run: boolean }) =>
      post<BulkAnswer>(`${INVENTORY}stock-import/`, list),
    touches: ({ dry_run }) => (dry_run ? [] : touchesStock()),
    again: written('purchase_in'),
  }),
};
