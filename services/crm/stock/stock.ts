import { groupBy } from '../../core/groupBy';
import type { Store } from '../../core/store';
import { type Product, unitCost, type Variant } from './products';
import type { Shelf } from './stockBook';
import { itemKey, type StockItem, stockItems } from './stockItems';
import { stockBook } from './stockOrders';
import { defaultWarehouse, warehouses } from './stockSettings';

/** Stock in the warehouses, for lists and reports. */

export interface StockRow extends StockItem {
  warehouse_id: number;
  on_hand: number;
  reserved: number;
  avg_unit_cost: number;
  never_stocked: boolean;
}

/** One row for each item in each warehouse that ever had it. Items that were never stocked are in the default one. */
export function stockRows(company: Store): StockRow[] {
  const book = stockBook(company);
  const shelves = groupBy([...book.shelves], itemKey);
  const places = company.get(warehouses).map(({ id }) => id);
  const rowOf = (shelf: Shelf, never_stocked: boolean): StockRow => ({
    product_id: shelf.product_id,
    variant_id: shelf.variant_id,
    warehouse_id: shelf.warehouse_id,
    on_hand: shelf.on_hand,
    reserved: shelf.reserved,
    avg_unit_cost: book.unitCost(shelf),
    never_stocked,
  });
  const items = stockItems(company);
  const listed = new Set(items.map(itemKey));
  // Stock from before an item became a kit or got variants is still there, and has a value.
  const left = [...shelves].flatMap(([key, [shelf, ...others]]) =>
    shelf && !listed.has(key) && [shelf, ...others].some(({ on_hand }) => on_hand !== 0) ? [shelf] : [],
  );
  return [...items, ...left].flatMap((item) => {
    const known = (shelves.get(itemKey(item)) ?? []).filter(({ stocked }) => stocked);
    if (known.length === 0) return [rowOf(book.shelf(item, defaultWarehouse(company)), true)];
    return known
      .sort((one, other) => places.indexOf(one.warehouse_id) - places.indexOf(other.warehouse_id))
      .map((shelf) => rowOf(shelf, false));
  });
}

/** Current cost of one piece: from the catalogue, or else from purchases. */
export function currentCost(company: Store, product: Product, variant: Variant | null): number {
  const known = unitCost(product, variant);
  if (known > 0) return known;
  const book = stockBook(company);
  const item = { product_id: product.id, variant_id: variant?.id ?? 0 };
  return book.unitCost(book.shelf(item, defaultWarehouse(company)));
}

/** Quantity in stock and available quantity, over all given warehouses. */
export function totals(rows: readonly Pick<StockRow, 'on_hand' | 'reserved'>[]) {
  const on_hand = rows.reduce((sum, row) => sum + row.on_hand, 0);
  return { on_hand, available: on_hand - rows.reduce((sum, row) => sum + row.reserved, 0) };
}
