import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import type { Permission } from '../../permissions';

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
  /** Permission code, or empty when anybody may make the change. */
  requires_permission: Permission | '';
}

const STATUSES: [code: string, labelBn: string, category: Category][] = [
  ['incomplete', 'অসম্পূর্ণ', 'open'],
  ['pending', 'পেন্ডিং', 'open'],
  ['preorder', 'প্রিঅর্ডার', 'open'],
  ['waiting_payment', 'পেমেন্টের অপেক্ষায়', 'open'],
  ['hold', 'হোল্ড', 'hold'],
  ['no_response', 'সাড়া নেই (Good)', 'hold'],
  ['fraud_hold', 'ফ্রড কাস্টমার', 'hold'],
  ['confirmed', 'কনফার্মড', 'confirmed'],
  ['rti', 'RTI', 'fulfilment'],
  ['rts', 'RTS (প্রস্তুত)', 'fulfilment'],
  ['shipped', 'শিপড', 'fulfilment'],
  ['delivered', 'ডেলিভার্ড', 'terminal_success'],
  ['partial', 'আংশিক ডেলিভারি', 'terminal_success'],
  ['exchange', 'এক্সচেঞ্জ', 'fulfilment'],
  ['shift_again', 'শিফট এগেইন', 'fulfilment'],
  ['pending_return', 'পেন্ডিং রিটার্ন', 'fulfilment'],
  ['rto', 'RTO', 'fulfilment'],
  ['returned', 'রিটার্নড', 'terminal_fail'],
  ['partial_return', 'আংশিক রিটার্ন', 'terminal_fail'],
  ['pending_cancel', 'পেন্ডিং ক্যানসেল', 'fulfilment'],
  ['cancelled', 'ক্যানসেলড', 'terminal_fail'],
  ['lost', 'হারানো', 'terminal_fail'],
];

/** Where an order may go from a status; a code after a colon is the permission that the change needs. */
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

/** Refuses a change of status that the company's rules do not allow, or not to this person. */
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

/** Statuses of parcels that have left the house, and what became of them. */
export const COURIERED: ReadonlySet<string> = new Set([
  'shipped',
  'delivered',
  'partial',
  'exchange',
  'shift_again',
  'pending_return',
  'rto',
  'returned',
  'partial_return',
  'lost',
]);

/** From these on the lines and prices of an order stand. */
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
