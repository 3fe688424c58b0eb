import { isDay } from '../../../common/values/days';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { decimalText, roundToFourDecimals } from '../amounts';
import { products } from './products';
import type { Move, Shelf, StockBook } from './stockBook';
import { kitOf, type StockItem } from './stockItems';
import { stockBook } from './stockOrders';
import { move } from './stockSample';
import { defaultWarehouse, warehouses } from './stockSettings';

/** Manual changes of stock. Error messages are fixed English sentences, which clients translate. */

const refuse = (message: string, code = 'invalid', status = 400) => new Refusal(status, message, code);
const LOT_LENGTH = 60;

/** Whether there is stock from before the product had variants. It can still be counted and moved. */
const hasStockWithoutVariant = (company: Store, product: number) =>
  [...stockBook(company).shelves].some(
    ({ product_id, variant_id, on_hand }) => product_id === product && variant_id === 0 && on_hand !== 0,
  );

/** Finds the item of a request. Products with variants need a variant. */
export function findStockItem(
  company: Store,
  named: { product_id: number; variant_id?: number | null | undefined },
): StockItem {
  const { product_id } = named;
  const variant_id = named.variant_id || 0;
  const product = company.get(products).find(({ id }) => id === product_id);
  if (!product) throw refuse('product not found', 'not_found', 404);
  if (variant_id === 0 && product.variants.length > 0 && !hasStockWithoutVariant(company, product_id)) {
    throw refuse('this product has variants - choose one');
  }
  if (variant_id !== 0 && !product.variants.some(({ id }) => id === variant_id)) {
    throw refuse('variant does not belong to this product');
  }
  return { product_id, variant_id };
}

/** Like `findStockItem`, but refuses kits, which have no stock of their own. */
export function stockedItemOf(company: Store, named: Parameters<typeof findStockItem>[1]): StockItem {
  const item = findStockItem(company, named);
  if (kitOf(company, item)) {
    throw refuse('this item is a kit; it has no stock of its own (stock its components)');
  }
  return item;
}

interface LotFields {
  lot_no?: string | undefined;
  /** YYYY-MM-DD */
  expiry_date?: string | undefined;
}

function checkLot({ lot_no = '', expiry_date }: LotFields): void {
  if (!lot_no.trim()) throw refuse('a lot number is required for this item', 'lot_required');
  if (lot_no.trim().length > LOT_LENGTH) throw refuse(`lot number is longer than ${LOT_LENGTH} characters`);
  if (expiry_date && !isDay(expiry_date)) throw refuse('expiry_date must be YYYY-MM-DD');
}

const lotIn = (book: StockBook, shelf: Shelf, { lot_no = '', expiry_date }: LotFields) =>
  book.isTracked(shelf) ? book.lotOf(shelf, lot_no.trim(), expiry_date ?? null).id : null;

export interface ReceivedGoods extends LotFields {
  product_id: number;
  variant_id?: number | null | undefined;
  qty: number;
  unit_cost: number;
  /** By default the company's default warehouse. */
  warehouse_id?: number | undefined;
  note?: string | null | undefined;
}

/**
 * Receives stock: either all of the items, or none if one is refused. Has to be called before the related purchase
 * records change, because the sample ledger is derived from them.
 */
export function receiveGoods(
  company: Store,
  list: readonly ReceivedGoods[],
  ref: { ref_entity?: string; ref_id?: number } = {},
): Move[] {
  const book = stockBook(company);
  const checked = list.map((goods) => {
    const item = stockedItemOf(company, goods);
    if (!(goods.qty > 0)) throw refuse('qty must be > 0');
    if (!(goods.unit_cost >= 0)) throw refuse('qty must be > 0 and unit_cost >= 0');
    if (book.isTracked(item)) checkLot(goods);
    const place = goods.warehouse_id ?? defaultWarehouse(company);
    if (!company.get(warehouses).some(({ id, active }) => id === place && active)) {
      throw refuse('warehouse not found', 'not_found', 404);
    }
    return { goods, item, place };
  });
  const at = Date.now();
  return checked.map(({ goods, item, place }) => {
    const shelf = book.shelf(item, place);
    const cause = { ...ref, type: 'purchase_in', note: goods.note || null, at } as const;
    return book.add(shelf, goods.qty, cause, {
      unit_cost: goods.unit_cost,
      lot_id: lotIn(book, shelf, goods),
    });
  });
}

