import { always, buildQuery } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { get, post } from './request';

/** What comes before an order ships: the call that confirms it, and the check for fraud. */

export interface ConfirmQueueItem {
  id: number;
  entity_type: string;
  /** For an `order` its id. */
  entity_id: number;
  importance: string;
  status: string;
  assignee_user_id: number | null;
  source: string | null;
  enqueued_at: string | null;
  order?: { invoice_no: string; ship_phone: string } | null;
}

export interface FiredRule {
  code: string;
  reason: string;
  effect?: string | null;
}

export interface FraudCheck {
  id: number;
  order_id: number;
  decision: string;
  score: number | null;
  provider: string | null;
  checked_at: string | null;
  /** `customer`, `courier` or another word. */
  fraud_tag: string | null;
  /** Nobody, as long as the rules alone decided. */
  reviewed_by: number | null;
  signals: {
    high_discount?: boolean;
    discount_ratio?: number | string | null;
    discount_threshold?: number | string | null;
    customer_fraud?: boolean;
    courier_fraud?: boolean;
    decision_log?: (FiredRule & { reviewed_by?: number | null })[];
  };
  rules_fired?: FiredRule[];
}

/** In the order in which the review list offers them. */
export const FRAUD_DECISIONS = ['needs_review', 'approved', 'rejected', 'auto_ok', 'pending'] as const;

export const importanceColor = colorsOf({ urgent: 'red', high: 'orange', medium: 'yellow' });

const DECISION_COLORS = { needs_review: 'orange', approved: 'teal', auto_ok: 'teal', rejected: 'red' };
export const fraudDecisionColor = colorsOf(DECISION_COLORS);
export const fraudEffectColor = colorsOf({ ...DECISION_COLORS, fraud_tag: 'red' });

/** Whether the discount is what sent the order to review. */
export const breachesDiscountThreshold = ({ signals, rules_fired = [] }: FraudCheck) =>
  signals.high_discount === true || rules_fired.some((rule) => rule.code === 'discount_review_threshold');

export const confirmationKeys = {
  all: ['confirmations'],
  queue: () => ['confirmations', 'queue'],
  review: (decision: string) => ['confirmations', 'review', decision],
  fraudChecks: (orderId: number) => ['confirmations', 'fraud', orderId],
};

const QUEUE = '/api/v1/queues/order_confirm/';

export const listConfirmQueueItems = () => get<ConfirmQueueItem[]>(`${QUEUE}items/`);
/** Nobody else gets the claimed call; no item means that none waits. */
export const claimNextConfirmItem = () => post<{ item: ConfirmQueueItem | null }>(`${QUEUE}claim-next/`, {});
export const releaseQueueItem = (
  id: number,
  release: { complete: boolean; outcome?: string } = { complete: true },
) => post(`/api/v1/queues/items/${id}/release/`, release);

/** The latest check comes first. */
export const getFraudCheck = (orderId: number) => get<FraudCheck[]>(`/api/v1/orders/${orderId}/fraud-check/`);
export const runFraudCheck = (orderId: number, adapterCode = 'mock_fraud') =>
  post(`/api/v1/orders/${orderId}/fraud-check/`, { adapter_code: adapterCode });
export const listFraudChecks = (decision = 'needs_review') =>
  get<FraudCheck[]>(`/api/v1/fraud-checks/${buildQuery({ decision: always(decision) })}`);
export const decideFraudCheck = (
  id: number,
  verdict: { decision: 'approved' | 'rejected'; reason?: string },
) => post<FraudCheck>(`/api/v1/fraud-checks/${id}/decide/`, verdict);
