import type { EntryRow } from '../../../api/books/entries';
import { fromScaledUnits, toScaledUnits } from '../../../shared/amounts';

/** Total income and expenses. Transfers between own accounts are neither. */
export function entryTotals(rows: readonly Pick<EntryRow, 'etype' | 'amount'>[]) {
  const sumOf = (type: string) =>
    rows.reduce((sum, { etype, amount }) => (etype === type ? sum + toScaledUnits(amount) : sum), 0n);
  const [income, expense] = [sumOf('income'), sumOf('expense')];
  return {
    income: fromScaledUnits(income),
    expense: fromScaledUnits(expense),
    net: fromScaledUnits(income - expense),
  };
}
