import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, type DateRange, dayParameter, rangeParameters, withCompanyId } from '../company';
import { saveFile } from '../files';
import { get, post } from '../request';
import type { AccountKind } from './chart';

/** Reports based on the journal. */

export interface TrialBalanceReport {
  date_from: string | null;
  date_to: string | null;
  total_debit: string;
  total_credit: string;
  balanced: boolean;
  rows: {
    account_id: number;
    account_code: string;
    account_name: string;
    debit: string;
    credit: string;
    net: string;
  }[];
}

export interface LedgerLine {
  journal_line_id: number;
  journal_entry_id: number;
  entry_date: string;
  doc_no: string | null;
  memo: string | null;
  debit: string;
  credit: string;
  running_balance: string;
  posted_by: number | null;
  posted_at: string | null;
  /** Set when the line's journal entry has been reversed. */
  reversal_je_id: number | null;
  source_type: string;
  source_id: number | null;
}
export interface GeneralLedgerReport {
  account_code: string;
  account_name: string;
  opening_balance: string;
  closing_balance: string;
  lines: LedgerLine[];
}

export interface ProfitAndLossReport {
  date_from: string | null;
  date_to: string | null;
  total_income: string;
  total_expense: string;
  net_income: string;
  rows: { category_id: number | null; name: string; kind: string; amount: string }[];
}

/** Response for the cash book and for a party's statement. */
export interface AccountLinesReport {
  accounts: {
    account_id: number;
    account_code: string;
    account_name: string;
    account_kind: AccountKind;
    opening_balance: string;
    closing_balance: string;
    lines: Pick<LedgerLine, 'entry_date' | 'doc_no' | 'debit' | 'credit' | 'running_balance' | 'memo'>[];
  }[];
}

interface BalanceRow {
  account_id: number | null;
  account_code: string;
  account_name: string;
  balance: string;
}
export interface BalanceSheetReport {
  as_of: string;
  balanced: boolean;
  net_income_ytd: string;
  assets: BalanceRow[];
  liabilities: BalanceRow[];
  equity: BalanceRow[];
  total_assets: string;
  total_liabilities: string;
  total_equity: string;
}

export interface ItemReport {
  items: {
    item_id: number;
    name: string;
    unit: string;
    qty_in: string;
    qty_out: string;
    qty_on_hand: string;
    value_on_hand: string;
    is_low_stock: boolean;
  }[];
}
export interface ItemReportFilter extends DateRange {
  item_id?: number | null;
  category_id?: number | null;
  /** 1 to 12. */
  month?: number | null;
  year?: number | null;
}

export interface InventoryRecon {
  items: {
    item_id: number;
    name: string;
    qty_on_hand: string;
    value_on_hand: string;
    avg_unit_cost: string;
  }[];
  subledger_total: string;
  gl_balance: string;
  delta: string;
  /** Whether the stock and the ledger agree. */
  tied: boolean;
}

export interface ProjectComparison {
  projects: {
    project_id: number;
    project_name: string;
    status: string;
    revenue: string;
    expense: string;
    profit: string;
    margin_pct: string | null;
    is_loss?: boolean;
  }[];
}

export const getTrialBalance = (range: DateRange = {}) =>
  get<TrialBalanceReport>(`/reports/trial-balance${companyQueryString(rangeParameters(range))}`);
export const getGeneralLedger = (accountId: number, range: DateRange = {}) =>
  get<GeneralLedgerReport>(
    `/reports/general-ledger/${accountId}${companyQueryString(rangeParameters(range))}`,
  );
export const getProfitAndLoss = (range: DateRange = {}, projectId?: number | null) =>
  get<ProfitAndLossReport>(
    `/reports/pnl${companyQueryString({ ...rangeParameters(range), project_id: whenNotNull(projectId) })}`,
  );
export const getProjectPnl = (projectId: number, range: DateRange = {}) =>
  get<ProfitAndLossReport>(
    `/reports/project-pnl${companyQueryString({ ...rangeParameters(range), project_id: always(projectId) })}`,
  );
