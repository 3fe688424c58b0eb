import { queryOptions } from '@tanstack/react-query';
import { goneFrom } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { getOwnUserId } from '../../frame/session';
import { get, post } from '../request';
import { orderKeys } from './orders';

/** What comes before an order ships: the call that confirms it, and the check for fraud. */

export interface ConfirmQueueItem {
  id: number;
  entity_type: string;
  /** The order's id if `entity_type` is `order`. */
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
  /** Null if only the automatic rules have decided. */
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
export const listFraudChecks = (decision = 'needs_review') =>
  get<FraudCheck[]>(`/api/v1/fraud-checks/${buildQuery({ decision: always(decision) })}`);
/** The latest check comes first. */
const getFraudChecks = (orderId: number) => get<FraudCheck[]>(`/api/v1/orders/${orderId}/fraud-check/`);

export const confirmationQueries = {
  queue: () =>
    queryOptions({
      queryKey: confirmationKeys.queue(),
      queryFn: listConfirmQueueItems,
    }),
  fraudChecks: (orderId: number) =>
    queryOptions({ queryKey: confirmationKeys.fraudChecks(orderId), queryFn: () => getFraudChecks(orderId) }),
  review: (decision = 'needs_review') =>
    queryOptions({
      queryKey: confirmationKeys.review(decision),
      queryFn: () => listFraudChecks(decision),
    }),
};

const listOwnCalls = async () =>
  (await listConfirmQueueItems()).filter(({ assignee_user_id }) => assignee_user_id === getOwnUserId());

/** The user's open calls before the last claim; null until there is one. */
let callsBefore: readonly ConfirmQueueItem[] | null = null;

export const confirmationChanges = {
  /** Reserves the next call for the user; `item` is null if none is waiting. */
  claimNext: defineChange({
    async send() {
      callsBefore = null;
      callsBefore = await listOwnCalls();
      return post<{ item: ConfirmQueueItem | null }>(`${QUEUE}claim-next/`, {});
    },
    invalidates: () => [confirmationKeys.queue()],
    // Claiming again would reserve a second call, and the first one would never be made.
    async retry() {
      const knownIds = callsBefore?.map(({ id }) => id);
      const item = knownIds && (await listOwnCalls()).find(({ id }) => !knownIds.includes(id));
      return item && { item };
    },
  }),
  /** Marks the call as made, which removes it from the queue. */
  completeCall: defineChange({
    send: ({ id }: { id: number }) =>
      post(`/api/v1/queues/items/${id}/release/`, { complete: true, outcome: 'call_completed' }),
    invalidates: () => [confirmationKeys.queue()],
    retry: goneFrom(listConfirmQueueItems, (item, { id }) => item.id === id),
  }),
  runFraudCheck: defineChange({
    send: ({ order_id }: { order_id: number }) =>
      post(`/api/v1/orders/${order_id}/fraud-check/`, { adapter_code: 'mock_fraud' }),
    invalidates: ({ order_id }) => [confirmationKeys.all, orderKeys.detail(order_id)],
    retry: 'byHand',
  }),
  /** A rejection cancels the order as well. */
  decide: defineChange({
    send: ({
      id,
      order_id: _,
      ...verdict
    }: {
      id: number;
      order_id: number;
      decision: 'approved' | 'rejected';
      reason?: string | undefined;
    }) => post<FraudCheck>(`/api/v1/fraud-checks/${id}/decide/`, verdict),
    invalidates: ({ order_id }) => [
      confirmationKeys.all,
      orderKeys.detail(order_id),
      orderKeys.lists(),
      ['customer-intelligence'],
    ],
    retry: async ({ id, order_id, decision }) =>
      (await getFraudChecks(order_id)).find((check) => check.id === id && check.decision === decision),
  }),
};
