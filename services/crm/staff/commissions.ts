import { type Store, sampleTable, table } from '../../core/store';
import { byId } from '../byId';
import { keptQty } from '../figures/figures';
import { historyOf } from '../orders/changes';
import { isUpsell, type Line, type Order, orders } from '../orders/orders';
import { SOLD_STATUSES } from '../orders/statuses';

/** Commissions of staff for extra sales, derived from the orders and the rates. */

export const CONVERSION_TYPES = ['incomplete_conversion', 'upsell', 'tellysales'] as const;
export type CommissionKind = 'cross_sell' | (typeof CONVERSION_TYPES)[number];
export type CommissionStatus = 'provisional' | 'approved' | 'paid' | 'adjusted_for_return';

interface Rate {
  id: number;
  kind: CommissionKind;
  product_id: number;
  /** Null applies to all staff without a rate of their own. */
  employee_user_id: number | null;
  /** Either this or `amount` is set. */
  pct: number | null;
  amount: number | null;
  /** Times at which it was switched on, off, on and so on. Commissions earned before stay. */
  switched: number[];
}

const isActiveAt = ({ switched }: Rate, time: number) =>
  switched.filter((one) => one <= time).length % 2 === 1;
export const isActive = (rate: Rate) => isActiveAt(rate, Date.now());

export interface Commission {
  /** Unique within its kind. */
  id: number;
  kind: CommissionKind;
  order: Order;
  /** The order line that the commission is for. */
  line: Line;
  employee: number;
  rate: Rate;
  gross: number;
  /** Deducted for returned items. */
  deduction: number;
  status: CommissionStatus;
}

const SAMPLE_RATES: Omit<Rate, 'id' | 'switched'>[] = [
  { kind: 'cross_sell', product_id: 1, employee_user_id: null, pct: null, amount: 15 },
  { kind: 'cross_sell', product_id: 1, employee_user_id: 3, pct: null, amount: 20 },
  { kind: 'cross_sell', product_id: 2, employee_user_id: null, pct: 2.5, amount: null },
  { kind: 'cross_sell', product_id: 3, employee_user_id: null, pct: 3, amount: null },
  { kind: 'incomplete_conversion', product_id: 1, employee_user_id: null, pct: null, amount: 12 },
  { kind: 'incomplete_conversion', product_id: 2, employee_user_id: null, pct: null, amount: 10 },
  { kind: 'upsell', product_id: 1, employee_user_id: null, pct: null, amount: 18 },
  { kind: 'tellysales', product_id: 1, employee_user_id: null, pct: null, amount: 25 },
];

export const commissionRates = sampleTable((): Rate[] =>
  SAMPLE_RATES.map((rate, index) => ({ ...rate, id: index + 1, switched: index === 3 ? [] : [0] })),
);

interface Decision {
  status: CommissionStatus;
  at: number;
  /** User who made the decision. */
  by: number;
  /** The commission at that time, with the amount that was approved or paid. */
  about: Commission;
}

/** Decisions of managers, by kind and id, oldest first. Without one, the commission is settled automatically. */
const decisions = table(() => new Map<string, Decision[]>());
export const allDecisions = (company: Store) => [...company.get(decisions).values()].flat();
export const decisionsOn = (company: Store, { kind, id }: Pick<Commission, 'kind' | 'id'>) =>
  company.get(decisions).get(`${kind}:${id}`) ?? [];

const STATUSES_WITHOUT_COMMISSION = new Set(['cancelled', 'incomplete']);
/** Time after delivery until a commission is paid automatically. */
export const PAYOUT_DELAY_MS = 30 * 86_400_000;

/** The arrival of the last parcel that was shipped. Later returns don't change it. */
export function deliveredAt(order: Order): number | undefined {
  const history = historyOf(order);
  const sent = history.findLastIndex(({ to_code }) => to_code === 'shipped');
  return history.slice(sent + 1).find(({ to_code }) => SOLD_STATUSES.has(to_code))?.occurred_at;
}

function statusOf(decided: Decision | undefined, order: Order, line: Line): CommissionStatus {
  // A full return overrides earlier decisions.
  if (keptQty(order, line) === 0) {
    return decided && netAmountOf(decided.about) === 0 ? decided.status : 'adjusted_for_return';
  }
  if (decided) return decided.status;
  const delivered = SOLD_STATUSES.has(order.status_code) && deliveredAt(order);
  if (!delivered) return 'provisional';
  return Date.now() - delivered > PAYOUT_DELAY_MS ? 'paid' : 'approved';
}

