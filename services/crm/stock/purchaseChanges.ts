import { isDay } from '../../../common/values/days';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { roundToFourDecimals } from '../amounts';
import {
  type PurchaseLine,
  type PurchaseOrder,
  purchaseOrders,
  requireDateFormat,
  supplierOf,
} from './purchases';
import { findStockItem, receiveGoods, stockedItemOf } from './stockChanges';
import { stockBook } from './stockOrders';
import { defaultWarehouse } from './stockSettings';
import { bills } from './supplierBills';

/** Creating, changing and receiving purchase orders. Error messages are fixed English sentences. */

const refuse = (message: string, code = 'invalid', status = 400) => new Refusal(status, message, code);

/** Adds the line of the request to an error. */
function byLine<Line, Result>(lines: readonly Line[], read: (line: Line) => Result): Result[] {
  return lines.map((line, index) => {
    try {
      return read(line);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      throw new Refusal(error.status, `line ${index + 1}: ${error.message}`, error.code);
    }
  });
}

const isNumber = (text: string) => /^-?\d+(\.\d+)?$/.test(text);

export interface OrderedLine {
  product_id: number;
  variant_id?: number | undefined;
  qty: string;
  unit_cost: string;
}

function linesOf(company: Store, lines: readonly OrderedLine[]): PurchaseLine[] {
  if (lines.length === 0) throw refuse('at least one line is required');
  const read = byLine(lines, (line) => {
    const item = stockedItemOf(company, line);
    if (!isNumber(line.qty) || !isNumber(line.unit_cost)) throw refuse('qty or unit_cost is not a number');
    const [ordered, unit_cost] = [Number(line.qty), Number(line.unit_cost)];
    if (ordered <= 0 || unit_cost < 0) throw refuse('qty must be > 0 and unit_cost >= 0');
    return { ...item, ordered, unit_cost, received: 0 };
  });
  const last = Math.max(0, ...company.get(purchaseOrders).flatMap((one) => one.lines.map(({ id }) => id)));
  return read.map((line) => ({ id: company.next('purchase line', last), ...line }));
}

interface OrderFields {
  expected_date?: string | null | undefined;
  note?: string | null | undefined;
  supplier_id?: number | undefined;
  lines?: readonly OrderedLine[] | undefined;
}

export function placePurchaseOrder(company: Store, fields: OrderFields): PurchaseOrder {
  if (!fields.supplier_id) throw refuse('supplier_id is required');
  supplierOf(company, fields.supplier_id);
  requireDateFormat(fields.expected_date);
  const all = company.get(purchaseOrders);
  const order: PurchaseOrder = {
    id: 0,
    supplier_id: fields.supplier_id,
    status: 'draft',
    expected_date: fields.expected_date ?? null,
    note: fields.note ?? null,
    lines: linesOf(company, fields.lines ?? []),
    received_at: null,
    receipts: [],
  };
  order.id = company.next('purchase order', all.at(-1)?.id);
  all.push(order);
  return order;
}

export function changeOrder(company: Store, order: PurchaseOrder, fields: OrderFields): void {
  if (order.status === 'received' || order.status === 'cancelled') {
    throw refuse('a received or cancelled purchase order cannot be edited', 'not_editable', 409);
  }
  const hasGoods = order.lines.some(({ received }) => received > 0);
  if (hasGoods && (fields.lines || fields.supplier_id)) {
    throw refuse(
      'goods were already received on this purchase order, so only the date and note can change',
      'lines_locked',
      409,
    );
  }
  requireDateFormat(fields.expected_date);
  if (fields.supplier_id) supplierOf(company, fields.supplier_id);
  const lines = fields.lines ? linesOf(company, fields.lines) : order.lines;
  Object.assign(order, {
    supplier_id: fields.supplier_id ?? order.supplier_id,
    expected_date: fields.expected_date === undefined ? order.expected_date : fields.expected_date,
    note: fields.note === undefined ? order.note : fields.note,
    lines,
  });
}

const ACTIONS = {
  order: { from: ['draft'], to: 'ordered' },
  cancel: { from: ['draft', 'ordered'], to: 'cancelled' },
  close: { from: ['partial'], to: 'received' },
} as const;

export function moveOrder(order: PurchaseOrder, action: keyof typeof ACTIONS): void {
  const { from, to } = ACTIONS[action];
  if (!from.some((status) => status === order.status)) {
    throw refuse(`a purchase order that is ${order.status} cannot take this step`, 'conflict', 409);
  }
  order.status = to;
}

export interface ReceivedLine {
  po_line_id: number;
  qty: string;
  unit_cost?: string | undefined;
  lot_no?: string | undefined;
  expiry_date?: string | undefined;
}

/** Records received items, which may be more than was ordered. */
export function receiveOrder(
  company: Store,
  order: PurchaseOrder,
  receipt: { lines: readonly ReceivedLine[]; warehouse_id?: number | undefined; note?: string | undefined },
): void {
  if (order.status !== 'ordered' && order.status !== 'partial') {
    throw refuse(`a purchase order that is ${order.status} cannot receive goods`, 'conflict', 409);
  }
  const { note = null, warehouse_id = defaultWarehouse(company) } = receipt;
  const book = stockBook(company);
  // Creates the sample bills first, which are derived from the sample orders.
  company.get(bills);
  const arrived = byLine(receipt.lines, ({ po_line_id, qty, unit_cost, lot_no, expiry_date }) => {
    const line = order.lines.find(({ id }) => id === po_line_id);
    if (!line) throw refuse('this line is not on the purchase order');
    if (!isNumber(qty)) throw refuse('qty is not a number');
    if (Number(qty) <= 0) throw refuse('qty must be > 0');
    if (unit_cost !== undefined && !isNumber(unit_cost)) throw refuse('qty or unit_cost is not a number');
    const item = findStockItem(company, line);
    if (book.isTracked(item) && !lot_no?.trim()) {
      throw refuse('a lot number is required for this item', 'lot_required');
    }
    if (expiry_date && !isDay(expiry_date)) throw refuse('expiry_date must be YYYY-MM-DD');
    const cost = unit_cost === undefined ? line.unit_cost : Number(unit_cost);
    return {
      line,
      goods: { ...item, qty: Number(qty), unit_cost: cost, warehouse_id, lot_no, expiry_date, note },
    };
  });
  if (arrived.length === 0) throw refuse('qty must be > 0');

  receiveGoods(
    company,
    arrived.map(({ goods }) => goods),
    { ref_entity: 'purchase_order', ref_id: order.id },
  );
  let surcharge = 0;
  for (const { line, goods } of arrived) {
    line.received = roundToFourDecimals(line.received + goods.qty);
    surcharge += goods.qty * (goods.unit_cost - line.unit_cost);
  }
  const last = Math.max(
    0,
    ...company.get(purchaseOrders).flatMap(({ receipts }) => receipts.map(({ id }) => id)),
  );
  order.receipts.push({
    id: company.next('receipt', last),
    received_at: Date.now(),
    warehouse_id,
    note,
    surcharge: roundToFourDecimals(surcharge),
  });
  order.status = order.lines.every(({ ordered, received }) => received >= ordered) ? 'received' : 'partial';
}
