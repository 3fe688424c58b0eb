import { dayOf } from '../../../common/values/days';
import { isoTime, minutesAgo } from '../../core/days';
import { groupBy } from '../../core/groupBy';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, sampleTable, table } from '../../core/store';
import { decimalText, roundToPaisa } from '../amounts';
import type { Order } from '../orders/orders';
import {
  allCommissions,
  allDecisions,
  decisionsOn,
  deductionOf,
  deliveredAt,
  netAmountOf,
  PAYOUT_DELAY_MS,
} from './commissions';
import { colleague } from './staff';
import { payroll } from './staffRecords';

/** Wallets of staff: commissions and salaries, adjustments by managers, and withdrawals. */

interface Adjustment {
  id: number;
  user_id: number;
  type: 'credit' | 'debit';
  amount: number;
  reason: string;
  created_at: string;
}

type WithdrawalStatus = 'pending' | 'approved' | 'paid' | 'rejected' | 'cancelled';

interface Withdrawal {
  id: number;
  user_id: number;
  amount: number;
  method: string | null;
  note: string;
  status: WithdrawalStatus;
  created_at: string;
  closed_at: string | null;
}

const DAY = 24 * 60;

export const adjustments = sampleTable((): Adjustment[] => [
  sampleAdjustment(1, 1, 'credit', 5000, 'Eid bonus', 40 * DAY),
  sampleAdjustment(2, 3, 'credit', 1500, 'Eid bonus', 40 * DAY),
  sampleAdjustment(3, 3, 'debit', 300, 'Broken headset', 12 * DAY),
]);

function sampleAdjustment(
  id: number,
  user_id: number,
  type: Adjustment['type'],
  amount: number,
  reason: string,
  minutes: number,
): Adjustment {
  return { id, user_id, type, amount, reason, created_at: minutesAgo(minutes) };
}

export const withdrawals = sampleTable((): Withdrawal[] => [
  sampleWithdrawal(1, 1, 2000, 'bKash', 'paid', 30 * DAY),
  sampleWithdrawal(2, 3, 800, 'bKash', 'paid', 25 * DAY),
  sampleWithdrawal(3, 3, 500, 'Cash', 'rejected', 9 * DAY),
  sampleWithdrawal(4, 3, 700, 'Nagad', 'pending', 5 * 60),
  sampleWithdrawal(5, 11, 600, 'bKash', 'approved', DAY),
]);

function sampleWithdrawal(
  id: number,
  user_id: number,
  amount: number,
  method: string,
  status: WithdrawalStatus,
  minutes: number,
): Withdrawal {
  const closed = status === 'pending' || status === 'approved' ? null : minutesAgo(minutes - 8 * 60);
  return {
    id,
    user_id,
    amount,
    method,
    note: '',
    status,
    created_at: minutesAgo(minutes),
    closed_at: closed,
  };
}

export const walletSettings = table(() => ({ min_withdraw_amount: 500, withdrawals_enabled: true }));

interface Transaction {
  amount: number;
  reason: string;
  created_at: string;
  /** Set for withdrawals and their refunds. Everything else counts as earned, or deducted from it. */
  isDrawn?: boolean;
}

const earning = (amount: number, reason: string, at: number): Transaction => ({
  amount,
  reason,
  created_at: isoTime(at),
});

/** Reverses the commission for items that were returned since. */
const reversalFor = (order: Order, amount: number): Transaction[] =>
  amount > 0 ? [earning(-amount, 'commission_reversal', order.status_updated_at)] : [];

/** Commissions that a manager marked as paid, one transaction each. */
const paidByHand = (company: Store, userId: number): Transaction[] =>
  allDecisions(company)
    .filter(({ status, about }) => status === 'paid' && about.employee === userId && netAmountOf(about) > 0)
    .flatMap(({ at, about }) => [
      earning(netAmountOf(about), 'commission_paid', at),
      ...reversalFor(about.order, deductionOf(about) - about.deduction),
    ]);

/** Commissions that are paid automatically some weeks after delivery, combined per day. */
function automaticPayouts(company: Store, userId: number): Transaction[] {
  const due = allCommissions(company).flatMap((one) => {
    const delivered = one.employee === userId && deliveredAt(one.order);
    const isDecided = decisionsOn(company, one).some(({ about }) => netAmountOf(about) > 0);
    if (!delivered || isDecided) return [];
    const at = delivered + PAYOUT_DELAY_MS;
    const { order, gross } = one;
    const amount = order.status_updated_at <= at ? netAmountOf(one) : gross;
    return at < Date.now() && amount > 0 ? [{ order, at, amount, back: amount - netAmountOf(one) }] : [];
  });
  return [
    ...[...groupBy(due, ({ at }) => dayOf(at))].map(([, list]) =>
      earning(
        list.reduce((sum, { amount }) => sum + amount, 0),
        'commission_paid',
        Math.max(...list.map(({ at }) => at)),
      ),
    ),
    ...due.flatMap(({ order, back }) => reversalFor(order, back)),
  ];
}

