import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { UnsureError } from '../../../common/calls/sendOnce';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery, whenNotNull } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { get, post } from '../request';
import { orderKeys } from './orders';

/** Payments, refunds and returns of orders. */

export interface Payment {
  id: number;
  /** Null while the payment isn't assigned to an order. */
  order_id: number | null;
  gateway: string;
  amount: string;
  /** `advance` for what was paid before delivery. */
  kind: string;
  txn_ref?: string | null;
  status: string;
}

/** An order's total compared with its payments. */
export interface PaymentMatch {
  order_total: string;
  paid_total: string;
  delta: string;
  remaining: string;
  overpayment: string;
  match_status: 'exact' | 'under' | 'unpaid' | 'over';
}

export interface ReturnInspection {
  order_item_id: number;
  qty_received: string;
  condition: string;
  restock: boolean;
}

export interface OrderReturn {
  id: number;
  /** `order_id` and `order` are only set in the list for the whole company. */
  order_id?: number;
  order?: { ship_name: string } | null;
  reason_code: string;
  courier_charge: string;
  shipment_id?: number | null;
  reason_note?: string | null;
  status: string;
  created_at?: string;
  inspections?: (ReturnInspection & {
    id: number;
    stock_move_id?: number | null;
    unit_cost?: string | null;
  })[];
}

/** Any of it may be missing: see `isInspectionComplete`. */
export interface ReturnInspectionResult {
  return?: OrderReturn | null;
  inspection?: ReturnInspection | null;
  courier_charge?: string | null;
  stock_move_id?: number | null;
  unit_cost?: string | null;
}

export const PAYMENT_GATEWAY_OPTIONS = [
  { value: 'bkash', label: 'bKash' },
  { value: 'nagad', label: 'Nagad' },
  { value: 'rocket', label: 'Rocket' },
  { value: 'bank', label: 'Bank' },
  { value: 'cash', label: 'Cash' },
  { value: 'sslcommerz', label: 'SSLCommerz' },
];

export const RETURN_REASON_CODES = [
  'wrong_size',
  'damaged',
  'customer_refuse',
  'wrong_item',
  'other',
] as const;
export const RETURN_CONDITIONS = ['good', 'damaged', 'wrong_item', 'missing'] as const;

export const paymentMatchColor = colorsOf({
  exact: 'teal',
  under: 'orange',
  unpaid: 'orange',
  over: 'violet',
});
export const returnStatusColor = colorsOf({
  inspected: 'teal',
  closed: 'teal',
  initiated: 'orange',
  received: 'orange',
  rejected: 'red',
});

export const paymentKeys = {
  all: ['payments'],
  match: (orderId: number) => ['payments', 'match', orderId],
  list: (orderId?: number) => ['payments', 'list', orderId ?? 'all'],
  returns: (orderId: number) => ['payments', 'returns', orderId],
  returnsHistory: (limit: number) => ['payments', 'returns-history', limit],
  returnDetail: (id: number) => ['payments', 'return', id],
};

export const getPaymentMatch = (orderId: number) =>
  get<PaymentMatch>(`/api/v1/orders/${orderId}/payment-match/`);
/** Without `order_id`: the payments of all orders. */
export const listPayments = (filter: { order_id?: number } = {}) =>
  get<Payment[]>(`/api/v1/payments/${buildQuery({ order_id: whenNotNull(filter.order_id) })}`);

export const listOrderReturns = (orderId: number) => get<OrderReturn[]>(`/api/v1/orders/${orderId}/returns/`);

/** Of the whole company. */
export const listRecentReturns = (limit = 20) =>
  get<{ results: OrderReturn[] }>(`/api/v1/returns/${buildQuery({ limit: always(limit) })}`);

export const paymentQueries = {
  match: (orderId: number) =>
    queryOptions({ queryKey: paymentKeys.match(orderId), queryFn: () => getPaymentMatch(orderId) }),
  list: (orderId?: number) =>
    queryOptions({
      queryKey: paymentKeys.list(orderId),
      queryFn: () => listPayments(orderId === undefined ? {} : { order_id: orderId }),
    }),
  returns: (orderId: number) =>
    queryOptions({ queryKey: paymentKeys.returns(orderId), queryFn: () => listOrderReturns(orderId) }),
  recentReturns: (limit = 20) =>
    queryOptions({
      queryKey: paymentKeys.returnsHistory(limit),
      queryFn: () => listRecentReturns(limit),
    }),
};

/** A browser refuses to send a header with letters beyond Latin-1, such as a reference in Bengali. */
const headerText = (text: string) => (/[^\x20-\xff]/.test(text) ? encodeURIComponent(text) : text);

