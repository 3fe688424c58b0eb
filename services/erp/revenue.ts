import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { categoryOfAccount } from './categories';
import { today } from './days';
import { totalsOf } from './documents';
import type { Invoice } from './invoices';
import { post, reverse } from './journal';
import { type Money, spread } from './money';
import { periodsOf } from './periods';

/** Revenue of invoices that are earned month by month. */
export interface ScheduleLine {
  id: number;
  invoice_id: number;
  period_id: number;
  amount: Money;
  status: 'open' | 'posted';
  journal_entry_id: number | null;
}

export const revenueSchedules = table((): ScheduleLine[] => []);

/** Spreads a posted invoice's net amount over the months that its service lasts. */
export function scheduleRevenue(
  books: Store,
  { id, lines, recognition_start, recognition_end }: Invoice,
): void {
  const months = periodsOf(books).filter(
    ({ starts_on, ends_on }) => ends_on >= (recognition_start ?? '') && starts_on <= (recognition_end ?? ''),
  );
  const parts = spread(
    totalsOf(lines).net,
    months.map(() => 1),
  );
  for (const [index, { id: period_id }] of months.entries()) {
    books.get(revenueSchedules).push({
      id: books.next('revenue-line'),
      invoice_id: id,
      period_id,
      amount: parts[index] ?? 0,
      status: 'open',
      journal_entry_id: null,
    });
  }
}

/** Posts what a month has earned. Running it again posts nothing more. */
export function recognizeRevenue(
  books: Store,
  periodId: number,
  by: number | null = null,
  at?: number,
): number {
  const period = periodsOf(books).find(({ id }) => id === periodId);
  const due = books
    .get(revenueSchedules)
    .filter((one) => one.period_id === periodId && one.status === 'open');
  const sales = accountFor(books, 'sales');
  for (const line of due) {
    const entry = post(
      books,
      [
        { account_id: accountFor(books, 'deferred_revenue').id, amount: line.amount },
        {
          account_id: sales.id,
          amount: -line.amount,
          category_id: categoryOfAccount(books, sales)?.id ?? null,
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

/** Takes back what has been earned of an invoice, and forgets the months to come. */
export function dropSchedule(books: Store, invoiceId: number, by: number): void {
  const all = books.get(revenueSchedules);
  for (const line of all.filter(({ invoice_id }) => invoice_id === invoiceId)) {
    if (line.journal_entry_id !== null) reverse(books, line.journal_entry_id, { date: today(), by });
    all.splice(all.indexOf(line), 1);
  }
}