export const compareProjects = (range: DateRange = {}, projectIds: readonly number[] = []) =>
  get<ProjectComparison>(
    `/reports/project-compare${companyQueryString({ ...rangeParameters(range), project_ids: whenSet(projectIds) })}`,
  );
export const getCashBook = (range: DateRange = {}) =>
  get<AccountLinesReport>(`/reports/cash-book${companyQueryString(rangeParameters(range))}`);
export const getBalanceSheet = (asOf: string) =>
  get<BalanceSheetReport>(`/reports/balance-sheet${companyQueryString({ as_of: dayParameter(asOf) })}`);
export const getPartyStatement = (partyId: number, range: DateRange = {}) =>
  get<AccountLinesReport>(
    `/reports/party-statement${companyQueryString({ ...rangeParameters(range), party_id: always(partyId) })}`,
  );
export const getItemReport = ({ item_id, category_id, month, year, ...range }: ItemReportFilter = {}) =>
  get<ItemReport>(
    `/reports/items${companyQueryString({
      item_id: whenNotNull(item_id),
      category_id: whenNotNull(category_id),
      month: whenNotNull(month),
      year: whenNotNull(year),
      ...rangeParameters(range),
    })}`,
  );
export const getInventoryRecon = (asOf?: string) =>
  get<InventoryRecon>(`/reports/inventory-recon${companyQueryString({ as_of: dayParameter(asOf) })}`);

export const REPORT_KINDS = [
  'trial_balance',
  'pnl',
  'cash_book',
  'balance_sheet',
  'party_statement',
] as const;
export type ReportKind = (typeof REPORT_KINDS)[number];

/** `as_of` is only for the balance sheet, `party_id` only for a party's statement. */
export const downloadReportPdf = (
  kind: ReportKind,
  options: DateRange & { as_of?: string; party_id?: number },
) =>
  saveFile('/reports/pdf', {
    fallbackName: `report-${kind}.pdf`,
    method: 'POST',
    body: JSON.stringify(withCompanyId({ ...options, ...rangeParameters(options), pages: [kind] })),
  });

/** A custom report made of accounts and categories. */
export interface ReportLayout {
  id: number;
  name: string;
  statement_type: 'custom' | 'pnl' | 'bs';
  rows: {
    /** From 1, without gaps. */
    seq: number;
    row_type: 'header' | 'account' | 'category' | 'total';
    ref_id: number | null;
    caption: string;
  }[];
}
export interface ReportLayoutRun {
  rows: { row_id?: number; seq?: number; row_type: string; caption: string; amount: string | null }[];
}
export const listReportLayouts = () =>
  get<{ results: ReportLayout[] }>(`/reports/layouts${companyQueryString()}`).then(({ results }) => results);
export const runReportLayout = (id: number) =>
  post<ReportLayoutRun>(`/reports/layouts/${id}/run`, withCompanyId());

export interface CfoDashboard {
  as_of: string;
  cash_position: {
    total: string;
    accounts: { account_id: number; name: string; code: string; kind: string; balance: string }[];
  };
  pnl_this_month: { date_from: string; date_to: string; net_income: string };
  /** Receivables by days overdue; the buckets are in display order. */
  ar: { total: string; bucket_totals: Record<string, string> };
  ap: { total: string; bucket_totals: Record<string, string> };
  top_overdue: {
    ar: (OverdueDocument & { invoice_id: number | null })[];
    ap: (OverdueDocument & { bill_id: number | null })[];
  };
}
interface OverdueDocument {
  party_id: number;
  party_name: string;
  doc_no: string | null;
  days_overdue: number;
  amount_due: string;
}

export interface PartyDashboard {
  date_from: string;
  date_to: string;
  summary: { line_count: number; debit_total: string; credit_total: string; net: string };
  balances: Record<string, { account_code: string; opening_balance: string; closing_balance: string }>;
  accounts: {
    account_id: number;
    account_code: string;
    account_kind: string;
    opening_balance: string;
    closing_balance: string;
  }[];
}
export interface PartyDashboardFilter extends DateRange {
  category_id?: number | null;
  etype?: string;
}

