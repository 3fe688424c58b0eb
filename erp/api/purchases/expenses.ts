import { queryOptions } from '@tanstack/react-query';
import { newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { isCopyOf, listAttachments } from '../administration/attachments';
import {
  companyFormData,
  companyQueryString,
  ifStatus,
  isAlmostEqual,
  LEDGER_QUERY_KEYS,
  withCompanyId,
} from '../company';
import { get, patch, post } from '../request';

/** Expense reports and cash advances of employees. */

export type ExpenseReportStatus = 'draft' | 'pending_approval' | 'approved' | 'posted' | 'void';

/** Another receipt that may be the same one; only a warning. */
export interface DuplicateReceiptWarning {
  report_id: number;
  line_id: number;
  merchant: string | null;
  amount: string;
  expense_date: string;
  reason: string;
}

export interface ExpenseLine {
  id: number;
  line_no: number;
  expense_date: string;
  merchant: string | null;
  description: string | null;
  category_code: string;
  amount: string;
}
export interface ExpenseReport {
  id: number;
  doc_no: string | null;
  /** The employee. */
  party_id: number;
  report_date: string;
  status: ExpenseReportStatus;
  memo: string | null;
  gross_total: string;
  advance_applied: string;
  amount_due: string;
  /** The bill by which a posted report is paid. */
  vendor_bill_id: number | null;
  /** Missing in lists of reports. */
  lines?: ExpenseLine[];
}
export interface CashAdvance {
  id: number;
  party_id: number;
  issue_date: string;
  amount: string;
  status: string;
  /** The report to which it was applied. */
  expense_report_id: number | null;
}

export const listExpenseReports = (status?: string) =>
  get<ExpenseReport[]>(`/exp/reports${companyQueryString({ status: whenSet(status) })}`);
const listAllReports = () => listExpenseReports();
export const getExpenseReport = (id: number) =>
  get<ExpenseReport & { lines: ExpenseLine[] }>(`/exp/reports/${id}${companyQueryString()}`);
export const listCashAdvances = () => get<CashAdvance[]>(`/exp/advances${companyQueryString()}`);

export const expenseQueries = {
  reports: (status = '') =>
    queryOptions({
      queryKey: ['exp-reports', 'list', status],
      queryFn: status ? () => listExpenseReports(status) : listAllReports,
    }),
  report: (id: number) =>
    queryOptions({ queryKey: ['exp-reports', 'detail', id], queryFn: () => getExpenseReport(id) }),
  advances: () => queryOptions({ queryKey: ['exp-advances'], queryFn: listCashAdvances }),
};

export interface NewExpenseLine {
  amount: string;
  merchant: string | null;
  description: string | null;
  expense_date: string;
  category_code: string;
}
export interface NewExpenseReport {
  party_id: number;
  report_date: string;
  memo?: string;
  lines?: NewExpenseLine[];
}
export type NewCashAdvance = {
  party_id: number;
  issue_date: string;
  amount: string;
  memo?: string;
} & ({ cash_account_id: number } | { cash_account_code: string });

const touchedByReport = () => [
  ['exp-reports'],
  ['exp-advances'],
  ['vendor-bills'],
  ['pay-proposals'],
  ...LEDGER_QUERY_KEYS,
];
const touchedByAdvance = () => [['exp-advances'], ['exp-reports'], ...LEDGER_QUERY_KEYS];

/** `states`: the status that the step sets, and those that may have followed since. */
const reportStep = <Input extends { id: number } = { id: number }>(
  action: string,
  ...states: ExpenseReportStatus[]
) =>
  defineChange({
    send: ({ id, ...body }: Input) =>
      post<{ status: ExpenseReportStatus }>(`/exp/reports/${id}/${action}`, withCompanyId(body)),
    invalidates: touchedByReport,
    retry: async ({ id }) => ifStatus(await getExpenseReport(id), ...states),
  });

type LineEdit = Edit<Pick<ExpenseLine, 'amount' | 'merchant' | 'description'>> & { reportId: number };
const linesOf = async (reportId?: number) => (reportId ? (await getExpenseReport(reportId)).lines : []);

export const expenseChanges = {
  createExpenseReport: defineChange({
    send: (report: NewExpenseReport) =>
      post<ExpenseReport & { duplicate_warnings?: DuplicateReceiptWarning[] }>(
        '/exp/reports',
        withCompanyId(report),
      ),
    invalidates: touchedByReport,
    retry: newIn(
      listAllReports,
      // The list contains no lines, only their total.
      (report, { lines = [], ...sent }) =>
        containsValues(report, sent) &&
        isAlmostEqual(
          report.gross_total,
          lines.reduce((sum, { amount }) => sum + Number(amount), 0),
        ),
    ),
  }),
  /** Creates a line from a scanned receipt, in a new report unless `report_id` is given. */
  uploadExpenseReceiptOcr: defineChange({
    send: (receipt: { party_id: number; file: File; report_id?: number; category_code?: string }) =>
      post<{ line_id: number; report_id?: number; duplicate_warnings?: DuplicateReceiptWarning[] }>(
        '/exp/reports/ocr-draft',
        companyFormData(receipt),
      ),
    invalidates: () => [...touchedByReport(), ['dms-attachments']],
    // Finds the line of the first attempt by its image.
    retry: {
      before: async ({ report_id }) => newestOf(await linesOf(report_id)),
      async find({ report_id, file }, newest) {
        for (const { id } of await linesOf(report_id)) {
          if (id <= newest) continue;
          const attachments = await listAttachments({ entity_type: 'expense_line', entity_id: id });
          if (attachments.some((attachment) => isCopyOf(attachment, file))) return { line_id: id };
        }
        return undefined;
      },
    },
  }),
  updateExpenseLine: defineChange({
    async send({ id, reportId, ...edit }: LineEdit): Promise<unknown> {
      const line = (await linesOf(reportId)).find((one) => one.id === id);
      return patch(`/exp/lines/${id}`, withCompanyId(mergeFields(edit, line)));
    },
    invalidates: touchedByReport,
    retry: 'idempotent',
  }),
  submitExpenseReport: reportStep('submit', 'pending_approval', 'approved', 'posted'),
  approveExpenseReport: reportStep<{ id: number; comment?: string }>('approve', 'approved', 'posted'),
  rejectExpenseReport: reportStep<{ id: number; comment: string }>('reject', 'draft'),
  postExpenseReport: reportStep('post', 'posted'),
  voidExpenseReport: reportStep('void', 'void'),
  applyAdvancesToReport: defineChange({
    send: ({ id, advance_ids }: { id: number; advance_ids: number[] }): Promise<unknown> =>
      post(`/exp/reports/${id}/apply-advances`, withCompanyId({ advance_ids })),
    invalidates: touchedByAdvance,
    retry: async ({ id, advance_ids }) => {
      const applied = (await listCashAdvances()).filter((advance) => advance.expense_report_id === id);
      return advance_ids.every((one) => applied.some((advance) => advance.id === one)) || undefined;
    },
  }),
  createCashAdvance: defineChange({
    send: (advance: NewCashAdvance): Promise<unknown> => post('/exp/advances', withCompanyId(advance)),
    invalidates: touchedByAdvance,
    retry: newIn(listCashAdvances, containsValues),
  }),
  voidCashAdvance: defineChange({
    send: (id: number): Promise<unknown> => post(`/exp/advances/${id}/void`, withCompanyId()),
    invalidates: touchedByAdvance,
    retry: async (id) => (await listCashAdvances()).find((one) => one.id === id && one.status === 'void'),
  }),
};
