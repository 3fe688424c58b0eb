import { isoTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { type Store, sampleTable } from '../../core/store';
import { decimalText, roundToFourDecimals } from '../amounts';
import { byId } from '../byId';
import { restockReturn } from '../stock/stockOrders';
import { setStatus } from './changes';
import { lineOf } from './orderEdits';
import { type Line, type Order, orders } from './orders';
import { shipments } from './shipments';
import { SHIPPED_STATUSES } from './statuses';

export const RETURN_REASONS = ['wrong_size', 'damaged', 'customer_refuse', 'wrong_item', 'other'] as const;
export const ITEM_CONDITIONS = ['good', 'damaged', 'wrong_item', 'missing'] as const;

interface Inspection {
  id: number;
  order_item_id: number;
  qty_received: string;
  condition: (typeof ITEM_CONDITIONS)[number];
  restock: boolean;
  stock_move_id: number | null;
  unit_cost: string | null;
}

interface Return {
  id: number;
  order_id: number;
  shipment_id: number | null;
  reason_code: string;
  reason_note: string;
  /** As it was typed. */
  courier_charge: string;
  status: string;
  created_at: number;
  inspections: Inspection[];
  /** Status of the order before the return, restored if the return is rejected. */
  order_status: string;
}

/** "disputed" stands for a courier's own status that clients don't know. */
const SAMPLE_STATUSES = ['initiated', 'received', 'inspected', 'closed', 'rejected', 'disputed'];
const SAMPLE_CHARGES = ['60.0000', '0.0000', '0', '80.0000'];

const returns = sampleTable((company): Return[] => {
  const back = company
    .get(orders)
    .all.filter(({ status_code }) => status_code === 'pending_return')
    .sort((one, other) => one.status_updated_at - other.status_updated_at);
  return back.slice(-24).map((order, index) => ({
    id: index + 1,
    order_id: order.id,
    shipment_id: company.get(shipments).ofOrder(order.id)[0]?.id ?? null,
    reason_code: RETURN_REASONS[index % RETURN_REASONS.length] ?? 'other',
    reason_note: index % 3 === 0 ? 'ক্রেতা ফোন ধরেননি' : '',
    courier_charge: SAMPLE_CHARGES[index % SAMPLE_CHARGES.length] ?? '0',
    // Most are only initiated. The latest ones cover every status.
    status: SAMPLE_STATUSES[index < 18 ? 0 : index - 18] ?? 'initiated',
    created_at: order.status_updated_at,
    inspections: [],
    order_status: 'shipped',
  }));
});

export const returnsOfOrder = (company: Store, orderId: number): Return[] =>
  company
    .get(returns)
    .filter(({ order_id }) => order_id === orderId)
    .reverse();

export const recentReturns = (company: Store, limit: number): Return[] =>
  [...company.get(returns)].sort((one, other) => other.created_at - one.created_at).slice(0, limit);

export const returnOf = (company: Store, id: number): Return => byId(company.get(returns), id, 'Return');

const isAllBack = ({ items }: Order) => items.every(({ qty, returned_qty }) => returned_qty === qty);

export function startReturn(
  company: Store,
  order: Order,
  user: { user_id: number },
  fields: Pick<Return, 'reason_code' | 'courier_charge'> & {
    shipment_id?: number | undefined;
    reason_note?: string | undefined;
  },
): Return {
  if (!SHIPPED_STATUSES.has(order.status_code)) {
    throw new Refusal(409, 'Only an order that was shipped can come back.', 'not_shipped');
  }
  if (
    returnsOfOrder(company, order.id).some(({ status }) => status === 'initiated' || status === 'received')
  ) {
    throw new Refusal(409, 'A return of this order is under way already.', 'return_open');
  }
  if (isAllBack(order)) {
    throw new Refusal(409, 'All of this order has come back already.', 'nothing_left');
  }
  const { shipment_id } = fields;
  if (shipment_id && company.get(shipments).get(shipment_id).order_id !== order.id) {
    throw new Refusal(400, 'This shipment belongs to another order.', 'unknown_shipment');
  }
  const all = company.get(returns);
  const created: Return = {
    id: company.next('return', all.at(-1)?.id),
    order_id: order.id,
    status: 'initiated',
    created_at: Date.now(),
    inspections: [],
    order_status: order.status_code,
    ...fields,
    shipment_id: shipment_id ?? null,
    reason_note: fields.reason_note ?? '',
  };
  all.push(created);
  if (order.status_code !== 'pending_return') {
    setStatus(company, order, 'pending_return', { user, via: 'return', reason: fields.reason_code });
  }
  return created;
}

/** Courier charges of the inspected returns; null if there are none. */
export function returnCharge(company: Store, orderId: number): number | null {
  const unpacked = returnsOfOrder(company, orderId).filter(({ inspections }) => inspections.length > 0);
  if (unpacked.length === 0) return null;
  return unpacked.reduce((sum, { courier_charge }) => sum + Number(courier_charge), 0);
}

/** Returned items that weren't restocked. */
export function discardedItems(company: Store, order: Order): Line[] {
  const discarded = returnsOfOrder(company, order.id)
    .flatMap(({ inspections }) => inspections)
    .filter(({ restock }) => !restock);
  return order.items.flatMap((line) =>
    discarded
      .filter(({ order_item_id }) => order_item_id === line.id)
      .map(({ qty_received }) => ({ ...line, qty: Number(qty_received) })),
  );
}

/** Records the inspection of a returned line. Restocked items keep their cost. */
export function inspectReturnedItem(
  company: Store,
  one: Return,
  user: { user_id: number },
  fields: Pick<Inspection, 'order_item_id' | 'qty_received' | 'condition' | 'restock'>,
) {
  if (one.status !== 'initiated' && one.status !== 'received') {
    throw new Refusal(409, `A return that is ${one.status} cannot be inspected.`, 'return_settled');
  }
  const order = company.get(orders).get(one.order_id);
  const line = lineOf(order, fields.order_item_id);
  const received = Number(fields.qty_received);
  const left = line.qty - line.returned_qty;
  if (received > left) {
    throw new Refusal(409, `Only ${left} of this item can still come back.`, 'too_many_received');
  }
  const move = restockReturn(company, order, line, fields.restock ? received : 0);
  const inspection: Inspection = {
    id: one.id * 100 + one.inspections.length,
    ...fields,
    stock_move_id: move?.id ?? null,
    unit_cost: move && decimalText(move.unit_cost ?? 0),
  };
  one.inspections.push(inspection);
  one.status = 'inspected';
  line.returned_qty = roundToFourDecimals(line.returned_qty + received);
  setStatus(company, order, isAllBack(order) ? 'returned' : 'partial_return', { user, via: 'return' });
  const { stock_move_id, unit_cost, ...seen } = inspection;
  return {
    return: returnJson(company, one),
    inspection: seen,
    courier_charge: one.courier_charge,
    stock_move_id,
    unit_cost,
  };
}

export function rejectReturn(company: Store, one: Return, user: { user_id: number }): void {
  if (one.status !== 'initiated' && one.status !== 'received') {
    throw new Refusal(409, `A return that is ${one.status} cannot be rejected.`, 'return_settled');
  }
  one.status = 'rejected';
  const order = company.get(orders).find(one.order_id);
  if (order?.status_code === 'pending_return') {
    setStatus(company, order, one.order_status, { user, via: 'return', reason: 'Return rejected' });
  }
}

export function returnJson(company: Store, { order_status: _, ...one }: Return) {
  const order = company.get(orders).find(one.order_id);
  return {
    ...one,
    created_at: isoTime(one.created_at),
    order: order ? { ship_name: order.receiver.name } : null,
  };
}