export interface NewPayment {
  order_id: number;
  gateway: string;
  amount: string;
  kind: 'advance';
  txn_ref?: string | undefined;
}

/** The payment may have been listed as unassigned before, and lists of orders show the amount due. */
const touchedByPayment = ({ order_id }: { order_id: number }) => [
  paymentKeys.match(order_id),
  ['payments', 'list'],
  orderKeys.detail(order_id),
  orderKeys.lists(),
];
const touchedByReturn = ({ order_id }: { order_id: number }) => [
  orderKeys.detail(order_id),
  orderKeys.lists(),
  ['payments', 'returns'],
  ['payments', 'returns-history'],
  ['customer-intelligence'],
];

/** The amount refunded for an order: the sum of its payments minus `paid_total`. */
async function refundedTotal({ order_id }: { order_id: number }): Promise<number> {
  const [payments, { paid_total }] = await Promise.all([
    listPayments({ order_id }),
    getPaymentMatch(order_id),
  ]);
  return payments.reduce((sum, { amount }) => sum + Number(amount), 0) - Number(paid_total);
}

export const paymentChanges = {
  create: defineChange({
    // The reference lets the service recognise a payment that it already has.
    send: (payment: NewPayment) =>
      post<Payment>(
        '/api/v1/payments/',
        payment,
        payment.txn_ref ? { 'Idempotency-Key': headerText(payment.txn_ref) } : undefined,
      ),
    invalidates: touchedByPayment,
    retry: newIn(({ order_id }) => listPayments({ order_id }), containsValues),
  }),
  link: defineChange({
    send: ({ id, order_id }: { id: number; order_id: number }) =>
      post(`/api/v1/payments/${id}/link/`, { order_id }),
    invalidates: touchedByPayment,
    retry: async ({ id, order_id }) =>
      (await listPayments({ order_id })).find((payment) => payment.id === id),
  }),
  refund: defineChange({
    send: ({ id, amount, reason }: { id: number; order_id: number; amount: string; reason: string }) =>
      post(`/api/v1/payments/${id}/refunds/`, { amount, reason }),
    invalidates: touchedByPayment,
    // Refunds have no record of their own, so the refunded total is compared.
    retry: {
      before: refundedTotal,
      async find(refund, before) {
        const more = (await refundedTotal(refund)) - before;
        if (Math.abs(more - Number(refund.amount)) < 0.00005) return refund;
        // A colleague has refunded another amount in the meantime.
        if (Math.abs(more) >= 0.00005) throw new UnsureError();
        return undefined;
      },
    },
  }),
};

/** The inspections of a return, in the format of the response to a new one. */
async function listInspections({ id, order_id }: { id: number; order_id: number }) {
  const found = (await listOrderReturns(order_id)).find((one) => one.id === id);
  return (found?.inspections ?? []).map(({ stock_move_id, unit_cost, ...inspection }) => ({
    id: inspection.id,
    return: found,
    inspection,
    courier_charge: found?.courier_charge,
    stock_move_id,
    unit_cost,
  }));
}

export const returnChanges = {
  create: defineChange({
    send: ({
      order_id,
      ...body
    }: {
      order_id: number;
      reason_code: string;
      courier_charge: string;
      shipment_id?: number | undefined;
      reason_note?: string | undefined;
    }) => post<OrderReturn>(`/api/v1/orders/${order_id}/returns/`, body),
    invalidates: touchedByReturn,
    retry: newIn(({ order_id }) => listOrderReturns(order_id), containsValues),
  }),
  inspect: defineChange({
    send: ({ id, order_id: _, ...inspection }: ReturnInspection & { id: number; order_id: number }) =>
      post<ReturnInspectionResult>(`/api/v1/returns/${id}/inspect/`, inspection),
    invalidates: touchedByReturn,
    retry: newIn(listInspections, ({ inspection }, { id: _, ...sent }) => containsValues(inspection, sent)),
  }),
  reject: defineChange({
    send: ({ id }: { id: number; order_id: number }) => post(`/api/v1/returns/${id}/reject/`, {}),
    invalidates: touchedByReturn,
    retry: async ({ id, order_id }) =>
      (await listOrderReturns(order_id)).find((one) => one.id === id && one.status === 'rejected'),
  }),
};

/** A half-recorded inspection is a failed one, even when the service reports success. */
export function isInspectionComplete(
  result: ReturnInspectionResult,
  { restockRequested }: { restockRequested: boolean },
): boolean {
  const isRecorded =
    result.courier_charge != null && result.inspection != null && result.return?.status === 'inspected';
  return isRecorded && (!restockRequested || (result.stock_move_id != null && result.unit_cost != null));
}
