import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day, int, text } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountByCode, moneyAccountOf } from '../../erp/accounts';
import { needsApproval, recordDecision } from '../../erp/approvals';
import {
  addExpense,
  addReport,
  type CashAdvance,
  cashAdvances,
  coveredByAdvances,
  duplicateReceipts,
  type ExpenseReport,
  expenseReports,
  grossOf,
  issueAdvance,
  postReport,
  reportOf,
  voidAdvance,
  voidReport,
} from '../../erp/expenses';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { moneyField, moneyText, roundToPaisa } from '../../erp/money';
import { partyOf } from '../../erp/parties';
import { dueOnBill } from '../../erp/payments';
import { badFields } from '../../erp/refusals';
import { readScan, saveAttachment } from '../../erp/scans';
import { erp } from '../../services';

/** Expense reports of employees. */

const status = z.enum(['draft', 'pending_approval', 'approved', 'posted', 'void']);

const record = (books: Store, report: ExpenseReport) => {
  const { lines: _, advance_entry_id: __, submitted_by: ___, ...rest } = report;
  const [gross, advanced] = [grossOf(report), coveredByAdvances(books, report)];
  const owed = report.vendor_bill_id ? dueOnBill(books, report.vendor_bill_id) : gross - advanced;
  return {
    ...rest,
    gross_total: moneyText(gross),
    advance_applied: moneyText(advanced),
    amount_due: moneyText(report.status === 'void' ? 0 : Math.max(0, owed)),
  };
};

const advanceRecord = ({ journal_entry_id: _, ...advance }: CashAdvance) => ({
  ...advance,
  amount: moneyText(advance.amount),
});

const permission = 'expense.manage';

