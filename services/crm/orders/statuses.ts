import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import type { Permission } from '../../permissions';

/**
 * A new order status gets its line in `STATUSES` and its moves in `TRANSITIONS`, and a place in:
 * - `columns.ts`: a tab of its own, or the one that it shares
 * - `merchant/locales/`, `en/orders.ts` and `bn/orders.ts`: its name in `statuses`, that of its tab in `columns`
 * - `merchant/api/orders/orderLabels.ts`: the Bengali names as they stand here, its colour, and the one in
 *   `PRIOR_ORDER_GROUPS`, among a customer's earlier orders
 *
 * If it applies, also in:
 * - `LOCKED` below and `ITEM_LOCKED_STATUSES` in `merchant/api/orders/orders.ts`: its items can't be changed
 * - `changes.ts` and `merchant/shared/orders/moveTargets.ts`: parcels that are sent out again may go there
 * - `booking.ts`, `intelligence.ts`, `../figures/figures.ts`, `../sales/salesRows.ts`: counts as delivered or returned
 *
 * `e2e/orderStatuses.test.ts` fails if a name, tab, colour or lock is missing.
 */

export type Category = 'open' | 'confirmed' | 'fulfilment' | 'hold' | 'terminal_success' | 'terminal_fail';

export interface Status {
  code: string;
  label_bn: string;
  label_en: string;
  category: Category;
}

export interface Transition {
  from_code: string;
  to_code: string;
  /** Permission code, or empty if every user may make the change. */
  requires_permission: Permission | '';
}

/** Where an order's items are: not reserved yet, reserved, shipped, or back in the warehouse. */
export type StockStage = 'open' | 'reserved' | 'out' | 'back';

/** Status shown to the customer. */
type BuyerStatus =
  | 'placed'
  | 'confirmed'
  | 'processing'
  | 'packed'
  | 'handed_to_courier'
  | 'delivered'
  | 'returned'
  | 'cancelled';

const STATUSES: [code: string, labelBn: string, category: Category, goods: StockStage, buyer: BuyerStatus][] =
  [
    ['incomplete', 'অসম্পূর্ণ', 'open', 'open', 'placed'],
    ['pending', 'পেন্ডিং', 'open', 'open', 'placed'],
    ['preorder', 'প্রিঅর্ডার', 'open', 'open', 'placed'],
    ['waiting_payment', 'পেমেন্টের অপেক্ষায়', 'open', 'open', 'placed'],
    ['hold', 'হোল্ড', 'hold', 'open', 'placed'],
    ['no_response', 'সাড়া নেই (Good)', 'hold', 'open', 'placed'],
    ['fraud_hold', 'ফ্রড কাস্টমার', 'hold', 'open', 'placed'],
    ['confirmed', 'কনফার্মড', 'confirmed', 'reserved', 'confirmed'],
    ['rti', 'RTI', 'fulfilment', 'reserved', 'processing'],
    ['rts', 'RTS (প্রস্তুত)', 'fulfilment', 'reserved', 'packed'],
    ['shipped', 'শিপড', 'fulfilment', 'out', 'handed_to_courier'],
    ['delivered', 'ডেলিভার্ড', 'terminal_success', 'out', 'delivered'],
    ['partial', 'আংশিক ডেলিভারি', 'terminal_success', 'out', 'delivered'],
    ['exchange', 'এক্সচেঞ্জ', 'fulfilment', 'out', 'processing'],
    ['shift_again', 'শিফট এগেইন', 'fulfilment', 'out', 'processing'],
    ['pending_return', 'পেন্ডিং রিটার্ন', 'fulfilment', 'out', 'returned'],
    ['rto', 'RTO', 'fulfilment', 'back', 'returned'],
    ['returned', 'রিটার্নড', 'terminal_fail', 'back', 'returned'],
    ['partial_return', 'আংশিক রিটার্ন', 'terminal_fail', 'out', 'returned'],
    ['pending_cancel', 'পেন্ডিং ক্যানসেল', 'fulfilment', 'open', 'cancelled'],
    ['cancelled', 'ক্যানসেলড', 'terminal_fail', 'open', 'cancelled'],
    ['lost', 'হারানো', 'terminal_fail', 'out', 'cancelled'],
  ];

