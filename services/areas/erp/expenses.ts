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
  advancedFor,
  type CashAdvance,
  cashAdvances,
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
import { forCompany, id, inCompany, words } from '../../erp/fields';
import { inPaisa, moneyField, moneyText } from '../../erp/money';
import { partyOf } from '../../erp/parties';
import { dueOnBill } from '../../erp/payments';
import { badFields } from '../../erp/refusals';
import { readScan, saveAttachment } from '../../erp/scans';
import { erp } from '../../services';

/** Expense reports of employees. */

const status = z.enum(['draft', 'pending_approval', 'approved', 'posted', 'void']);

const record = (books: Store, report: ExpenseReport) => {
  const { lines: _, advance_entry_id: __, submitted_by: ___, ...rest } = report;
  const [gross, advanced] = [grossOf(report), advancedFor(books, report)];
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

const right = 'expense.manage';

export default [
  erp.get('/exp/reports', { query: { ...inCompany, status: status.optional() } }, ({ books, query }) => {
    const own = books(query.company_id);
    return own
      .get(expenseReports)
      .filter((report) => !query.status || report.status === query.status)
      .map((report) => record(own, report))
      .reverse();
  }),

  erp.get('/exp/reports/:id', { query: inCompany }, ({ books, id: reportId, query }) => {
    const own = books(query.company_id);
    const report = reportOf(own, reportId);
    return {
      ...record(own, report),
      lines: report.lines.map((line) => ({ ...line, amount: moneyText(line.amount) })),
    };
  }),

  erp.get('/exp/advances', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(cashAdvances).map(advanceRecord).reverse(),
  ),

  erp.post(
    '/exp/reports',
    {
      right,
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
              category_code: words,
            }),
          )
          .optional(),
      },
    },
    ({ books, body: { company_id, lines = [], memo = null, ...given } }) => {
      const own = books(company_id);
      const report = addReport(own, { ...given, memo });
      for (const line of lines) addExpense(own, report, line);
      return { ...record(own, report), duplicate_warnings: duplicateReceipts(own, report.lines) };
    },
  ),

  erp.post(
    '/exp/reports/ocr-draft',
    {
      right,
      form: true,
      body: {
        company_id: int,
        party_id: int,
        file: z.instanceof(File),
        report_id: int.optional(),
        category_code: text.optional(),
      },
    },
    async ({ tenant, books, body: { company_id, party_id, file, report_id, category_code } }) => {
      const own = books(company_id);
      const { words: merchant, amount } = await readScan(file);
      const report = report_id
        ? reportOf(own, report_id)
        : addReport(own, { party_id, report_date: today(), memo: null });
      const line = addExpense(own, report, {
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
        duplicate_warnings: duplicateReceipts(own, [line]),
      };
    },
  ),

  erp.patch(
    '/exp/lines/:id',
    {
      right,
      body: {
        ...forCompany,
        amount: moneyField.optional(),
        merchant: z.string().nullable(),
        description: z.string().nullable(),
      },
    },
    ({ books, id: lineId, body: { company_id, ...change } }) => {
      const report = books(company_id)
        .get(expenseReports)
        .find(({ lines }) => lines.some((line) => line.id === lineId));
      if (!report) throw notFound('Expense');
      if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be changed.');
      const line = report.lines.find((one) => one.id === lineId) as (typeof report.lines)[number];
      Object.assign(line, change, { amount: inPaisa(change.amount ?? line.amount) });
      return { ...line, amount: moneyText(line.amount) };
    },
  ),

  erp.post('/exp/reports/:id/submit', { right, body: forCompany }, ({ books, user, id: reportId, body }) => {
    const own = books(body.company_id);
    const report = reportOf(own, reportId);
    if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be submitted.');
    if (grossOf(report) === 0) throw new Refusal(400, 'This report has no expenses yet.');
    const waits = needsApproval(own, 'expense_report', grossOf(report));
    report.status = waits ? 'pending_approval' : 'approved';
    report.submitted_by = user.person.id;
    return record(own, report);
  }),

  ...(['approve', 'reject'] as const).map((action) =>
    erp.post(
      `/exp/reports/:id/${action}`,
      { right: 'pay.approve', body: { ...forCompany, comment: z.string().optional() } },
      ({ books, user, id: reportId, body }) => {
        const own = books(body.company_id);
        const report = reportOf(own, reportId);
        if (report.status !== 'pending_approval') {
          throw new Refusal(409, 'Nobody has to decide on this report.');
        }
        if (action === 'approve' && report.submitted_by === user.person.id) {
          throw new Refusal(403, 'You have submitted this report: somebody else has to approve it.');
        }
        report.status = action === 'approve' ? 'approved' : 'draft';
        recordDecision(own, {
          doc_type: 'expense_report',
          doc_id: reportId,
          action,
          amount_snapshot: grossOf(report),
          comment: body.comment,
          by: user.person.id,
        });
        return record(own, report);
      },
    ),
  ),

  ...Object.entries({ post: postReport, void: voidReport }).map(([action, move]) =>
    erp.post(
      `/exp/reports/:id/${action}`,
      { right, body: forCompany },
      ({ books, user, id: reportId, body }) => {
        const own = books(body.company_id);
        const report = reportOf(own, reportId);
        move(own, report, user.person.id);
        return record(own, report);
      },
    ),
  ),

  erp.post(
    '/exp/reports/:id/apply-advances',
    { right, body: { ...forCompany, advance_ids: z.array(id).min(1) } },
    ({ books, id: reportId, body }) => {
      const own = books(body.company_id);
      const report = reportOf(own, reportId);
      if (report.status !== 'draft') throw new Refusal(409, 'Only a draft can be changed.');
      const chosen = own.get(cashAdvances).filter((one) => body.advance_ids.includes(one.id));
      if (chosen.some(({ status, party_id }) => status !== 'open' || party_id !== report.party_id)) {
        throw new Refusal(409, 'Choose open advances of this employee.');
      }
      for (const one of chosen) Object.assign(one, { status: 'applied', expense_report_id: reportId });
      return record(own, report);
    },
  ),

  erp.post(
    '/exp/advances',
    {
      right,
      body: {
        ...forCompany,
        party_id: id,
        issue_date: day,
        amount: moneyField,
        cash_account_id: id.optional(),
        cash_account_code: words.optional(),
        memo: z.string().optional(),
      },
    },
    ({
      books,
      user,
      body: { company_id, cash_account_id, cash_account_code = '1100', memo = '', ...given },
    }) => {
      const own = books(company_id);
      partyOf(own, given.party_id);
      if (given.amount <= 0) throw badFields({ amount: 'Amount must be greater than zero.' });
      const account = cash_account_id ?? accountByCode(own, cash_account_code)?.id ?? 0;
      const { id: from } = moneyAccountOf(own, account, 'cash_account_id');
      return advanceRecord(issueAdvance(own, given, from, { memo, by: user.person.id }));
    },
  ),

  erp.post('/exp/advances/:id/void', { right, body: forCompany }, ({ books, user, id: advanceId, body }) => {
    const own = books(body.company_id);
    const advance = own.get(cashAdvances).find((one) => one.id === advanceId);
    if (!advance) throw notFound('Cash advance');
    voidAdvance(own, advance, user.person.id);
    return advanceRecord(advance);
  }),
];
