import { type Store, table } from '../core/store';
import { categories, categoryByText, preferredName } from './categories';
import { within } from './days';
import { totalsOf } from './documents';
import { type Money, moneyText, share, sum } from './money';
import { periodOf } from './periods';
import { purchaseOrders } from './purchaseOrders';
import { results } from './reports';

/** How much a category may cost in a month. */
export interface BudgetLine {
  id: number;
  period_id: number;
  category_id: number;
  amount: Money;
}

export const budgetLines = table((): BudgetLine[] => []);

export const budgetRecord = (books: Store, { amount, ...line }: BudgetLine) => {
  const category = books.get(categories).get(line.category_id);
  return {
    ...line,
    category_name: category ? preferredName(category) : '',
    amount: moneyText(amount),
    active: true,
  };
};

/** Budget, what is spent of it, and what has been ordered besides. */
export function budgetVsActual(books: Store, periodId: number) {
  const { starts_on, ends_on } = periodOf(books, periodId);
  const spent = results(books, { date_from: starts_on, date_to: ends_on });
  const ordered = books
    .get(purchaseOrders)
    .filter(({ status, po_date }) => status === 'confirmed' && within(po_date, starts_on, ends_on));
  return books
    .get(budgetLines)
    .filter(({ period_id }) => period_id === periodId)
    .map((line) => {
      const { id: budget_line_id, category_id, amount } = line;
      const actual = spent.find((row) => row.category_id === category_id)?.amount ?? 0;
      const committed = sum(
        ordered
          .filter((order) => categoryByText(books, order.expense_category_code ?? '')?.id === category_id)
          .map(({ lines }) => totalsOf(lines).gross),
      );
      const available = amount - actual - committed;
      return {
        budget_line_id,
        category_id,
        category_name: budgetRecord(books, line).category_name,
        kind: 'expense',
        budgeted: moneyText(amount),
        actual: moneyText(actual),
        committed: moneyText(committed),
        available: moneyText(available),
        over_budget: available < 0,
      };
    });
}

/** A little more than the month before took. */
export function planMonth(
  books: Store,
  periodId: number,
  from: { starts_on: string; ends_on: string },
): void {
  for (const { category_id, kind, amount } of results(books, {
    date_from: from.starts_on,
    date_to: from.ends_on,
  })) {
    if (kind !== 'expense' || category_id === null) continue;
    const rounded = Math.ceil(share(amount, 105, 100) / 10_000_000) * 10_000_000;
    books
      .get(budgetLines)
      .push({ id: books.next('budget-line'), period_id: periodId, category_id, amount: rounded });
  }
}
