import { today } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { totalsOf } from './documents';
import type { Invoice } from './invoices';
import { post, reverse } from './journal';
import { type Money, splitEquallyInPaisa } from './money';
import { isClosed, type Period, periodsOf } from './periods';
import { badFields } from './refusals';

/** One month of an invoice whose revenue is recognized over time. */
export interface ScheduleLine {
  id: number;
  invoice_id: number;
  period_id: number;
  amount: Money;
  status: 'open' | 'posted';
  journal_entry_id: number | null;
}

export const revenueSchedules = table((): ScheduleLine[] => []);

/** Periods in which an invoice's revenue is recognized. All have to exist, or the others would get too much. */
export function recognitionPeriods(
  books: Store,
  { recognition_start: start, recognition_end: end }: Pick<Invoice, 'recognition_start' | 'recognition_end'>,
): Period[] {
  if (!start || !end) throw badFields({ recognition_start: 'Tell from when until when it is earned.' });
  const months = periodsOf(books).filter(({ starts_on, ends_on }) => ends_on >= start && starts_on <= end);
  if (months.some(({ starts_on }) => starts_on <= start) && months.some(({ ends_on }) => ends_on >= end)) {
    return months;
  }
  throw badFields({ recognition_end: `The fiscal years of ${start} to ${end} have to be added first.` });
}

/** Splits a posted invoice's net amount over its recognition periods. */
export function scheduleRevenue(books: Store, invoice: Invoice): void {
  const months = recognitionPeriods(books, invoice);
  const parts = splitEquallyInPaisa(totalsOf(invoice.lines).net, months.length);
  for (const [index, { id: period_id }] of months.entries()) {
    books.get(revenueSchedules).push({
      id: books.next('revenue-line'),
      invoice_id: invoice.id,
      period_id,
      amount: parts[index] ?? 0,
      status: 'open',
      journal_entry_id: null,
    });
  }
}

/** Posts the revenue of a month, including what is left from months that were already closed. Idempotent. */
export function recognizeRevenue(
  books: Store,
  periodId: number,
  by: number | null = null,
  at?: number,
): number {
  const months = periodsOf(books);
  const period = months.find(({ id }) => id === periodId);
  const missed = months.filter((one) => isClosed(one) && period && one.ends_on < period.starts_on);
  const earned = new Set([periodId, ...missed.map(({ id }) => id)]);
  const due = books
    .get(revenueSchedules)
    .filter(({ period_id, status }) => earned.has(period_id) && status === 'open');
  const sales = accountFor(books, 'sales');
  for (const line of due) {
    const entry = post(
      books,
      [
        { account_id: accountFor(books, 'deferred_revenue').id, amount: line.amount },
        {
          account_id: sales.id,
          amount: -line.amount,
        },
      ],
      {
        type: 'revenue',
        id: line.invoice_id,
        date: period?.ends_on ?? '',
        memo: `Revenue of invoice #${line.invoice_id}`,
        by,
        at,
      },
    );
    Object.assign(line, { status: 'posted', journal_entry_id: entry.id });
  }
  return due.length;
}

/** Reverses the recognized revenue of an invoice, and deletes its schedule. */
export function cancelRevenueSchedule(books: Store, invoiceId: number, by: number): void {
  const all = books.get(revenueSchedules);
  for (const line of all.filter(({ invoice_id }) => invoice_id === invoiceId)) {
    if (line.journal_entry_id !== null) reverse(books, line.journal_entry_id, { date: today(), by });
    all.splice(all.indexOf(line), 1);
  }
}
