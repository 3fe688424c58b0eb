import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';
import { roundToFourDecimals } from '../amounts';
import { type Line, type Order, orders } from '../orders/orders';
import { type StockStage, stockStageOf } from '../orders/statuses';
import { requireVariant } from './products';
import { type Move, StockBook } from './stockBook';
import { itemKey, itemNames, requiredStockItems, type StockItem } from './stockItems';
import { type Entry, SAMPLE_TRACKED, sampleEntries } from './stockSample';
import { defaultWarehouse, stockSettings, type TrackingMode } from './stockSettings';

/**
 * Updates the stock ledger from the orders, whenever it is read. Confirmed orders reserve their items, shipped ones
 * remove them, and returned items go back into their lots.
 */

interface Followed {
  /** `settled` means that the return was inspected. */
  stage: StockStage | 'settled';
  items: readonly Line[];
  reserved: (StockItem & { qty: number; warehouse_id: number })[];
  /** Movements of the latest shipment. */
  taken: Move[];
}

const followed = table(() => ({ byOrder: new Map<number, Followed>(), from: 0 }));

function stageOf({ status_code, workflow_code }: Order): StockStage {
  const goods = stockStageOf(status_code);
  return goods === 'reserved' && workflow_code !== 'approved' ? 'open' : goods;
}

/** Steps from the recorded stage of an order to its current one. */
function stepsBetween(from: Followed['stage'], to: StockStage, isChanged: boolean): StockStage[] {
  if (to === 'out') {
    if (from === 'out') return ['back', 'reserved', 'out'];
    return from === 'reserved' && !isChanged ? ['out'] : ['reserved', 'out'];
  }
  if (to === 'back') return from === 'out' ? ['back'] : [...stepsBetween(from, 'out', isChanged), 'back'];
  if (to === 'reserved') return from === 'out' ? ['back', 'reserved'] : ['reserved'];
  return from === 'out' ? ['back'] : ['open'];
}

const openBook = table((company) => {
  const book = new StockBook(hasSamples(company) ? SAMPLE_TRACKED : []);
  const HALF_HOUR = 1_800_000;
  const timeOf = (order: Order, stage: StockStage) =>
    stage === 'back'
      ? order.status_updated_at
      : Math.min(order.placed_at + (stage === 'out' ? 2 : 1) * HALF_HOUR, order.status_updated_at);
  run(book, [...sampleEntries(company), ...newEntries(company, timeOf)]);
  return book;
});

/** The company's stock ledger, updated with all changes of orders until now. */
export function stockBook(company: Store): StockBook {
  const book = company.get(openBook);
  run(
    book,
    newEntries(company, (order) => order.status_updated_at),
  );
  return book;
}

function run(book: StockBook, entries: Entry[]): void {
  entries.sort((one, other) => one.at - other.at);
  for (const entry of entries) entry.write(book);
}

function newEntries(company: Store, timeOf: (order: Order, stage: StockStage) => number): Entry[] {
  const { byOrder, from } = company.get(followed);
  if (company.get(stockSettings).mode === 'off') return [];
  const entries: Entry[] = [];
  for (const order of company.get(orders).all) {
    const stage = stageOf(order);
    const known = byOrder.get(order.id);
    if (known ? isUpToDate(known, order, stage) : stage === 'open' || order.placed_at < from) continue;
    const one = known ?? { stage: 'open', items: order.items, reserved: [], taken: [] };
    byOrder.set(order.id, one);
    for (const step of stepsBetween(one.stage, stage, one.items !== order.items)) {
      const at = timeOf(order, step);
      entries.push({ at, write: (book) => takeFromStock(company, book, order, one, step, at) });
    }
    one.stage = stage;
  }
  return entries;
}

/** Also compares the items, because an order may have been changed or shipped again since the last update. */
const isUpToDate = ({ stage, items }: Followed, order: Order, now: StockStage) =>
  (now === 'open' && (stage === 'open' || stage === 'back')) ||
  (items === order.items && (stage === now || (stage === 'settled' && now !== 'reserved')));

function takeFromStock(
  company: Store,
  book: StockBook,
  order: Order,
  one: Followed,
  step: StockStage,
  at: number,
): void {
  const cause = { ref_entity: 'order', ref_id: order.id, at };
  if (step === 'out') {
    one.taken = one.reserved.flatMap((good) =>
      book.take(
        book.shelf(good, good.warehouse_id),
        good.qty,
        { ...cause, type: 'sale_out' },
        { reserved: good.qty },
      ),
    );
    one.reserved = [];
    return;
  }
  if (step === 'back') {
    for (const move of one.taken) returnToStock(book, move, -move.qty, cause);
    return;
  }
  // Releases the old reservation first, because the items may have changed.
  for (const good of one.reserved) {
    book.reserve(book.shelf(good, good.warehouse_id), -good.qty, { ...cause, type: 'reserve_release' });
  }
  one.reserved = [];
  if (step === 'open') return;
  const warehouse_id = defaultWarehouse(company);
  one.items = order.items;
  one.reserved = order.items
    .flatMap((line) => requiredStockItems(company, line))
    .map((good) => ({ ...good, warehouse_id }));
  for (const good of one.reserved) {
    book.reserve(book.shelf(good, warehouse_id), good.qty, { ...cause, type: 'sale_reserve' });
  }
}

