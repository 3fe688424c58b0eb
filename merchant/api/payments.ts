import { always, buildQuery, whenNotNull } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { get, post } from './request';

/** What was paid for an order, and what came back of it. */

export interface Payment {
  id: number;
  /** None while it belongs to no order. */
  order_id: number | null;
  gateway: string;
  amount: string;
  /** `advance` for what was paid before delivery. */
  kind: string;
  txn_ref?: string | null;
  status: string;
}

/** An order against its payments. */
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
  /** The list of the whole company carries these two. */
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
/** Without an order: the payments of all. */
export const listPayments = (filter: { order_id?: number } = {}) =>
  get<Payment[]>(`/api/v1/payments/${buildQuery({ order_id: whenNotNull(filter.order_id) })}`);

/** A browser refuses to send a header with letters beyond Latin-1, such as a reference in Bengali. */
const headerText = (text: string) => (/[^\x20-\xff]/.test(text) ? encodeURIComponent(text) : text);

/** The transaction reference lets the service recognise a payment that it already has. */
export const createPayment = (payment: {
  order_id: number;
  gateway: string;
  amount: string;
  kind: 'advance';
  txn_ref?: string;
}) =>
  post<Payment>(
    '/api/v1/payments/',
    payment,
    payment.txn_ref ? { 'Idempotency-Key': headerText(payment.txn_ref) } : undefined,
  );
export const linkPayment = (id: number, orderId: number) =>
  post(`/api/v1/payments/${id}/link/`, { order_id: orderId });
export const refundPayment = (id: number, refund: { amount: string; reason: string }) =>
  post(`/api/v1/payments/${id}/refunds/`, refund);

export const listOrderReturns = (orderId: number) => get<OrderReturn[]>(`/api/v1/orders/${orderId}/returns/`);
/** Of the whole company. */
export const listRecentReturns = (limit = 20) =>
  get<{ results: OrderReturn[] }>(`/api/v1/returns/${buildQuery({ limit: always(limit) })}`);
export const createOrderReturn = (
  orderId: number,
  body: { reason_code: string; courier_charge: string; shipment_id?: number; reason_note?: string },
) => post<OrderReturn>(`/api/v1/orders/${orderId}/returns/`, body);
export const inspectReturn = (id: number, inspection: ReturnInspection) =>
  post<ReturnInspectionResult>(`/api/v1/returns/${id}/inspect/`, inspection);
export const rejectReturn = (id: number) => post(`/api/v1/returns/${id}/reject/`, {});

/** A half-recorded inspection is a failed one, even when the service reports success. */
export function isInspectionComplete(
  result: ReturnInspectionResult,
  { restockRequested }: { restockRequested: boolean },
): boolean {
  const isRecorded =
    result.courier_charge != null && result.inspection != null && result.return?.status === 'inspected';
  return isRecorded && (!restockRequested || (result.stock_move_id != null && result.unit_cost != null));
}
