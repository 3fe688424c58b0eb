import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import type { Day } from './days';
import { post, requireMoney } from './journal';
import { type Money, sum } from './money';

/** What employees spent for the company, and the money that they were given for it beforehand. */
export interface ExpenseReport {
  id: number;
  doc_no: string | null;
  party_id: number;
  report_date: Day;
  status: 'draft' | 'pending_approval' | 'approved' | 'posted' | 'void';
  memo: string | null;
  /** The bill by which a posted report is paid. */
  vendor_bill_id: number | null;
  lines: {
    id: number;
    line_no: number;
    expense_date: Day;
    merchant: string | null;
    description: string | null;
    category_code: string;
    amount: Money;
  }[];
}

export interface CashAdvance {
  id: number;
  party_id: number;
  issue_date: Day;
  amount: Money;
  status: 'open' | 'applied' | 'void';
  expense_report_id: number | null;
  journal_entry_id: number;
}

export const expenseReports = table((): ExpenseReport[] => []);
export const cashAdvances = table((): CashAdvance[] => []);

export const grossOf = ({ lines }: ExpenseReport): Money => sum(lines.map(({ amount }) => amount));

export const advancedFor = (books: Store, { id }: ExpenseReport): Money =>
  sum(
    books
      .get(cashAdvances)
      .filter(({ expense_report_id, status }) => expense_report_id === id && status === 'applied')
      .map(({ amount }) => amount),
  );

export function issueAdvance(
  books: Store,
  { party_id, issue_date, amount }: Pick<CashAdvance, 'party_id' | 'issue_date' | 'amount'>,
  moneyAccount: number,
  { memo = '', by = null, at }: { memo?: string; by?: number | null; at?: number } = {},
): CashAdvance {
  requireMoney(books, moneyAccount, amount);
  const id = books.next('cash-advance');
  const entry = post(
    books,
    [
      { account_id: accountFor(books, 'advances').id, amount, party_id },
      { account_id: moneyAccount, amount: -amount },
    ],
    { type: 'cash_advance', id, date: issue_date, memo: memo || `Cash advance #${id}`, by, at },
  );
  const advance: CashAdvance = {
    id,
    party_id,
    issue_date,
    amount,
    status: 'open',
    expense_report_id: null,
    journal_entry_id: entry.id,
  };
  books.get(cashAdvances).push(advance);
  return advance;
}