interface Count extends LotFields {
  counted: number;
  lot_id?: number | undefined;
}

/** The shelf that a count is for, and for lot-tracked items the lot. */
export function findCountedStock(
  company: Store,
  book: StockBook,
  item: StockItem,
  count: Omit<Count, 'counted'>,
) {
  const main = book.shelf(item, defaultWarehouse(company));
  if (!book.isTracked(item)) return { shelf: main, lot_no: null, before: main.on_hand };
  if (count.lot_id !== undefined) {
    const lot = book.lots.find(({ id }) => id === count.lot_id);
    if (!lot) throw refuse('lot not found', 'not_found', 404);
    if (lot.product_id !== item.product_id || lot.variant_id !== item.variant_id) {
      throw refuse('lot does not belong to this item and warehouse');
    }
    const shelf = book.shelf(item, lot.warehouse_id);
    return { shelf, lot_no: lot.lot_no, before: shelf.lots.get(lot.id) ?? 0 };
  }
  checkLot(count);
  const lot_no = count.lot_no?.trim() ?? '';
  const known = book.lotsByExpiry(main).find(({ lot }) => lot.lot_no === lot_no);
  return { shelf: main, lot_no, before: known?.on_hand ?? 0 };
}

/** Sets the stock to a counted quantity. */
export function countStock(
  company: Store,
  book: StockBook,
  item: StockItem,
  count: Count,
  note: string,
  at = Date.now(),
): void {
  const { shelf, lot_no, before } = findCountedStock(company, book, item, count);
  const difference = roundToFourDecimals(count.counted - before);
  const lot_id = count.lot_id ?? lotIn(book, shelf, { ...count, lot_no: lot_no ?? '' });
  if (difference > 0) book.add(shelf, difference, { type: 'adjust_plus', note, at }, { lot_id });
  if (difference < 0) book.take(shelf, -difference, { type: 'adjust_minus', note, at }, { lot_id });
}

export function warehousesOf(company: Store, fromId: number, toId: number) {
  const find = (wanted: number) => company.get(warehouses).find(({ id, active }) => id === wanted && active);
  const [from, to] = [find(fromId), find(toId)];
  if (!from || !to) throw refuse('both warehouses must exist and be active');
  if (from === to) throw refuse('source and destination must differ');
  return { from, to };
}

/** Refuses to move stock that is reserved for orders. */
export function checkAvailable({ on_hand, reserved }: Shelf, qty: number, code: string): void {
  const available = Math.max(0, roundToFourDecimals(on_hand - reserved));
  if (qty > available)
    throw refuse(`only ${decimalText(available)} available in ${code}`, 'insufficient_stock', 409);
}

export function transferStock(
  company: Store,
  book: StockBook,
  item: StockItem,
  qty: number,
  [fromId, toId]: readonly [number, number],
  note: string | null,
  at = Date.now(),
): number {
  const { from, to } = warehousesOf(company, fromId, toId);
  if (!(qty > 0)) throw refuse('qty must be > 0');
  checkAvailable(book.shelf(item, from.id), qty, from.code);
  return move(book, item, qty, [from.id, to.id], { note, at });
}

export function setLotTracking(company: Store, item: StockItem, enabled: boolean): void {
  const book = stockBook(company);
  if (kitOf(company, item)) throw refuse('a kit has no stock of its own, so it cannot be lot-tracked');
  const holds = [...book.shelves].some(
    (shelf) =>
      shelf.product_id === item.product_id &&
      shelf.variant_id === item.variant_id &&
      [...shelf.lots.values()].some((qty) => qty !== 0),
  );
  if (!enabled && holds) {
    throw refuse(
      'lots still hold stock; count them to zero before switching lot tracking off',
      'in_use',
      409,
    );
  }
  book.trackLots(item, enabled);
}