export const getCfoDashboard = (asOf?: string) =>
  get<CfoDashboard>(`/analytics/cfo-dashboard${companyQueryString({ as_of: dayParameter(asOf) })}`);
export const getPartyDashboard = (
  partyId: number,
  { category_id, etype, ...range }: PartyDashboardFilter = {},
) =>
  get<PartyDashboard>(
    `/analytics/parties/${partyId}/dashboard/${companyQueryString({
      ...rangeParameters(range),
      category_id: whenNotNull(category_id),
      etype: whenSet(etype),
    })}`,
  );

/** All keys start with `report`, so that they can be invalidated together after each posting. */
export const reportQueries = {
  trialBalance: (range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'trial_balance', range],
      queryFn: () => getTrialBalance(range),
      retry: false,
    }),
  generalLedger: (accountId: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'general_ledger', accountId, range],
      queryFn: () => getGeneralLedger(accountId, range),
    }),
  profitAndLoss: (range: DateRange = {}, projectId?: number | null) =>
    queryOptions({
      queryKey: ['report', 'pnl', range, projectId ?? null],
      queryFn: () => getProfitAndLoss(range, projectId),
      retry: false,
    }),
  projectPnl: (projectId: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'project_pnl', projectId, range],
      queryFn: () => getProjectPnl(projectId, range),
      retry: false,
    }),
  compareProjects: (range: DateRange = {}, projectIds: readonly number[] = []) =>
    queryOptions({
      queryKey: ['report', 'project_compare', range, projectIds],
      queryFn: () => compareProjects(range, projectIds),
      retry: false,
    }),
  cashBook: (range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'cash_book', range],
      queryFn: () => getCashBook(range),
      retry: false,
    }),
  balanceSheet: (asOf: string) =>
    queryOptions({
      queryKey: ['report', 'balance_sheet', asOf],
      queryFn: () => getBalanceSheet(asOf),
      retry: false,
    }),
  partyStatement: (partyId: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'party_statement', partyId, range],
      queryFn: () => getPartyStatement(partyId, range),
      retry: false,
    }),
  items: (filter: ItemReportFilter = {}) =>
    queryOptions({
      queryKey: ['report', 'items', filter],
      queryFn: () => getItemReport(filter),
      retry: false,
    }),
  inventoryRecon: (asOf = '') =>
    queryOptions({
      queryKey: ['report', 'inventory', asOf],
      queryFn: () => getInventoryRecon(asOf),
      retry: false,
    }),
  layouts: () => queryOptions({ queryKey: ['report-layouts'], queryFn: listReportLayouts }),
  layoutRun: (id: number) =>
    queryOptions({ queryKey: ['report', 'layout', id], queryFn: () => runReportLayout(id) }),
  cfoDashboard: (asOf = '') =>
    queryOptions({
      queryKey: ['dashboard', 'cfo', asOf],
      queryFn: () => getCfoDashboard(asOf),
      retry: false,
    }),
  partyDashboard: (partyId: number, filter: PartyDashboardFilter = {}) =>
    queryOptions({
      queryKey: ['dashboard', 'party', partyId, filter],
      queryFn: () => getPartyDashboard(partyId, filter),
      retry: false,
    }),
};

export const reportChanges = {
  createReportLayout: defineChange({
    send: (layout: Omit<ReportLayout, 'id'>): Promise<unknown> =>
      post('/reports/layouts/', withCompanyId(layout)),
    invalidates: () => [['report-layouts']],
    retry: newIn(listReportLayouts, containsValues),
  }),
};

/** Postings to an account on one day from one type of document. Used to find a posting after a lost response. */
export async function listPostings(accountId: number, day: string, sourceType: string) {
  const { lines } = await getGeneralLedger(accountId, { date_from: day, date_to: day });
  return lines
    .filter(({ source_type }) => source_type === sourceType)
    .map((line) => ({ ...line, id: line.journal_line_id, amount: Number(line.debit) - Number(line.credit) }));
}