const returnToStock = (
  book: StockBook,
  from: Move,
  qty: number,
  cause: { ref_entity: string; ref_id: number; at?: number },
) =>
  book.add(
    book.shelf(from, from.warehouse_id),
    qty,
    { ...cause, type: 'return_in' },
    { unit_cost: from.unit_cost ?? 0, lot_id: from.lot_id },
  );

/**
 * Records the inspection of a return: `qty` of a line goes back into stock, which may be 0. Returns the movement, if
 * there is one.
 */
export function restockReturn(company: Store, order: Order, line: Line, qty: number): Move | null {
  const book = stockBook(company);
  const one = company.get(followed).byOrder.get(order.id);
  const cause = { ref_entity: 'order', ref_id: order.id };
  // The status had already put the whole parcel back into stock, which the inspection replaces.
  if (one?.stage === 'back') {
    one.taken = one.taken.flatMap(({ qty: left, lot_id, ...from }) =>
      book.take(book.shelf(from, from.warehouse_id), -left, { ...cause, type: 'sale_out' }, { lot_id }),
    );
  }
  if (one) one.stage = 'settled';
  const moves = requiredStockItems(company, { ...line, qty }).flatMap((good) => {
    const back: Move[] = [];
    let left = good.qty;
    // Returned to the lots that the items came from, at most as much as was taken from each.
    const rest = one?.taken.map((move) => {
      const part = itemKey(move) === itemKey(good) ? Math.min(left, -move.qty) : 0;
      if (part <= 0) return move;
      left = roundToFourDecimals(left - part);
      back.push(returnToStock(book, move, part, cause));
      return { ...move, qty: roundToFourDecimals(move.qty + part) };
    });
    if (one && rest) one.taken = rest;
    // The rest was shipped while tracking was off.
    const shelf = book.shelf(good, defaultWarehouse(company));
    return left > 0 ? [...back, book.add(shelf, left, { ...cause, type: 'return_in' })] : back;
  });
  return moves[0] ?? null;
}

/**
 * Checks an order before it is confirmed. Products with variants need one, which funnels and chats don't ask for. In
 * the mode `enforce`, all items have to be in stock as well.
 */
export function requireStock(company: Store, order: Pick<Order, 'id' | 'items'>): void {
  for (const line of order.items) requireVariant(company, line);
  if (company.get(stockSettings).mode !== 'enforce') return;
  const book = stockBook(company);
  if (company.get(followed).byOrder.get(order.id)?.stage === 'reserved') return;
  const wanted = new Map<string, StockItem & { qty: number }>();
  for (const good of order.items.flatMap((line) => requiredStockItems(company, line))) {
    const sum = (wanted.get(itemKey(good))?.qty ?? 0) + good.qty;
    wanted.set(itemKey(good), { ...good, qty: sum });
  }
  for (const good of wanted.values()) {
    const { on_hand, reserved } = book.shelf(good, defaultWarehouse(company));
    const free = Math.max(0, roundToFourDecimals(on_hand - reserved));
    if (free < good.qty) {
      const { product_name_bn, product_sku, variant_sku } = itemNames(company, good);
      const name = `${product_name_bn} (${variant_sku ?? product_sku})`;
      throw new Refusal(
        409,
        `Not enough stock of ${name}: ${good.qty} ordered, ${free} left.`,
        'insufficient_stock',
      );
    }
  }
}

/** Changes the tracking mode. Orders that were placed while it was off never affect the stock. */
export function trackOrders(company: Store, mode: TrackingMode): void {
  const settings = company.get(stockSettings);
  const book = stockBook(company);
  const all = company.get(followed);
  if (settings.mode === 'off' && mode !== 'off') all.from = Date.now();
  if (settings.mode !== 'off' && mode === 'off') {
    for (const [id, { stage, reserved }] of all.byOrder) {
      if (stage !== 'reserved') continue;
      const cause = { type: 'reserve_release', ref_entity: 'order', ref_id: id } as const;
      for (const good of reserved) book.reserve(book.shelf(good, good.warehouse_id), -good.qty, cause);
      all.byOrder.delete(id);
    }
  }
  settings.mode = mode;
}
