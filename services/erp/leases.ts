import { addMonths, type Day, monthEnd } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { laterDay, type Posting, post, requireMoney, requirePostable } from './journal';
import { type Money, sum } from './money';

/** A long-term lease. The right of use is an asset, the future payments are a liability. */
export interface Lease {
  id: number;
  name: string;
  monthly_payment: Money;
  term_months: number;
  /** A fraction, 0.12 is 12 % a year. */
  annual_discount_rate: string;
  start_on: Day;
  end_on: Day | null;
  note: string;
  status: 'draft' | 'active' | 'terminated';
  schedule: LeaseLine[];
}

interface LeaseLine {
  id: number;
  seq: number;
  payment: Money;
  interest: Money;
  principal: Money;
  liability_end: Money;
  rou_amort: Money;
  status: 'open' | 'posted';
}

export const leases = table((): Lease[] => []);

type NewLease = Omit<Lease, 'id' | 'status' | 'schedule'>;

export function addLease(books: Store, fields: NewLease): Lease {
  const id = (books.platform ?? books).next('lease');
  const lease: Lease = { id, status: 'draft', ...fields, schedule: scheduleOf(books, fields) };
  books.get(leases).push(lease);
  return lease;
}

/** Payment schedule, with the present value of the payments as the initial liability. */
function scheduleOf(
  books: Store,
  { monthly_payment, term_months, annual_discount_rate }: NewLease,
): LeaseLine[] {
  const rate = Number(annual_discount_rate) / 12;
  const worth = rate === 0 ? term_months : (1 - (1 + rate) ** -term_months) / rate;
  const cost = Math.round(monthly_payment * worth);
  let liability = cost;
  return Array.from({ length: term_months }, (_, index) => {
    const last = index === term_months - 1;
    const interest = last ? monthly_payment - liability : Math.round(liability * rate);
    const principal = monthly_payment - interest;
    liability -= principal;
    const amortizedAfter = (months: number) => Math.round((cost * months) / term_months);
    return {
      id: books.next('lease-line'),
      seq: index + 1,
      payment: monthly_payment,
      interest,
      principal,
      liability_end: liability,
      rou_amort: amortizedAfter(index + 1) - amortizedAfter(index),
      status: 'open',
    };
  });
}

export const costOfLease = ({ schedule }: Lease): Money => sum(schedule.map(({ principal }) => principal));
const postedLines = ({ schedule }: Lease) => schedule.filter(({ status }) => status === 'posted');
/** Terminating a lease writes off the rest of its value. */
export const amortizedAmount = (lease: Lease): Money =>
  lease.status === 'terminated'
    ? costOfLease(lease)
    : sum(postedLines(lease).map(({ rou_amort }) => rou_amort));
export const owedOnLease = (lease: Lease): Money =>
  lease.status === 'active'
    ? costOfLease(lease) - sum(postedLines(lease).map(({ principal }) => principal))
    : 0;

export function commenceLease(books: Store, lease: Lease, by: number | null = null, at?: number): void {
  const amount = costOfLease(lease);
  post(
    books,
    [
      { account_id: accountFor(books, 'lease_assets').id, amount },
      { account_id: accountFor(books, 'lease_liability').id, amount: -amount },
    ],
    { type: 'lease', id: lease.id, date: lease.start_on, memo: lease.name, by, at },
  );
  lease.status = 'active';
}

/** Posts payments and amortization of the months that have ended by a day: for all given leases, or for none. */
export function amortizeLeases(
  books: Store,
  activeLeases: readonly Lease[],
  day: Day,
  moneyAccount: number,
  by: number | null = null,
  at?: number,
): number {
  const due = activeLeases.flatMap((lease) =>
    lease.schedule
      .filter(({ status }) => status === 'open')
      .map((line) => ({ lease, line, date: monthEnd(addMonths(lease.start_on, line.seq - 1)) }))
      .filter(({ date }) => date <= day)
      .map((one) => ({ ...one, sides: sidesOf(books, one.line, moneyAccount) })),
  );
  if (due.length === 0) return 0;
  requireMoney(books, moneyAccount, sum(due.map(({ line }) => line.payment)));
  for (const { sides, date } of due) requirePostable(books, sides, date);
  for (const { lease, line, date, sides } of due) {
    const memo = `${lease.name}, payment ${line.seq}`;
    post(books, sides, { type: 'lease', id: lease.id, date, memo, by, at });
    line.status = 'posted';
  }
  return due.length;
}

function sidesOf(books: Store, line: LeaseLine, moneyAccount: number): Posting[] {
  return [
    { account_id: accountFor(books, 'lease_liability').id, amount: line.principal },
    { account_id: accountFor(books, 'interest_expense').id, amount: line.interest },
    { account_id: moneyAccount, amount: -line.payment },
    { account_id: accountFor(books, 'depreciation').id, amount: line.rou_amort },
    { account_id: accountFor(books, 'lease_assets').id, amount: -line.rou_amort },
  ].filter(({ amount }) => amount !== 0);
}

/**
 * Terminates a lease early, and removes the remaining liability and asset from the books. A lease that hasn't started
 * yet is removed on its first day.
 */
export function terminateLease(books: Store, lease: Lease, day: Day, by: number): void {
  const date = laterDay(day, lease.start_on);
  const [owed, worth] = [owedOnLease(lease), costOfLease(lease) - amortizedAmount(lease)];
  const result = accountFor(books, 'disposal');
  const sides = [
    { account_id: accountFor(books, 'lease_liability').id, amount: owed },
    { account_id: accountFor(books, 'lease_assets').id, amount: -worth },
    {
      account_id: result.id,
      amount: worth - owed,
    },
  ].filter(({ amount }) => amount !== 0);
  if (sides.length > 0)
    post(books, sides, { type: 'lease', id: lease.id, date, memo: `End of ${lease.name}`, by });
  lease.status = 'terminated';
}
