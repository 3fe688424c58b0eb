import type { CashAdvance, ExpenseReport } from '../../../api/purchases/expenses';

/** The employee's advances that no other report has used. */
export const openAdvances = (
  advances: readonly CashAdvance[],
  { id, party_id }: Pick<ExpenseReport, 'id' | 'party_id'>,
): CashAdvance[] =>
  advances.filter(
    (advance) =>
      advance.status === 'open' &&
      advance.party_id === party_id &&
      (advance.expense_report_id === null || advance.expense_report_id === id),
  );