const earningQty = (kind: CommissionKind, { cross_sell_qty, qty }: Line) =>
  kind === 'cross_sell' ? cross_sell_qty : qty;

/** Deduction from a commission for the items returned so far. */
export function deductionOf({ kind, order, line, gross }: Omit<Commission, 'deduction' | 'status'>): number {
  const qty = earningQty(kind, line);
  return (gross * Math.max(0, qty - keptQty(order, line))) / qty;
}

/** The user who earns the commission: who added the item, took the lead's order, or approved an incomplete one. */
function sellerOf(
  kind: CommissionKind,
  { approved_by, assigned_user, created_by }: Order,
  { added_by }: Line,
): number | null {
  if (kind === 'cross_sell') return added_by;
  if (kind === 'incomplete_conversion') return approved_by ?? assigned_user ?? created_by;
  return created_by ?? approved_by ?? assigned_user;
}

function commissionFor(company: Store, kind: CommissionKind, id: number, order: Order, line: Line) {
  const employee = sellerOf(kind, order, line);
  const decided = decisionsOn(company, { kind, id });
  // Approved commissions keep the rate from the time of approval.
  const approved = decided.find(({ status }) => status === 'approved')?.at;
  const time = approved ?? deliveredAt(order) ?? Date.now();
  const rates = company
    .get(commissionRates)
    .filter((rate) => rate.kind === kind && rate.product_id === line.product_id && isActiveAt(rate, time));
  const rate =
    rates.find(({ employee_user_id }) => employee_user_id === employee) ??
    rates.find(({ employee_user_id }) => employee_user_id === null);
  if (employee === null || !rate) return null;
  const gross = earningQty(kind, line) * (rate.amount ?? (line.unit_price * (rate.pct ?? 0)) / 100);
  const status = statusOf(decided.at(-1), order, line);
  const sold = { id, kind, order, line, employee, rate, gross };
  return { ...sold, deduction: deductionOf(sold), status } satisfies Commission;
}

/** Lines that staff added to the customer's order. */
export const crossSellLines = ({ items }: Order) => items.filter(({ cross_sell_qty }) => cross_sell_qty > 0);

export const crossSellCommission = (company: Store, order: Order, line: Line): Commission | null =>
  STATUSES_WITHOUT_COMMISSION.has(order.status_code)
    ? null
    : commissionFor(company, 'cross_sell', line.id, order, line);

const kindOfConversion = (order: Order): CommissionKind | null => {
  if (isUpsell(order)) return 'upsell';
  if (order.source === 'TELLYSALES') return 'tellysales';
  return order.began_incomplete ? 'incomplete_conversion' : null;
};

function conversionCommission(company: Store, order: Order): Commission | null {
  const kind = kindOfConversion(order);
  const line = order.items[0];
  if (!kind || !line || order.workflow_code !== 'approved') return null;
  return commissionFor(company, kind, order.id, order, line);
}

/** The latest first. */
export function allCommissions(company: Store): Commission[] {
  return company
    .get(orders)
    .all.filter(({ recycled }) => !recycled)
    .flatMap((order) => [
      conversionCommission(company, order),
      ...crossSellLines(order).map((line) => crossSellCommission(company, order, line)),
    ])
    .filter((one) => one !== null)
    .reverse();
}

export const netAmountOf = ({ gross, deduction }: Commission) => gross - deduction;

const NEXT: Partial<Record<CommissionStatus, CommissionStatus>> = {
  provisional: 'approved',
  approved: 'paid',
};

/** Only allows the next step: approved, then paid. Returned conversions can be approved again. */
export function decide(company: Store, about: Commission, status: CommissionStatus, by: number): boolean {
  const isReturned = about.kind !== 'cross_sell' && about.status === 'adjusted_for_return';
  if ((isReturned ? 'approved' : NEXT[about.status]) !== status) return false;
  const taken = [...decisionsOn(company, about), { status, at: Date.now(), by, about }];
  company.get(decisions).set(`${about.kind}:${about.id}`, taken);
  return true;
}

export const commissionRate = (company: Store, id: number) => byId(company.get(commissionRates), id, 'Rate');
