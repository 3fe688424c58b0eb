import { isoTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { type Store, sampleTable } from '../../core/store';
import type { Member } from '../../people';
import { byId } from '../byId';
import { advancedSettings } from '../settings/settings';
import { checkBooksOpen, setStatus } from './changes';
import { customerIntelligence } from './intelligence';
import { type Order, orders, subtotal } from './orders';
import { statusOf, stockStageOf } from './statuses';

type Decision = 'needs_review' | 'approved' | 'rejected' | 'auto_ok' | 'pending';

interface Rule {
  code: string;
  reason: string;
  effect: string;
}

interface FraudCheck {
  id: number;
  order_id: number;
  decision: Decision;
  score: number;
  provider: string;
  checked_at: number;
  fraud_tag: 'customer' | 'courier' | null;
  reviewed_by: number | null;
  signals: {
    high_discount: boolean;
    discount_ratio: string;
    discount_threshold: string;
    customer_fraud: boolean;
    courier_fraud: boolean;
    decision_log: (Rule & { reviewed_by: number })[];
  };
  rules_fired: Rule[];
}

/** Sample checks of orders on fraud hold, three of them decided. */
const checks = sampleTable((company): FraudCheck[] => {
  const held = company.get(orders).all.filter(({ status_code }) => status_code === 'fraud_hold');
  return held.slice(-9).map((order, index) => {
    const check = {
      ...examine(company, order, 'mock_fraud'),
      id: index + 1,
      checked_at: order.status_updated_at,
    };
    if (index < 3) decide(check, index === 0 ? 'rejected' : 'approved', 'Called the customer', 1);
    return check;
  });
});

/** Rates the risk of an order by its discount, the customer's other orders, and the couriers' history. */
function examine(company: Store, order: Order, provider: string): FraudCheck {
  const threshold = Number(company.get(advancedSettings).discount_review_threshold);
  const ratio = order.discount / (subtotal(order) || 1);
  const { my_company, signals } = customerIntelligence(company, order.receiver.phone);
  const fired = new Map(signals.items.map((item) => [item.key, item]));
  const customer_fraud = fired.has('returns_outweigh_own') || fired.has('high_fail_own');
  const courier_fraud = fired.has('returns_outweigh_courier') || fired.has('low_success_courier');
  const rules_fired: Rule[] = [];
  if (ratio >= threshold) {
    rules_fired.push({
      code: 'discount_review_threshold',
      reason: `The discount is ${Math.round(ratio * 100)}% of the order's value`,
      effect: 'needs_review',
    });
  }
  if (customer_fraud) {
    rules_fired.push({
      code: 'customer_history',
      reason: `${my_company.returned} returned and ${my_company.cancelled} cancelled of ${my_company.total} orders`,
      effect: 'fraud_tag',
    });
  }
  if (courier_fraud) {
    rules_fired.push({
      code: 'courier_reports',
      reason: 'Couriers report many parcels that came back',
      effect: 'fraud_tag',
    });
  }
  return {
    id: 0,
    order_id: order.id,
    decision: rules_fired.length ? 'needs_review' : 'auto_ok',
    score: Math.min(100, Math.round(ratio * 100) + (customer_fraud ? 45 : 0) + (courier_fraud ? 30 : 0)),
    provider,
    checked_at: Date.now(),
    fraud_tag: customer_fraud ? 'customer' : courier_fraud ? 'courier' : null,
    reviewed_by: null,
    signals: {
      high_discount: ratio >= threshold,
      discount_ratio: ratio.toFixed(4),
      discount_threshold: threshold.toFixed(4),
      customer_fraud,
      courier_fraud,
      decision_log: [],
    },
    rules_fired,
  };
}

function decide(
  check: FraudCheck,
  decision: 'approved' | 'rejected',
  reason: string,
  reviewed_by: number,
): void {
  check.decision = decision;
  check.reviewed_by = reviewed_by;
  check.signals.decision_log.push({ code: 'manual_review', reason, effect: decision, reviewed_by });
}

export function runFraudCheck(company: Store, order: Order, provider: string): FraudCheck {
  const all = company.get(checks);
  const check = { ...examine(company, order, provider), id: company.next('fraudCheck', all.at(-1)?.id) };
  all.push(check);
  return check;
}

/** Automatically checks new orders with a large discount. */
export function checkNewOrder(company: Store, order: Order): void {
  const threshold = Number(company.get(advancedSettings).discount_review_threshold);
  if (order.discount > 0 && order.discount >= subtotal(order) * threshold) {
    runFraudCheck(company, order, 'mock_fraud');
  }
}

/** The latest first. */
export const fraudChecks = (company: Store, test: (check: FraudCheck) => boolean): FraudCheck[] =>
  company.get(checks).filter(test).reverse();

export function decideFraudCheck(
  company: Store,
  user: Member,
  id: number,
  { decision, reason = '' }: { decision: 'approved' | 'rejected'; reason?: string | undefined },
): FraudCheck {
  const check = byId(company.get(checks), id, 'Fraud check');
  if (check.decision !== 'needs_review') {
    throw new Refusal(409, 'This check has been decided already.', 'already_decided');
  }
  const order = company.get(orders).find(check.order_id);
  const to = order && decision === 'rejected' && statusAfterRejection(company, order);
  if (to) {
    checkBooksOpen(order);
    setStatus(company, order, to, { user, via: 'fraud_review', reason: reason || 'Fraud check rejected' });
  }
  decide(check, decision, reason, user.user_id);
  return check;
}

/** An order that has been shipped in the meantime has to come back; a finished one keeps its status. */
function statusAfterRejection(company: Store, { status_code }: Order): string | undefined {
  const goods = stockStageOf(status_code);
  const isOver = statusOf(company, status_code).category.startsWith('terminal') || goods === 'back';
  if (isOver || status_code === 'pending_return') return undefined;
  return goods === 'out' ? 'pending_return' : 'cancelled';
}

export const fraudCheckJson = (check: FraudCheck) => ({ ...check, checked_at: isoTime(check.checked_at) });
