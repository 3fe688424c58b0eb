import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { byId } from '../byId';
import { requireVariant } from '../stock/products';
import { checkBooksOpen } from './changes';
import { checkAmounts, type LineRequest, newLine } from './ordering';
import type { Line, Order } from './orders';
import { checkItemsOpen } from './statuses';

/** Changes to the items and amounts of an order, until it is shipped. */

function checkEditable(order: Order): void {
  checkBooksOpen(order);
  checkItemsOpen(order.status_code);
}

export function addItems(
  company: Store,
  order: Order,
  lines: readonly LineRequest[],
  { user_id }: { user_id: number },
): void {
  checkEditable(order);
  for (const line of lines) requireVariant(company, line);
  // Items that staff add to an existing order are their cross-sell.
  const added = lines.map((line) => ({
    ...newLine(company, line),
    cross_sell_qty: line.qty,
    added_by: user_id,
  }));
  order.items = [...order.items, ...added];
}

/** A new line that keeps the id and the cross-sell of the replaced one. */
export function replacementLine(company: Store, old: Line, request: LineRequest): Line {
  const { id, cross_sell_qty, added_by } = old;
  return { ...newLine(company, request), id, cross_sell_qty, added_by };
}

export function swapItem(company: Store, order: Order, lineId: number, request: LineRequest): void {
  checkEditable(order);
  requireVariant(company, request);
  const old = lineOf(order, lineId);
  const line = replacementLine(company, old, request);
  setItems(
    order,
    order.items.map((one) => (one === old ? line : one)),
  );
}

export function removeItem(order: Order, lineId: number): void {
  checkEditable(order);
  const line = lineOf(order, lineId);
  if (order.items.length === 1) throw new Refusal(409, 'An order keeps at least one item.', 'last_item');
  setItems(
    order,
    order.items.filter((one) => one !== line),
  );
}

/** Checks the amounts again, because the discount may now be more than the order is worth. */
function setItems(order: Order, items: Line[]): void {
  checkAmounts(items, order.discount, order.delivery_charge);
  order.items = items;
}

export function setPricing(order: Order, discount: number, delivery_charge: number): void {
  checkEditable(order);
  checkAmounts(order.items, discount, delivery_charge);
  Object.assign(order, { discount, delivery_charge });
}

export const lineOf = (order: Order, id: number): Line => byId(order.items, id, 'Order item');
