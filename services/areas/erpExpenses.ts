/*
 * Answers read requests for the expense reports and cash advances of one company. The report list
 * and the view of one report both go through record, so their totals agree. Amounts stay numbers
 * while they are added and compared, and become text on the way out.
 */
import { z } from 'zod';
import { notFound } from '../core/refusal';
import type { Store } from '../core/store';
import { advancedFor, cashAdvances, type ExpenseReport, expenseReports, grossOf } from '../erp/expenses';
import { inCompany } from '../erp/fields';
import { moneyText } from '../erp/money';
import { erp } from '../services';

/** What employees spent for the company. */

const status = z.enum(['draft', 'pending_approval', 'approved', 'posted', 'void']);

const record = (books: Store, report: ExpenseReport) => {
  // Leaves out the lines, whose amounts are still numbers; the route for one report adds them back
  // as text.
  const { lines: _, ...rest } = report;
  // The amount due stops at zero: a gross of 500 with 800 advanced gives 0, not -300.
  const [gross, advanced] = [grossOf(report), advancedFor(books, report)];
  return {
    ...rest,
    gross_total: moneyText(gross),
    advance_applied: moneyText(advanced),
    amount_due: moneyText(Math.max(0, gross - advanced)),
  };
};

export default [
  erp.get('/exp/reports', { query: { ...inCompany, status: status.optional() } }, ({ books, query }) => {
    // Without a status in the query every report passes. Reversing is done on the new array that
    // map returns, so the stored order stays as it is.
    const own = books(query.company_id);
    return own
      .get(expenseReports)
      .filter((report) => !query.status || report.status === query.status)
      .map((report) => record(own, report))
      .reverse();
  }),

  erp.get('/exp/reports/:id', { query: inCompany }, ({ books, id, query }) => {
    const own = books(query.company_id);
    const report = own.get(expenseReports).find((one) => one.id === id);
    if (!report) throw notFound('Expense report');
    return {
      ...record(own, report),
      lines: report.lines.map((line) => ({ ...line, amount: moneyText(line.amount) })),
    };
  }),

  erp.get('/exp/advances', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(cashAdvances)
      .map(({ journal_entry_id: _, ...advance }) => ({ ...advance, amount: moneyText(advance.amount) }))
      .reverse(),
  ),
];
