import type { Day } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { type JournalEntry, journal, type Posting, post, requireMoney, type Source } from './journal';
import { type Money, type Quantity, quantityText, share, splitByWeights, sum } from './money';
import { badFields } from './refusals';

export interface Item {
  id: number;
  category: number;
  name: string;
  unit: string;
  low_stock_qty: Quantity | null;
  is_inventoriable: boolean;
  active: boolean;
}

/** A stock movement. Only items with tracked stock have a value; others are expensed when bought. */
export interface Movement {
  item_id: number;
  qty: Quantity;
  value: Money;
  kind: 'purchase' | 'use' | 'cost' | 'count';
  journal_entry_id: number;
  date: Day;
}

export interface Position {
  qty: Quantity;
  value: Money;
}

/** A company's items, by id. */
export const items = table(() => new Map<number, Item>());

export function itemOf(books: Store, id: number): Item {
  const item = books.get(items).get(id);
  if (!item) throw notFound('Item');
  return item;
}

export function addItem(books: Store, fields: Partial<Item> & Pick<Item, 'name' | 'category'>): Item {
  const item: Item = {
    id: books.next('item'),
    unit: 'pcs',
    low_stock_qty: null,
    is_inventoriable: false,
    active: true,
    ...fields,
  };
  books.get(items).set(item.id, item);
  return item;
}

class Stock {
  readonly movements: Movement[] = [];
  readonly #now = new Map<number, Position>();

  move(movement: Movement): void {
    this.movements.push(movement);
    const { qty, value } = this.position(movement.item_id);
    this.#now.set(movement.item_id, { qty: qty + movement.qty, value: value + movement.value });
  }

  /** Quantity and value now, or at the end of a day. */
  position(itemId: number, day?: Day): Position {
    if (!day) return this.#now.get(itemId) ?? { qty: 0, value: 0 };
    const until = this.movements.filter(({ item_id, date }) => item_id === itemId && date <= day);
    return { qty: sum(until.map(({ qty }) => qty)), value: sum(until.map(({ value }) => value)) };
  }
}

export const stock = table(() => new Stock());

const missingCost = ({ name }: Item) => new Refusal(400, `${name} has no cost yet. Record a purchase first.`);

/** Refuses to use more than was in stock on that day. */
export function requireStockOn(books: Store, item: Item, qty: Quantity, day: Day): void {
  const { qty: available } = books.get(stock).position(item.id, day);
  if (qty > available)
    throw badFields({ qty: `Only ${quantityText(available)} ${item.unit} in stock on ${day}.` });
}

/** Cost of a quantity at average cost. Using up the stock takes its whole remaining value. */
export function costOfUse(item: Item, available: Position, qty: Quantity): Money {
  if (qty > available.qty)
    throw badFields({ qty: `Only ${quantityText(available.qty)} ${item.unit} in stock.` });
  const cost = qty === available.qty ? available.value : share(available.value, qty, available.qty);
  if (cost === 0) throw missingCost(item);
  return cost;
}

/** Adds landed costs to the value of the stock, in proportion to value or quantity. */
export function addLandedCost(
  books: Store,
  {
    amount,
    itemIds,
    method,
    accountId,
  }: {
    amount: Money;
    itemIds: readonly number[];
    method: 'by_value' | 'by_quantity';
    accountId: number;
  },
  source: Source,
): JournalEntry {
  const all = books.get(stock);
  const weights = itemIds.map((id) => {
    if (!itemOf(books, id).is_inventoriable)
      throw badFields({ landed_item_ids: 'The stock of these items is not tracked.' });
    return all.position(id)[method === 'by_value' ? 'value' : 'qty'];
  });
  if (sum(weights) <= 0) throw new Refusal(400, 'None of these items is in stock.');
  requireMoney(books, accountId, amount);
  const inventory = accountFor(books, 'inventory').id;
  const entry = post(
    books,
    [
      { account_id: inventory, amount },
      { account_id: accountId, amount: -amount },
    ],
    source,
  );
  splitByWeights(amount, weights).forEach((value, index) => {
    const item_id = itemIds[index] as number;
    all.move({ item_id, qty: 0, value, kind: 'cost', journal_entry_id: entry.id, date: entry.date });
  });
  return entry;
}

/** Adjusts the stock to a quantity counted on the entry's date, or changes its value. */
export function adjustStock(
  books: Store,
  item: Item,
  change: { countedQty: Quantity } | { value: Money },
  varianceAccountId: number,
  source: Source,
): JournalEntry {
  const all = books.get(stock);
  const [countedOn, now] = [all.position(item.id, source.date), all.position(item.id)];
  const qty = 'countedQty' in change ? change.countedQty - countedOn.qty : 0;
  if (now.qty + qty < 0) {
    throw badFields({
      physical_qty: `${quantityText(-qty)} ${item.unit} are missing, and only ${quantityText(now.qty)} are left since.`,
    });
  }
  const value =
    'value' in change ? change.value : now.qty + qty === 0 ? -now.value : valueOfDifference(countedOn, qty);
  if (qty === 0 && value === 0)
    throw new Refusal(400, 'The count matches the books; there is nothing to adjust.');
  if (value === 0) throw missingCost(item);
  if (now.value + value < 0) throw badFields({ value_delta: 'The stock is not worth that much.' });
  const postings: Posting[] = [
    { account_id: accountFor(books, 'inventory').id, amount: value },
    { account_id: varianceAccountId, amount: -value },
  ];
  const entry = post(books, postings, source);
  all.move({ item_id: item.id, qty, value, kind: 'count', journal_entry_id: entry.id, date: entry.date });
  return entry;
}

function valueOfDifference({ qty, value }: Position, difference: Quantity): Money {
  if (difference === -qty) return -value;
  return qty === 0 ? 0 : share(value, difference, qty);
}

/** Compares the value of the stock with the balance of the ledger. */
export function reconcileStock(books: Store, day: Day) {
  const all = books.get(stock);
  const rows = [...books.get(items).values()]
    .filter(({ is_inventoriable }) => is_inventoriable)
    .map((item) => ({ item, ...all.position(item.id, day) }));
  const subledger = sum(rows.map(({ value }) => value));
  return { rows, subledger };
}

export const averageCost = ({ qty, value }: Position): Money => (qty > 0 ? share(value, 1000, qty) : 0);

export const inventoryLines = (books: Store) =>
  books.get(journal).ofAccount(accountFor(books, 'inventory').id);
