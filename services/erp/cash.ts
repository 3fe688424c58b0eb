import type { Day } from '../../common/values/days';
import { isoTime } from '../core/days';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { moneyAccountOf } from './accounts';
import { ownCompanyName } from './companies';
import { balanceOn, journal } from './journal';
import { type Money, moneyText } from './money';

/** Cash counts, and notices to the owners about differences from the books. */

export interface CashCount {
  id: number;
  account_id: number;
  count_date: Day;
  book_amount: Money;
  counted_amount: Money;
  note: string;
}

export interface Notice {
  id: number;
  kind: 'cash_short' | 'cash_over';
  title: string;
  body: string;
  created_at: string;
  read: boolean;
}

export const cashCounts = table((): CashCount[] => []);
/** Notices for all companies of a tenant, newest first. */
export const notices = table((): Notice[] => []);

export function noticeOf(tenant: Store, id: number): Notice {
  const notice = tenant.get(notices).find((one) => one.id === id);
  if (!notice) throw notFound('Notification');
  return notice;
}

interface NewCount {
  account_id: number;
  counted_amount: Money;
  count_date: Day;
  note?: string;
  at?: number;
}

export function countCash(books: Store, { account_id, counted_amount, count_date, note = '', at }: NewCount) {
  const account = moneyAccountOf(books, account_id);
  const book_amount = balanceOn(books.get(journal).ofAccount(account.id), count_date);
  const count = { id: books.next('cash-count'), account_id, count_date, book_amount, counted_amount, note };
  books.get(cashCounts).push(count);
  const difference = counted_amount - book_amount;
  if (difference === 0) return { count, difference, alert: null };
  const short = difference < 0;
  const tenant = books.platform ?? books;
  const alert: Notice = {
    id: tenant.next('notice'),
    kind: short ? 'cash_short' : 'cash_over',
    title: `${account.name}: ${moneyText(Math.abs(difference)).slice(0, -2)} BDT ${short ? 'missing' : 'too much'}`,
    // Names the company, because the notice is shown in all companies of the tenant.
    body: `${ownCompanyName(books)}: counted ${moneyText(counted_amount).slice(0, -2)} on ${count_date}, the books say ${moneyText(book_amount).slice(0, -2)}.`,
    created_at: isoTime(at ?? Date.now()),
    read: false,
  };
  tenant.get(notices).unshift(alert);
  return { count, difference, alert };
}
