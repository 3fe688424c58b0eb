import { type Day, today } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { addBill, billOf, categoryOfBill, postBill } from './bills';
import { journalEntryOf, post, requireMoney, reverse } from './journal';
import { type Money, moneyText, roundToPaisa, sum } from './money';
import { partyOf } from './parties';
import { voidBill } from './payments';
import { requireOpenDay } from './periods';
import { badFields } from './refusals';

/** Expenses that an employee paid for the company. May be covered by cash advances. */
export interface ExpenseReport {
  id: number;
  doc_no: string | null;
  party_id: number;
  report_date: Day;
  status: 'draft' | 'pending_approval' | 'approved' | 'posted' | 'void';
  memo: string | null;
  /** The user who submitted the report. Someone else has to approve it. */
  submitted_by?: number;
  /** Vendor bill that pays the employee, once the report is posted. */
  vendor_bill_id: number | null;
  /** Journal entry for the part that was covered by advances. */
  advance_entry_id?: number | null;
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

const appliedAdvances = (books: Store, { id }: ExpenseReport): CashAdvance[] =>
  books
    .get(cashAdvances)
    .filter(({ expense_report_id, status }) => expense_report_id === id && status === 'applied');

/** Amount covered by advances, at most the total of the report. */
export const coveredByAdvances = (books: Store, report: ExpenseReport): Money =>
  Math.min(grossOf(report), sum(appliedAdvances(books, report).map(({ amount }) => amount)));

/** Turns the unused part of the applied advances into an open advance. */
function releaseUnusedAdvances(books: Store, report: ExpenseReport): void {
  let needed = grossOf(report);
  for (const advance of appliedAdvances(books, report)) {
    const used = Math.min(needed, advance.amount);
    const rest = advance.amount - used;
    needed -= used;
    if (used === 0) Object.assign(advance, { status: 'open', expense_report_id: null });
    else if (rest > 0) {
      advance.amount = used;
      const id = books.next('cash-advance');
      books.get(cashAdvances).push({ ...advance, id, amount: rest, status: 'open', expense_report_id: null });
    }
  }
}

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

/** The employee returns an advance: the whole of it, or what a report has left. */
export function voidAdvance(books: Store, advance: CashAdvance, by: number): void {
  const { id, amount, party_id, status, journal_entry_id } = advance;
  if (status !== 'open') throw new Refusal(409, 'Only an open advance can be voided.');
  const issuedLines = journalEntryOf(books, journal_entry_id).lines;
  if (issuedLines.some((line) => line.amount === amount))
    reverse(books, journal_entry_id, { date: today(), by });
  else {
    const refund = issuedLines.map(({ account_id, amount: sign }) => ({
      account_id,
      amount: -Math.sign(sign) * amount,
      party_id: sign > 0 ? party_id : null,
    }));
    post(books, refund, { type: 'cash_advance', id, date: today(), memo: `Rest of cash advance #${id}`, by });
  }
  advance.status = 'void';
}

export function reportOf(books: Store, id: number): ExpenseReport {
  const report = books.get(expenseReports).find((one) => one.id === id);
  if (!report) throw notFound('Expense report');
  return report;
}

type NewLine = Omit<ExpenseReport['lines'][number], 'id' | 'line_no'>;

export function addReport(
  books: Store,
  issuedLines: Pick<ExpenseReport, 'party_id' | 'report_date' | 'memo'>,
): ExpenseReport {
  if (!partyOf(books, issuedLines.party_id).roles.includes('employee')) {
    throw badFields({ party_id: 'Choose an employee.' });
  }
  const id = books.next('expense-report');
  const report: ExpenseReport = {
    id,
    doc_no: `EXP-${String(id).padStart(4, '0')}`,
    status: 'draft',
    vendor_bill_id: null,
    lines: [],
    ...issuedLines,
  };
  books.get(expenseReports).push(report);
  return report;
}

export function addExpense(books: Store, report: ExpenseReport, line: NewLine) {
  if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be changed.');
  const amount = roundToPaisa(line.amount);
  const added = { id: books.next('expense-line'), line_no: report.lines.length + 1, ...line, amount };
  report.lines.push(added);
  return added;
}

/** Receipts that may be duplicates of earlier ones. */
export const duplicateReceipts = (books: Store, lines: readonly ExpenseReport['lines'][number][]) =>
  lines.flatMap((line) =>
    books.get(expenseReports).flatMap((report) =>
      report.status === 'void'
        ? []
        : report.lines
            .filter(
              ({ id, amount, expense_date, merchant }) =>
                id !== line.id &&
                amount === line.amount &&
                expense_date === line.expense_date &&
                merchant === line.merchant,
            )
            .map(({ id, merchant, amount, expense_date }) => ({
              report_id: report.id,
              line_id: id,
              merchant,
              amount: moneyText(amount),
              expense_date,
              reason: 'The same merchant, day and amount',
            })),
    ),
  );

/** Posts a report. The part that isn't covered by advances becomes a vendor bill for the employee. */
export function postReport(books: Store, report: ExpenseReport, by: number): void {
  if (report.status === 'posted') throw new Refusal(409, 'This report is posted already.');
  if (report.status !== 'approved') throw new Refusal(409, 'This report has to be approved first.');
  const { party_id, report_date, doc_no } = report;
  const gross = grossOf(report);
  const advanced = coveredByAdvances(books, report);
  // Checked first: if only posting the bill failed, each attempt would use the advances again and leave a draft bill.
  requireOpenDay(books, report_date);
  if (gross > advanced) categoryOfBill(books, { expense_category_code: null });
  const memo = report.memo ?? `Expense report ${doc_no ?? `#${report.id}`}`;
  const expense = accountFor(books, 'other_expense');
  if (advanced > 0) {
    const entry = post(
      books,
      [
        { account_id: expense.id, amount: advanced, party_id },
        { account_id: accountFor(books, 'advances').id, amount: -advanced, party_id },
      ],
      { type: 'expense_report', id: report.id, date: report_date, memo, by },
    );
    report.advance_entry_id = entry.id;
  }
  if (gross > advanced) {
    const line = { description: memo, qty: 1000, unit_price: gross - advanced, tax_code_id: null };
    const bill = addBill(books, {
      party_id,
      bill_date: report_date,
      memo,
      lines: [line],
      is_reimbursement: true,
    });
    postBill(books, bill, by);
    report.vendor_bill_id = bill.id;
  }
  releaseUnusedAdvances(books, report);
  report.status = 'posted';
}

/** Voids a report. Its advances can be used for another one. */
export function voidReport(books: Store, report: ExpenseReport, by: number): void {
  if (report.status === 'void') throw new Refusal(409, 'This report is void already.');
  if (report.vendor_bill_id) {
    const bill = billOf(books, report.vendor_bill_id);
    if (bill.status !== 'void') voidBill(books, bill, by);
  }
  if (report.advance_entry_id) reverse(books, report.advance_entry_id, { date: today(), by });
  for (const advance of books.get(cashAdvances)) {
    if (advance.expense_report_id !== report.id) continue;
    Object.assign(advance, { status: 'open', expense_report_id: null });
  }
  report.status = 'void';
}
