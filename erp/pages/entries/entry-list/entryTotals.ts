import type { EntryRow } from '../../../api/books/entries';
import { fromScaledUnits, toScaledUnits } from '../../../shared/amounts';

/** What came in and what was spent. Moving money between own accounts is neither. */
export function entryTotals(rows: readonly Pick<EntryRow, 'etype' | 'amount'>[]) {
  const sumOf = (wanted: string) =>
    rows.reduce((sum, { etype, amount }) => (etype === wanted ? sum + toScaledUnits(amount) : sum), 0n);
  const [income, expense] = [sumOf('income'), sumOf('expense')];
  return {
    income: fromScaledUnits(income),
    expense: fromScaledUnits(expense),
    net: fromScaledUnits(income - expense),
  };
}
