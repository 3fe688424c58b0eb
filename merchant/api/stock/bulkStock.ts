import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { post } from '../request';
import {
  INVENTORY,
  listInventoryMoves,
  type StockMove,
  type StockMoveFilters,
  stockQueryKeys,
} from './inventory';
import { findMainWarehouse, isCounted, listBookings, newestMove } from './stockChanges';

/** Stock changes for many items at once. */

export interface CountRow {
  sku: string;
  counted_qty: string;
  lot_no?: string;
  expiry_date?: string;
}

export interface TransferRow {
  sku: string;
  qty: string;
}

export interface OpeningStockRow extends TransferRow {
  unit_cost: string;
}

/** An error in one line, from the `details.errors` of a refused list. */
export interface BulkRowError {
  /** The row's number in the request, starting at 1. */
  row: number;
  sku?: string | null;
  message: string;
}
interface BulkResponse {
  written: boolean;
  rows: number;
}
export interface BulkCountResult extends BulkResponse {
  changes: {
    row: number;
    sku: string;
    before: string;
    counted: string;
    difference: string;
    changed: boolean;
  }[];
}
export interface BulkTransferResult extends BulkResponse {
  moved: { row: number; sku: string; qty: string; unit_cost: string }[];
}

interface TransferList {
  from_warehouse_id: number;
  to_warehouse_id: number;
  note?: string;
  rows: TransferRow[];
  dry_run: boolean;
}

/** A list can have thousands of lines, but it is saved completely or not at all: finding its last lines is enough. */
const MAX_LINES_CHECKED = 20;

const codeOf = ({ product_sku, variant_sku }: StockMove) => (variant_sku || product_sku).toLowerCase();

/** After a lost response: if the list was saved, there is a booking for each line. */
const findSavedList = <List extends { rows: readonly TransferRow[]; dry_run: boolean }>(
  movesOf: (list: List) => StockMoveFilters,
) => ({
  before: (list: List) => newestMove(movesOf(list)),
  async find(list: List, newest: number) {
    const { rows, dry_run } = list;
    if (dry_run) return undefined;
    const bookings = (await listBookings(movesOf(list))).filter(({ id }) => id > newest);
    const isBooked = ({ sku, qty }: TransferRow) =>
      bookings.some((one) => codeOf(one) === sku.toLowerCase() && containsValues(one, { qty }));
    return rows.slice(-MAX_LINES_CHECKED).every(isBooked)
      ? { written: true, rows: rows.length, moved: [] }
      : undefined;
  },
});

const sendCount = (list: { rows: CountRow[]; reason: string; dry_run: boolean }) =>
  post<BulkCountResult>(`${INVENTORY}bulk-count/`, list);

/** A list is saved completely or not at all; with `dry_run` nothing is saved. */
export const bulkStockChanges = {
  count: defineChange({
    send: sendCount,
    invalidates: ({ dry_run }) => (dry_run ? [] : stockQueryKeys()),
    retry: {
      before: () => newestMove({}),
      async find({ rows, reason, dry_run }, newest) {
        if (dry_run) return undefined;
        const { results } = await listInventoryMoves({}, { limit: 200 });
        // While the stock is the same, sending the list again does no harm.
        if (!results.some(({ id }) => id > newest)) return undefined;
        const main = await findMainWarehouse();
        const { changes } = await sendCount({ rows, reason, dry_run: true });
        const isWritten = changes.every(({ row, sku, before, counted, changed }) => {
          const place = { lot_no: rows[row - 1]?.lot_no, warehouse_code: main?.code };
          const isOfRow = (move: StockMove) =>
            move.id > newest && codeOf(move) === sku.toLowerCase() && containsValues(move, place);
          return !changed || isCounted({ counted_qty: counted, reason }, before, results.filter(isOfRow));
        });
        return isWritten ? { written: true, rows: rows.length, changes: [] } : undefined;
      },
      // After a correction the list is sent again.
      isEdit: true,
    },
  }),
  transfer: defineChange({
    send: (list: TransferList) => post<BulkTransferResult>(`${INVENTORY}bulk-transfer/`, list),
    invalidates: ({ dry_run }) => (dry_run ? [] : stockQueryKeys()),
    retry: findSavedList(({ from_warehouse_id }) => ({
      move_type: 'transfer_out',
      warehouse_id: from_warehouse_id,
    })),
  }),
  import: defineChange({
    send: (list: { rows: OpeningStockRow[]; dry_run: boolean }) =>
      post<BulkResponse>(`${INVENTORY}stock-import/`, list),
    invalidates: ({ dry_run }) => (dry_run ? [] : stockQueryKeys()),
    retry: findSavedList(() => ({ move_type: 'purchase_in' })),
  }),
};
