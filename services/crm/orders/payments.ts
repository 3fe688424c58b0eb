import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';
import { decimalText, roundToFourDecimals } from '../amounts';
import { byId } from '../byId';
import { grandTotal, type Order, orders } from './orders';

export const GATEWAYS = ['bkash', 'nagad', 'rocket', 'bank', 'cash', 'sslcommerz'] as const;

interface Payment {
  id: number;
  /** Null for payments that aren't matched with an order. */
  order_id: number | null;
  gateway: (typeof GATEWAYS)[number];
  amount: number;
  refunded: number;
  kind: 'advance';
  txn_ref: string;
  received_at: number;
}

const UNMATCHED: [gateway: Payment['gateway'], amount: number, txnRef: string][] = [
  ['bkash', 500, 'BK7H2K9QPL'],
  ['nagad', 1250, 'NG55201834'],
  ['bank', 3000, ''],
];

/** Advances of the sample orders, and unmatched payments. */
const payments = table((company): Payment[] => {
  const advances = company
    .get(orders)
    .all.filter(({ advance_paid }) => advance_paid > 0)
    .map((order) => ({
      order_id: order.id,
      gateway: GATEWAYS[order.id % 3] ?? 'bkash',
      amount: order.advance_paid,
      txn_ref: `TX${order.id * 7919}`,
      received_at: order.placed_at,
    }));
  const unmatched = UNMATCHED.map(([gateway, amount, txn_ref]) => ({
    order_id: null,
    gateway,
    amount,
    txn_ref,
    received_at: Date.now(),
  }));
  return [...advances, ...(hasSamples(company) ? unmatched : [])].map((payment, index) => ({
    ...payment,
    id: index + 1,
    refunded: 0,
    kind: 'advance',
  }));
});

const GATEWAY_SHARE = 0.015;

/** Gateway fees for an order's advances. Cash and bank payments have none. */
export const gatewayFee = (company: Store, { id, advance_paid }: Order): number =>
  advance_paid &&
  paymentsOf(company, id)
    .filter(({ gateway }) => gateway !== 'cash' && gateway !== 'bank')
    .reduce((sum, { amount, refunded }) => sum + (amount - refunded) * GATEWAY_SHARE, 0);

/** Requests and their payments by idempotency key, so that a retried request doesn't add a payment. */
const paymentsByKey = table(() => new Map<string, { request: string; payment: Payment }>());

export const paymentsOf = (company: Store, orderId?: number): Payment[] =>
  company.get(payments).filter(({ order_id }) => orderId === undefined || order_id === orderId);

export const paymentOf = (company: Store, id: number): Payment => byId(company.get(payments), id, 'Payment');

export function recordPayment(
  company: Store,
  fields: Pick<Payment, 'gateway' | 'amount' | 'txn_ref'> & { order_id: number },
  key: string | null,
): Payment {
  const request = JSON.stringify(fields);
  const earlier = key === null ? undefined : company.get(paymentsByKey).get(key);
  if (earlier?.request === request) return earlier.payment;
  if (earlier) {
    throw new Refusal(
      409,
      `The reference ${fields.txn_ref} was used for another payment.`,
      'idempotency_conflict',
    );
  }
  if (fields.amount <= 0) throw new Refusal(400, 'The amount has to be above 0.', 'invalid_amount');
  const order = company.get(orders).get(fields.order_id);
  const all = company.get(payments);
  const payment: Payment = {
    ...fields,
    received_at: Date.now(),
    id: company.next('payment', all.at(-1)?.id),
    refunded: 0,
    kind: 'advance',
  };
  all.push(payment);
  if (key !== null) company.get(paymentsByKey).set(key, { request, payment });
  countAdvance(company, order);
  return payment;
}

export function linkPayment(company: Store, payment: Payment, order: Order): void {
  if (payment.order_id !== null) {
    throw new Refusal(409, `Payment ${payment.id} belongs to order ${payment.order_id}.`, 'already_linked');
  }
  payment.order_id = order.id;
  countAdvance(company, order);
}

export function refund(company: Store, payment: Payment, amount: number): void {
  if (amount <= 0) throw new Refusal(400, 'The amount has to be above 0.', 'invalid_amount');
  const left = roundToFourDecimals(payment.amount - payment.refunded);
  if (amount > left) {
    throw new Refusal(409, `Only ${decimalText(left)} of this payment can be refunded.`, 'refund_too_high');
  }
  payment.refunded = roundToFourDecimals(payment.refunded + amount);
  const order = payment.order_id === null ? undefined : company.get(orders).find(payment.order_id);
  if (order) countAdvance(company, order);
}

function countAdvance(company: Store, order: Order): void {
  order.advance_paid = roundToFourDecimals(
    paymentsOf(company, order.id).reduce((sum, { amount, refunded }) => sum + amount - refunded, 0),
  );
}

export const paymentJson = ({ refunded, received_at: _, ...payment }: Payment) => ({
  ...payment,
  amount: decimalText(payment.amount),
  status: refunded === 0 ? 'received' : refunded === payment.amount ? 'refunded' : 'partly_refunded',
});

/** Compares an order's total with what was paid. */
export function paymentMatch(order: Order) {
  const total = roundToFourDecimals(grandTotal(order));
  const paid = order.advance_paid;
  const delta = roundToFourDecimals(paid - total);
  const match_status: 'over' | 'exact' | 'unpaid' | 'under' =
    delta > 0 ? 'over' : delta === 0 ? 'exact' : paid === 0 ? 'unpaid' : 'under';
  return {
    order_total: decimalText(total),
    paid_total: decimalText(paid),
    delta: decimalText(delta),
    remaining: decimalText(Math.max(0, -delta)),
    overpayment: decimalText(Math.max(0, delta)),
    match_status,
  };
}