export default [
  erp.get('/exp/reports', { query: { ...inCompany, status: status.optional() } }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    return books
      .get(expenseReports)
      .filter((report) => !query.status || report.status === query.status)
      .map((report) => record(books, report))
      .reverse();
  }),

  erp.get('/exp/reports/:id', { query: inCompany }, ({ booksOf, id: reportId, query }) => {
    const books = booksOf(query.company_id);
    const report = reportOf(books, reportId);
    return {
      ...record(books, report),
      lines: report.lines.map((line) => ({ ...line, amount: moneyText(line.amount) })),
    };
  }),

  erp.get('/exp/advances', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(cashAdvances).map(advanceRecord).reverse(),
  ),

  erp.post(
    '/exp/reports',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        report_date: day,
        memo: z.string().optional(),
        lines: z
          .array(
            z.strictObject({
              amount: moneyField,
              merchant: z.string().nullable(),
              description: z.string().nullable(),
              expense_date: day,
              category_code: nonEmptyText,
            }),
          )
          .optional(),
      },
    },
    ({ booksOf, body: { company_id, lines = [], memo = null, ...fields } }) => {
      const books = booksOf(company_id);
      const report = addReport(books, { ...fields, memo });
      for (const line of lines) addExpense(books, report, line);
      return { ...record(books, report), duplicate_warnings: duplicateReceipts(books, report.lines) };
    },
  ),

  erp.post(
    '/exp/reports/ocr-draft',
    {
      permission,
      form: true,
      body: {
        company_id: int,
        party_id: int,
        file: z.instanceof(File),
        report_id: int.optional(),
        category_code: text.optional(),
      },
    },
    async ({ tenant, booksOf, body: { company_id, party_id, file, report_id, category_code } }) => {
      const books = booksOf(company_id);
      const { words: merchant, amount } = await readScan(file);
      const report = report_id
        ? reportOf(books, report_id)
        : addReport(books, { party_id, report_date: today(), memo: null });
      const line = addExpense(books, report, {
        merchant: merchant || null,
        amount,
        expense_date: today(),
        description: null,
        category_code: category_code ?? 'EMPLOYEE_EXPENSE',
      });
      saveAttachment(tenant.store, file, { company_id, owner_type: 'expense_line', owner_id: line.id });
      return {
        report_id: report.id,
        line_id: line.id,
        duplicate_warnings: duplicateReceipts(books, [line]),
      };
    },
  ),

  erp.patch(
    '/exp/lines/:id',
    {
      permission,
      body: {
        ...forCompany,
        amount: moneyField.optional(),
        merchant: z.string().nullable(),
        description: z.string().nullable(),
      },
    },
    ({ booksOf, id: lineId, body: { company_id, ...change } }) => {
      const report = booksOf(company_id)
        .get(expenseReports)
        .find(({ lines }) => lines.some((line) => line.id === lineId));
      if (!report) throw notFound('Expense');
      if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be changed.');
      const line = report.lines.find((one) => one.id === lineId) as (typeof report.lines)[number];
      Object.assign(line, change, { amount: roundToPaisa(change.amount ?? line.amount) });
      return { ...line, amount: moneyText(line.amount) };
    },
  ),

  erp.post(
    '/exp/reports/:id/submit',
    { permission, body: forCompany },
    ({ booksOf, user, id: reportId, body }) => {
      const books = booksOf(body.company_id);
      const report = reportOf(books, reportId);
      if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be submitted.');
      if (grossOf(report) === 0) throw new Refusal(400, 'This report has no expenses yet.');
      const isPending = needsApproval(books, 'expense_report', grossOf(report));
      report.status = isPending ? 'pending_approval' : 'approved';
      report.submitted_by = user.person.id;
      return record(books, report);
    },
  ),

  ...(['approve', 'reject'] as const).map((action) =>
    erp.post(
      `/exp/reports/:id/${action}`,
      { permission: 'pay.approve', body: { ...forCompany, comment: z.string().optional() } },
      ({ booksOf, user, id: reportId, body }) => {
        const books = booksOf(body.company_id);
        const report = reportOf(books, reportId);
        if (report.status !== 'pending_approval') {
          throw new Refusal(409, 'Nobody has to decide on this report.');
        }
        if (action === 'approve' && report.submitted_by === user.person.id) {
          throw new Refusal(403, 'You have submitted this report: somebody else has to approve it.');
        }
        report.status = action === 'approve' ? 'approved' : 'draft';
        recordDecision(books, {
          doc_type: 'expense_report',
          doc_id: reportId,
          action,
          amount_snapshot: grossOf(report),
          comment: body.comment,
          by: user.person.id,
        });
        return record(books, report);
      },
    ),
  ),

  ...Object.entries({ post: postReport, void: voidReport }).map(([action, changeReport]) =>
    erp.post(
      `/exp/reports/:id/${action}`,
      { permission, body: forCompany },
      ({ booksOf, user, id: reportId, body }) => {
        const books = booksOf(body.company_id);
        const report = reportOf(books, reportId);
        changeReport(books, report, user.person.id);
        return record(books, report);
      },
    ),
  ),

  erp.post(
    '/exp/reports/:id/apply-advances',
    { permission, body: { ...forCompany, advance_ids: z.array(id).min(1) } },
    ({ booksOf, id: reportId, body }) => {
      const books = booksOf(body.company_id);
      const report = reportOf(books, reportId);
      if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be changed.');
      const chosen = books.get(cashAdvances).filter((one) => body.advance_ids.includes(one.id));
      if (chosen.some(({ status, party_id }) => status !== 'open' || party_id !== report.party_id)) {
        throw new Refusal(409, 'Choose open advances of this employee.');
      }
      for (const one of chosen) Object.assign(one, { status: 'applied', expense_report_id: reportId });
      return record(books, report);
    },
  ),

  erp.post(
    '/exp/advances',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        issue_date: day,
        amount: moneyField,
        cash_account_id: id.optional(),
        cash_account_code: nonEmptyText.optional(),
        memo: z.string().optional(),
      },
    },
    ({
      booksOf,
      user,
      body: { company_id, cash_account_id, cash_account_code = '1100', memo = '', ...fields },
    }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.party_id);
      if (fields.amount <= 0) throw badFields({ amount: 'Amount must be greater than zero.' });
      const account = cash_account_id ?? accountByCode(books, cash_account_code)?.id ?? 0;
      const { id: moneyAccount } = moneyAccountOf(books, account, 'cash_account_id');
      return advanceRecord(issueAdvance(books, fields, moneyAccount, { memo, by: user.person.id }));
    },
  ),

  erp.post(
    '/exp/advances/:id/void',
    { permission, body: forCompany },
    ({ booksOf, user, id: advanceId, body }) => {
      const books = booksOf(body.company_id);
      const advance = books.get(cashAdvances).find((one) => one.id === advanceId);
      if (!advance) throw notFound('Cash advance');
      voidAdvance(books, advance, user.person.id);
      return advanceRecord(advance);
    },
  ),
];