const salariesOf = (company: Store, userId: number): Transaction[] =>
  company
    .get(payroll)
    .flatMap(({ user_id, amount, period, paid_at }) =>
      user_id === userId && paid_at ? [{ amount, reason: `Salary ${period}`, created_at: paid_at }] : [],
    );

/** A withdrawal request reserves the amount at once, and a rejected one refunds it. */
function holdsOf(company: Store, userId: number): Transaction[] {
  return company
    .get(withdrawals)
    .filter(({ user_id }) => user_id === userId)
    .flatMap(({ amount, status, created_at, closed_at }) => {
      const held = { amount: -amount, reason: 'withdrawal_hold', created_at, isDrawn: true };
      const returned = status === 'rejected' || status === 'cancelled';
      return returned && closed_at
        ? [held, { ...held, amount, reason: `withdrawal_${status}`, created_at: closed_at }]
        : [held];
    });
}

/** Oldest first, each with the balance after it. */
export function transactionsOf(company: Store, userId: number) {
  const adjustedBy = company
    .get(adjustments)
    .filter(({ user_id }) => user_id === userId)
    .map(({ type, amount, reason, created_at }) => ({
      amount: type === 'credit' ? amount : -amount,
      reason,
      created_at,
    }));
  const all: Transaction[] = [
    ...paidByHand(company, userId),
    ...automaticPayouts(company, userId),
    ...salariesOf(company, userId),
    ...adjustedBy,
    ...holdsOf(company, userId),
  ];
  let balance = 0;
  return all
    .sort((one, other) => one.created_at.localeCompare(other.created_at))
    .map((transaction, index) => {
      const amount = roundToPaisa(transaction.amount);
      balance = roundToPaisa(balance + amount);
      return { ...transaction, id: index + 1, amount, balance };
    });
}

/** The balance is `earned` less `drawn`. */
export function totalsOf(company: Store, userId: number) {
  const all = transactionsOf(company, userId);
  const sum = (isDrawn: boolean) =>
    all.reduce((total, one) => total + (Boolean(one.isDrawn) === isDrawn ? one.amount : 0), 0);
  return { balance: all.at(-1)?.balance ?? 0, earned: sum(false), drawn: -sum(true) };
}

export const balanceOf = (company: Store, userId: number) => totalsOf(company, userId).balance;

export const openWithdrawal = (company: Store, userId: number) =>
  company
    .get(withdrawals)
    .find(({ user_id, status }) => user_id === userId && (status === 'pending' || status === 'approved'));

export function requestWithdrawal(
  company: Store,
  userId: number,
  { amount, method, note }: { amount: number; method: string | null; note: string },
): Withdrawal {
  const { min_withdraw_amount, withdrawals_enabled } = company.get(walletSettings);
  if (!withdrawals_enabled) throw new Refusal(403, 'Withdrawals are switched off.', 'withdrawals_disabled');
  if (openWithdrawal(company, userId)) {
    throw new Refusal(409, 'Another request is still open.', 'withdrawal_open');
  }
  if (amount < min_withdraw_amount) {
    throw new Refusal(400, `At least ${decimalText(min_withdraw_amount)} can be drawn.`, 'below_minimum');
  }
  if (amount > balanceOf(company, userId)) {
    throw new Refusal(409, 'The wallet does not hold so much.', 'insufficient_balance');
  }
  const request: Withdrawal = {
    id: company.next('withdrawal', company.get(withdrawals).at(-1)?.id),
    user_id: userId,
    amount,
    method,
    note,
    status: 'pending',
    created_at: minutesAgo(0),
    closed_at: null,
  };
  company.get(withdrawals).push(request);
  return request;
}

const PREVIOUS_STATUSES: Partial<Record<WithdrawalStatus, WithdrawalStatus[]>> = {
  approved: ['pending'],
  paid: ['approved'],
  rejected: ['pending', 'approved'],
  cancelled: ['pending'],
};

export function closeWithdrawal(
  company: Store,
  id: number,
  to: WithdrawalStatus,
  userId?: number,
): Withdrawal {
  const request = company
    .get(withdrawals)
    .find((one) => one.id === id && (userId === undefined || one.user_id === userId));
  if (!request) throw notFound('Withdrawal');
  if (!PREVIOUS_STATUSES[to]?.includes(request.status)) {
    throw new Refusal(409, `A request cannot go from ${request.status} to ${to}.`, 'invalid_status');
  }
  return Object.assign(request, { status: to, closed_at: to === 'approved' ? null : minutesAgo(0) });
}

export const withdrawalJson = (company: Store, { closed_at: _, ...request }: Withdrawal) => ({
  ...request,
  amount: decimalText(request.amount),
  user_name: colleague(company, request.user_id)?.full_name ?? '',
});
