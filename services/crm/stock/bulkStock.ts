import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { decimalText, roundToFourDecimals } from '../amounts';
import { products } from './products';
import {
  checkAvailable,
  countStock,
  findCountedStock,
  receiveGoods,
  stockedItemOf,
  transferStock,
  warehousesOf,
} from './stockChanges';
import { itemKey, type StockItem } from './stockItems';
import { stockBook } from './stockOrders';

/** Bulk changes of stock. All rows are validated first, and either all are saved or none. */

const MOST_ROWS = 5000;

interface Row {
  sku: string;
}

/** Validates all rows, and returns the item of each. */
function checkRows<Given extends Row, Read>(
  company: Store,
  rows: readonly Given[],
  read: (item: StockItem, row: Given) => Read,
): { item: StockItem; row: Given; read: Read }[] {
  if (rows.length === 0) throw new Refusal(400, 'rows must be a non-empty list', 'invalid');
  if (rows.length > MOST_ROWS) throw new Refusal(400, `at most ${MOST_ROWS} rows per import`, 'invalid');
  const items = itemsBySku(company);
  const seen = new Set<string>();
  const errors: { row: number; sku: string; message: string }[] = [];
  const found = rows.flatMap((row, index) => {
    try {
      const item = itemBySku(company, items, row.sku);
      const lot = 'lot_no' in row ? row.lot_no : '';
      const key = `${itemKey(item)} ${lot}`;
      if (seen.has(key)) throw new Refusal(400, 'duplicate SKU in rows');
      seen.add(key);
      return [{ item, row, read: read(item, row) }];
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      errors.push({ row: index + 1, sku: row.sku, message: error.message });
      return [];
    }
  });
  if (errors.length > 0) {
    throw new Refusal(400, `${errors.length} row(s) have problems`, 'row_errors', { errors });
  }
  return found;
}

type KnownItem = StockItem & { hasVariants: boolean };

function itemsBySku(company: Store): Map<string, KnownItem> {
  return new Map<string, KnownItem>(
    company
      .get(products)
      .flatMap(({ id, sku, variants }) => [
        [sku.toLowerCase(), { product_id: id, variant_id: 0, hasVariants: variants.length > 0 }] as const,
        ...variants.map(
          (one) =>
            [one.sku.toLowerCase(), { product_id: id, variant_id: one.id, hasVariants: false }] as const,
        ),
      ]),
  );
}

function itemBySku(company: Store, items: ReturnType<typeof itemsBySku>, sku: string): StockItem {
  if (!sku.trim()) throw new Refusal(400, 'sku is empty');
  const found = items.get(sku.trim().toLowerCase());
  if (!found) throw new Refusal(400, 'SKU not found');
  if (found.hasVariants) throw new Refusal(400, 'product has variants - use a variant SKU');
  return stockedItemOf(company, found);
}

function numberOf(text: string, otherwise: string): number {
  if (!/^-?\d+(\.\d+)?$/.test(text.trim())) throw new Refusal(400, otherwise);
  return Number(text);
}

export interface CountRow extends Row {
  counted_qty: string;
  lot_no?: string | undefined;
  expiry_date?: string | undefined;
}

export function countStockInBulk(company: Store, rows: readonly CountRow[], reason: string, dryRun: boolean) {
  if (!reason.trim()) throw new Refusal(400, 'a reason is required');
  const book = stockBook(company);
  const counts = checkRows(company, rows, (item, { counted_qty, ...lot }) => {
    const counted = numberOf(counted_qty, 'counted_qty is not a number');
    if (counted < 0) throw new Refusal(400, 'counted_qty must be >= 0');
    // Such as from "H1,1,000", where "1,000" is split into two columns and must not count as 1.
    if (lot.lot_no && !book.isTracked(item)) {
      throw new Refusal(400, 'lot does not belong to this item and warehouse');
    }
    return { counted, before: findCountedStock(company, book, item, lot).before };
  });
  const at = Date.now();
  if (!dryRun) {
    for (const { item, row, read } of counts) {
      const { lot_no, expiry_date } = row;
      countStock(company, book, item, { lot_no, expiry_date, counted: read.counted }, reason.trim(), at);
    }
  }
  return {
    written: !dryRun,
    rows: rows.length,
    changes: counts.map(({ row, read: { counted, before } }, index) => ({
      row: index + 1,
      sku: row.sku,
      before: decimalText(before),
      counted: decimalText(counted),
      difference: decimalText(roundToFourDecimals(counted - before)),
      changed: counted !== before,
    })),
  };
}

export interface TransferRow extends Row {
  qty: string;
}

export function transferStockInBulk(
  company: Store,
  rows: readonly TransferRow[],
  [fromId, toId]: readonly [number, number],
  note: string | null,
  dryRun: boolean,
) {
  const { from } = warehousesOf(company, fromId, toId);
  const book = stockBook(company);
  const goods = checkRows(company, rows, (item, row) => {
    const qty = numberOf(row.qty, 'qty is not a number');
    if (qty <= 0) throw new Refusal(400, 'qty must be > 0');
    const shelf = book.shelf(item, from.id);
    checkAvailable(shelf, qty, from.code);
    return { qty, unit_cost: book.unitCost(shelf) };
  });
  const at = Date.now();
  if (!dryRun) {
    for (const { item, read } of goods)
      transferStock(company, book, item, read.qty, [fromId, toId], note, at);
  }
  return {
    written: !dryRun,
    rows: rows.length,
    moved: goods.map(({ row, read }, index) => ({
      row: index + 1,
      sku: row.sku,
      qty: decimalText(read.qty),
      unit_cost: read.unit_cost.toFixed(4),
    })),
  };
}

export interface OpeningRow extends TransferRow {
  unit_cost: string;
}

export function importOpeningStock(company: Store, rows: readonly OpeningRow[], dryRun: boolean) {
  const book = stockBook(company);
  const goods = checkRows(company, rows, (item, row) => {
    const qty = numberOf(row.qty, 'qty or unit_cost is not a number');
    const unit_cost = numberOf(row.unit_cost, 'qty or unit_cost is not a number');
    if (qty <= 0 || unit_cost < 0) throw new Refusal(400, 'qty must be > 0 and unit_cost >= 0');
    if (book.isTracked(item)) throw new Refusal(400, 'a lot number is required for this item');
    return { ...item, qty, unit_cost };
  });
  if (!dryRun)
    receiveGoods(
      company,
      goods.map(({ read }) => read),
    );
  return { written: !dryRun, rows: rows.length };
}