/** Allowed transitions from each status. A code after a colon is the permission that the transition needs. */
const TRANSITIONS: Record<string, string> = {
  incomplete: 'preorder waiting_payment no_response confirmed cancelled',
  pending: 'preorder waiting_payment hold no_response fraud_hold confirmed cancelled incomplete',
  preorder: 'waiting_payment hold no_response fraud_hold confirmed cancelled incomplete',
  waiting_payment: 'preorder hold no_response fraud_hold confirmed cancelled',
  hold: 'preorder waiting_payment no_response fraud_hold confirmed cancelled',
  no_response: 'preorder waiting_payment hold fraud_hold confirmed cancelled',
  fraud_hold: 'preorder:feature.fraud_review confirmed:feature.fraud_review cancelled',
  confirmed: 'rti rts hold:action.order.hold pending_cancel cancelled preorder:feature.order_update',
  rti: 'confirmed rts shipped:action.order.ship hold:action.order.hold pending_cancel cancelled',
  rts: 'confirmed rti shipped:action.order.ship hold:action.order.hold pending_cancel cancelled',
  shipped: 'delivered partial pending_return partial_return rto exchange shift_again lost',
  delivered: 'exchange pending_return partial_return',
  partial: 'partial_return',
  exchange: 'shipped delivered pending_return',
  shift_again: 'confirmed rti rts shipped',
  pending_return: 'returned partial_return shift_again lost',
  rto: 'returned shift_again lost',
  pending_cancel: 'confirmed cancelled',
  cancelled: 'preorder:feature.order_update',
};

export const statuses = table(() =>
  STATUSES.map(([code, label_bn, category]): Status => ({ code, label_bn, label_en: '', category })),
);

export const transitions = table(() =>
  Object.entries(TRANSITIONS).flatMap(([from_code, targets]) =>
    targets.split(' ').map((target): Transition => {
      const [to_code = '', permission = ''] = target.split(':');
      return { from_code, to_code, requires_permission: permission as Permission | '' };
    }),
  ),
);

export function statusOf(company: Store, code: string): Status {
  const status = company.get(statuses).find((one) => one.code === code);
  if (!status) throw new Refusal(400, `There is no status ${code}`, 'unknown_status');
  return status;
}

/** Refuses a transition that the company's rules don't allow, or that the user has no permission for. */
export function checkTransition(
  company: Store,
  from: string,
  to: string,
  permissions: readonly Permission[],
): void {
  statusOf(company, to);
  const rule = company
    .get(transitions)
    .find(({ from_code, to_code }) => from_code === from && to_code === to);
  if (!rule) {
    throw new Refusal(400, `An order cannot go from ${from} to ${to}.`, 'invalid_transition', { from, to });
  }
  if (rule.requires_permission && !permissions.includes(rule.requires_permission)) {
    throw new Refusal(
      403,
      `This change needs the permission ${rule.requires_permission}.`,
      'permission_denied',
    );
  }
}

/** Without a label of its own, "no_response" becomes "No response" and "rto" becomes "RTO". */
export function englishLabel({ code, label_en }: Status): string {
  if (label_en) return label_en;
  return code.length === 3
    ? code.toUpperCase()
    : code.charAt(0).toUpperCase() + code.slice(1).replaceAll('_', ' ');
}

const GOODS = new Map(STATUSES.map(([code, , , goods]) => [code, goods]));
const BUYER_STATUS = new Map(STATUSES.map(([code, , , , buyer]) => [code, buyer]));

/** Custom statuses of a company keep the items reserved. */
export const stockStageOf = (status: string): StockStage => GOODS.get(status) ?? 'reserved';

/** Undefined for custom statuses of a company, which aren't shown to the customer. */
export const buyerStatus = (status: string): BuyerStatus | undefined => BUYER_STATUS.get(status);

/** Statuses of orders that were handed to a courier, whether or not they came back. */
export const SHIPPED_STATUSES: ReadonlySet<string> = new Set(
  [...GOODS].filter(([, goods]) => goods === 'out' || goods === 'back').map(([code]) => code),
);

/** The customer kept the order, or a part of it. */
export const SOLD_STATUSES: ReadonlySet<string> = new Set(['delivered', 'partial', 'partial_return']);

/** Statuses in which items and prices can't be changed any more. */
const LOCKED: ReadonlySet<string> = new Set([
  'shipped',
  'delivered',
  'partial',
  'partial_return',
  'returned',
  'pending_return',
  'pending_cancel',
  'cancelled',
  'lost',
  'exchange',
  'shift_again',
]);

export function checkItemsOpen(status: string): void {
  if (LOCKED.has(status)) {
    throw new Refusal(409, `The items of an order in ${status} can no longer be changed.`, 'items_locked');
  }
}
