/*
 * Ties the response types that the services declare to the types that the ERP's pages and calls
 * read. No request is sent: each line looks up a route in its area and lets the compiler compare
 * the two types with `satisfies`. That comparison is gone at run time, where only the existence of
 * the route is tested, so a mismatch shows up in a type check and not in a test run. A field that
 * is missing or has another type is an error, while additional fields in a response are accepted.
 */
import { expect, test } from 'vitest';
import type { ApprovalDecision, ApprovalRule } from '../erp/api/administration/approvals';
import type { Attachment } from '../erp/api/administration/attachments';
import type { AuditLogEvent, VoidedReversedDoc } from '../erp/api/administration/audit';
import type { Branch, Company } from '../erp/api/administration/companies';
import type {
  FunctionCatalogItem,
  FunctionGateState,
  FunctionHistoryRow,
  LoginSession,
  Profile,
  TwoFactorStatus,
} from '../erp/api/administration/gateway';
import type { IndustryPack, PosClosing } from '../erp/api/administration/industry';
import type { ApiKey, WebhookDelivery, WebhookEndpoint } from '../erp/api/administration/integrations';
import type { DeletionStatus, RestoreStatus } from '../erp/api/administration/tenant';
import type { Role, User, UserSearchResult } from '../erp/api/administration/users';
import type {
  CashCountResult,
  IntegrityNotification,
  LenderLoan,
  LenderLoanSummary,
} from '../erp/api/books/cash';
import type { Account, Category } from '../erp/api/books/chart';
import type { Currency, ExchangeRate } from '../erp/api/books/currencies';
import type { CategorySuggestion, Entry, EntryRow, SavedFilter } from '../erp/api/books/entries';
import type {
  ConsolidatedPnl,
  ConsolidatedTrialBalance,
  ConsolidationGroup,
  IntercompanyRelation,
  NetPosition,
  NettingRun,
} from '../erp/api/books/group';
import type { Item } from '../erp/api/books/items';
import type { CloseChecklist, CloseTemplateTask, FiscalPeriod, FiscalYear } from '../erp/api/books/periods';
import type { AllocationRule, Project, ProjectProgress } from '../erp/api/books/projects';
import type {
  AccountLinesReport,
  BalanceSheetReport,
  CfoDashboard,
  GeneralLedgerReport,
  InventoryRecon,
  ItemReport,
  PartyDashboard,
  ProfitAndLossReport,
  ProjectComparison,
  ReportLayout,
  ReportLayoutRun,
  TrialBalanceReport,
} from '../erp/api/books/reports';
import type { Party, PartyBankAccount, PartyHistoryLine, PartyWallet } from '../erp/api/parties';
import type { Bill, BillDuplicateWarning } from '../erp/api/purchases/bills';
import type {
  CashAdvance,
  DuplicateReceiptWarning,
  ExpenseLine,
  ExpenseReport,
} from '../erp/api/purchases/expenses';
import type { PaymentRun, ProposalBill } from '../erp/api/purchases/paymentRuns';
import type { BudgetCheck, PurchaseOrder } from '../erp/api/purchases/purchaseOrders';
import type { Aging } from '../erp/api/sales/aging';
import type { ArStatement, DunningItem, ReminderRule } from '../erp/api/sales/collecting';
import type { EInvoiceDocument } from '../erp/api/sales/einvoices';
import type { Invoice, SentInvoice } from '../erp/api/sales/invoices';
import type { Quote } from '../erp/api/sales/quotes';
import type { Receipt } from '../erp/api/sales/receipts';
import type { RevenueScheduleLine } from '../erp/api/sales/revenue';
import type { SettlementRun } from '../erp/api/sales/settlements';
import type { FixedAsset, Lease, LeaseLine } from '../erp/api/treasury/assets';
import type {
  BankAging,
  BankRule,
  ReconcilableAccount,
  StatementImport,
  StatementImportPreview,
  StatementLine,
  UnmatchedJournalLine,
} from '../erp/api/treasury/bank';
import type {
  BudgetImportPreview,
  BudgetLine,
  BudgetVsActualRow,
  CostCenter,
} from '../erp/api/treasury/budgets';
import type {
  FiscalPosition,
  TaxCode,
  TaxDocument,
  VatReturn,
  WithholdingCertificate,
} from '../erp/api/treasury/tax';
import type {
  CreditLine,
  CreditLineTransaction,
  LoanAccrual,
  TreasuryLoan,
} from '../erp/api/treasury/treasury';
import analytics from '../services/areas/erp/analytics';
import assets from '../services/areas/erp/assets';
import audit from '../services/areas/erp/audit';
import bank from '../services/areas/erp/bank';
import bills from '../services/areas/erp/bills';
import budgets from '../services/areas/erp/budgets';
import cash from '../services/areas/erp/cash';
import chart from '../services/areas/erp/chart';
import close from '../services/areas/erp/close';
import companies from '../services/areas/erp/companies';
import currencies from '../services/areas/erp/currencies';
import deletion from '../services/areas/erp/deletion';
import entries from '../services/areas/erp/entries';
import expenses from '../services/areas/erp/expenses';
import fiscal from '../services/areas/erp/fiscal';
import functions from '../services/areas/erp/functions';
import group from '../services/areas/erp/group';
import industry from '../services/areas/erp/industry';
import integrations from '../services/areas/erp/integrations';
import invoices from '../services/areas/erp/invoices';
import items from '../services/areas/erp/items';
import parties from '../services/areas/erp/parties';
import pause from '../services/areas/erp/pause';
import payments from '../services/areas/erp/payments';
import profile from '../services/areas/erp/profile';
import projects from '../services/areas/erp/projects';
import receivables from '../services/areas/erp/receivables';
import reports from '../services/areas/erp/reports';
import tax from '../services/areas/erp/tax';
import treasury from '../services/areas/erp/treasury';
import users from '../services/areas/erp/users';
import workflow from '../services/areas/erp/workflow';
import type { Endpoint, ResponsesOf } from '../services/core/endpoints';

/** Checks at compile time that the ERP service's responses fit what the program reads, as crmResponses.test.ts does. */
function answer<Area extends readonly Endpoint[], Call extends keyof ResponsesOf<Area>>(
  area: Area,
  call: Call,
) {
  // `call` is already limited to the area's routes by its type; this confirms the same for the
  // real list at run time. The text has to match exactly, with method, one space and the path as
  // declared, such as 'GET /entries/:id'.
  expect(area.map(({ method, path }) => `${method} ${path}`)).toContain(call);
  // The value is null and only its type counts. It may be followed by `satisfies`, but reading a
  // field from it would throw.
  return null as ResponsesOf<Area>[Call];
}

test('bookkeeping responses fit the types of the ERP', () => {
  // The list is checked against the shorter row type and the single entry below against the full
  // one, so code that has a row can't count on the fields of an entry. The cursor may be null,
  // which readers have to handle.
  answer(entries, 'GET /entries/') satisfies { results: EntryRow[]; next_cursor: string | null };
  answer(entries, 'GET /entries/:id') satisfies Entry;
  // Routes are compared as text and not as patterns, so this one has its own response type and
  // isn't taken for 'GET /entries/:id'.
  answer(entries, 'GET /entries/saved-filters') satisfies SavedFilter[];
  // An area may hold routes with different beginnings; what counts is the list that is passed in,
  // not the start of the path.
  answer(entries, 'GET /aia/suggest-category') satisfies CategorySuggestion;
  answer(chart, 'GET /coa/accounts') satisfies Account[];
  answer(chart, 'GET /coa/categories') satisfies Category[];
  answer(items, 'GET /coa/items') satisfies Item[];
  // Both lists have to be in the one response, the loans themselves and their summary by lender.
  answer(cash, 'GET /cash-integrity/loans') satisfies {
    by_lender: LenderLoanSummary[];
    loans: LenderLoan[];
  };
  answer(cash, 'GET /cash-integrity/notifications') satisfies IntegrityNotification[];
  // For a POST, too, only the answer is compared. What is sent with the call isn't covered here.
  answer(cash, 'POST /cash-integrity/cash-counts') satisfies CashCountResult;
  // The badges come as a separate list of ids beside the parties, so a reader has to match them by
  // id.
  answer(parties, 'GET /org/parties') satisfies { results: Party[]; red_badge_party_ids: number[] };
  answer(parties, 'GET /org/parties/:id') satisfies Party;
  answer(parties, 'GET /org/parties/:id/bank-accounts') satisfies { results: PartyBankAccount[] };
  answer(parties, 'GET /org/parties/:id/wallet') satisfies PartyWallet;
  // Names just the field that is read. The response may hold more than `lines` without an error.
  answer(parties, 'GET /org/parties/:id/history') satisfies { lines: PartyHistoryLine[] };
  // The slash at the end belongs to the route: 'GET /projects' would be another text and not be
  // found.
  answer(projects, 'GET /projects/') satisfies Project[];
  answer(projects, 'GET /projects/:id/progress/') satisfies ProjectProgress;
  answer(projects, 'GET /projects/alloc-rules/') satisfies AllocationRule[];
  answer(fiscal, 'GET /fiscal/years') satisfies FiscalYear[];
  answer(fiscal, 'GET /fiscal/periods') satisfies { periods: FiscalPeriod[] };
  answer(close, 'GET /close/checklists/status') satisfies CloseChecklist;
  answer(close, 'GET /close/template') satisfies CloseTemplateTask[];
  // `readonly` is needed if the service declares a fixed list, because a read-only array doesn't
  // fit a mutable type. A mutable one would fit as well.
  answer(currencies, 'GET /org/currencies') satisfies { results: readonly Currency[] };
  answer(currencies, 'GET /org/exchange-rates') satisfies { results: ExchangeRate[] };
});

test('report responses fit the types of the ERP', () => {
  answer(reports, 'GET /reports/trial-balance') satisfies TrialBalanceReport;
  answer(reports, 'GET /reports/general-ledger/:id') satisfies GeneralLedgerReport;
  answer(reports, 'GET /reports/pnl') satisfies ProfitAndLossReport;
  // The result of a project has to fit the same type as the result of the company, so a change to
  // ProfitAndLossReport has to suit both routes.
  answer(reports, 'GET /reports/project-pnl') satisfies ProfitAndLossReport;
  answer(reports, 'GET /reports/project-compare') satisfies ProjectComparison;
  // The cash book shares its type with the party statement below: both are read as accounts with
  // their lines.
  answer(reports, 'GET /reports/cash-book') satisfies AccountLinesReport;
  answer(reports, 'GET /reports/balance-sheet') satisfies BalanceSheetReport;
  answer(reports, 'GET /reports/party-statement') satisfies AccountLinesReport;
  answer(reports, 'GET /reports/items') satisfies ItemReport;
  answer(reports, 'GET /reports/inventory-recon') satisfies InventoryRecon;
  // The layouts come wrapped in `results`, whereas running one gives its report directly.
  answer(reports, 'GET /reports/layouts') satisfies { results: ReportLayout[] };
  answer(reports, 'POST /reports/layouts/:id/run') satisfies ReportLayoutRun;
  answer(analytics, 'GET /analytics/cfo-dashboard') satisfies CfoDashboard;
  // The dashboards are declared in the analytics area, apart from the other reports, so they are
  // looked up there. With `reports` as the area this line wouldn't compile.
  answer(analytics, 'GET /analytics/parties/:id/dashboard/') satisfies PartyDashboard;
});

test('invoice and bill responses fit the types of the ERP', () => {
  // The list and the single invoice fit the same type, so a row of the list can be used wherever
  // an Invoice is expected.
  answer(invoices, 'GET /invoices/') satisfies Invoice[];
  answer(invoices, 'GET /invoices/:id') satisfies Invoice;
  answer(invoices, 'GET /invoices/quotes') satisfies Quote[];
  answer(invoices, 'POST /invoices/:id/send') satisfies SentInvoice;
  answer(receivables, 'GET /ar/receipts') satisfies Receipt[];
  // Creating a receipt answers with the same type as the list, so the new one can be treated like
  // a row that was loaded.
  answer(receivables, 'POST /ar/receipts') satisfies Receipt;
  // Aging is shared with the bills. Only the name of the control balance differs,
  // `ar_control_balance` here and `ap_control_balance` there, and both may be null.
  answer(receivables, 'GET /ar/aging') satisfies Aging & { ar_control_balance: string | null };
  answer(receivables, 'GET /ar/statements') satisfies ArStatement;
  answer(receivables, 'GET /ar/dunning') satisfies { items: DunningItem[]; count: number };
  answer(receivables, 'GET /ar/reminders/rules') satisfies ReminderRule[];
  answer(receivables, 'GET /ein/documents') satisfies EInvoiceDocument[];
  answer(receivables, 'GET /rev/schedules/') satisfies RevenueScheduleLine[];
  answer(receivables, 'GET /settlements/') satisfies SettlementRun[];
  answer(bills, 'GET /ap/bills') satisfies Bill[];
  // Warnings about duplicates come together with the created bill, so they don't take the place of
  // it: the answer has to be a full Bill and hold the list as well.
  answer(bills, 'POST /ap/bills') satisfies Bill & { duplicate_warnings: BillDuplicateWarning[] };
  answer(bills, 'GET /ap/purchase-orders') satisfies PurchaseOrder[];
  // Compares the budget check alone and not the order in the answer. Null has to be handled by
  // whoever reads it.
  answer(bills, 'POST /ap/purchase-orders') satisfies { budget_check: BudgetCheck | null };
  answer(bills, 'GET /ap/aging') satisfies Aging & { ap_control_balance: string | null };
  // The total is text, like the other amounts written out in these checks, so it has to be parsed
  // before anyone calculates with it.
  answer(payments, 'GET /pay/proposals') satisfies { bills: ProposalBill[]; total_due: string };
  answer(payments, 'GET /pay/runs') satisfies PaymentRun[];
  answer(expenses, 'GET /exp/reports') satisfies ExpenseReport[];
  // Only the single report is required to hold its lines. Code that starts from the list above has
  // to load the report before it can read them.
  answer(expenses, 'GET /exp/reports/:id') satisfies ExpenseReport & { lines: ExpenseLine[] };
  answer(expenses, 'POST /exp/reports') satisfies { duplicate_warnings: DuplicateReceiptWarning[] };
  answer(expenses, 'GET /exp/advances') satisfies CashAdvance[];
});

test('bank, loan, tax, asset and budget responses fit the types of the ERP', () => {
  answer(bank, 'GET /bank/accounts') satisfies ReconcilableAccount[];
  answer(bank, 'POST /bank/statements/import/preview') satisfies StatementImportPreview;
  answer(bank, 'GET /bank/statements') satisfies { results: StatementImport[] };
  // Here the rows are called `lines` and come with a count, unlike the statements above with their
  // `results`. The wrapper differs from route to route, so it is written out each time.
  answer(bank, 'GET /bank/reconcile/workspace') satisfies { lines: StatementLine[]; count: number };
  answer(bank, 'GET /bank/reconcile/unmatched-journal') satisfies { lines: UnmatchedJournalLine[] };
  answer(bank, 'GET /bank/reconcile/aging') satisfies BankAging;
  answer(bank, 'GET /bank/rules') satisfies BankRule[];
  answer(treasury, 'GET /tre/loans/') satisfies TreasuryLoan[];
  // The single loan adds its accruals to what the list gives. A credit line, in contrast, is read
  // with the same type from the list and alone, and its transactions have a route of their own.
  answer(treasury, 'GET /tre/loans/:id/') satisfies TreasuryLoan & { accruals: LoanAccrual[] };
  answer(treasury, 'GET /loc/lines/') satisfies { results: CreditLine[] };
  answer(treasury, 'GET /loc/lines/:id/') satisfies CreditLine;
  answer(treasury, 'GET /loc/transactions/') satisfies { results: CreditLineTransaction[] };
  answer(tax, 'GET /tax/codes') satisfies TaxCode[];
  answer(tax, 'GET /tax/fiscal-positions') satisfies FiscalPosition[];
  answer(tax, 'GET /tax/withholding-certificates') satisfies WithholdingCertificate[];
  answer(tax, 'POST /tax/documents') satisfies TaxDocument;
  // A computed return has to fit VatReturn as a whole, so a field added to that type needs a
  // counterpart in the service's answer.
  answer(tax, 'POST /tax/returns/compute') satisfies VatReturn;
  // This small answer has no named type in the comparison, so its fields are spelled out. Both the
  // date and the total are text.
  answer(assets, 'GET /assets/total-assets/') satisfies { as_of: string; total_assets: string };
  answer(assets, 'GET /assets/') satisfies FixedAsset[];
  answer(assets, 'GET /assets/:id/') satisfies FixedAsset;
  answer(assets, 'GET /leases/') satisfies Lease[];
  // As with loans, the schedule is only required of the single lease and not of the list.
  answer(assets, 'GET /leases/:id/') satisfies Lease & { schedule: LeaseLine[] };
  answer(budgets, 'GET /bud/lines/') satisfies BudgetLine[];
  answer(budgets, 'GET /bud/budget-vs-actual/') satisfies { rows: BudgetVsActualRow[] };
  answer(budgets, 'POST /bud/import/preview') satisfies BudgetImportPreview;
  answer(budgets, 'GET /cst/cost-centers/') satisfies CostCenter[];
});

test('company, user and administration responses fit the types of the ERP', () => {
  answer(companies, 'GET /org/companies') satisfies { results: Company[] };
  answer(companies, 'GET /org/companies/:id') satisfies Company;
  answer(companies, 'GET /org/companies/:id/branches') satisfies { results: Branch[] };
  // One area covers both the relations between companies and the consolidated reports, although
  // their paths begin differently.
  answer(group, 'GET /ico/relations/') satisfies { results: IntercompanyRelation[] };
  answer(group, 'GET /ico/relations/:id/net/') satisfies NetPosition;
  answer(group, 'GET /ico/netting-runs/') satisfies { results: NettingRun[] };
  answer(group, 'GET /con/groups/') satisfies { results: ConsolidationGroup[] };
  // The consolidated reports have types of their own and aren't held against TrialBalanceReport or
  // ProfitAndLossReport, so a change to those doesn't reach them through these lines.
  answer(group, 'GET /con/trial-balance/') satisfies ConsolidatedTrialBalance;
  answer(group, 'GET /con/pnl/') satisfies ConsolidatedPnl;
  answer(users, 'GET /users/') satisfies User[];
  answer(users, 'GET /users/search') satisfies UserSearchResult[];
  answer(users, 'GET /users/roles') satisfies Role[];
  answer(profile, 'GET /gateway/me') satisfies Profile;
  answer(profile, 'GET /gateway/sessions') satisfies { results: LoginSession[] };
  answer(profile, 'GET /gateway/2fa/status') satisfies TwoFactorStatus;
  // The functions of the signed-in user come as an object with a state for each name, so they are
  // looked up by key. The catalog below is a list instead.
  answer(functions, 'GET /gateway/me/functions') satisfies { functions: Record<string, FunctionGateState> };
  answer(functions, 'GET /gateway/function-controller/') satisfies { items: FunctionCatalogItem[] };
  answer(functions, 'GET /gateway/function-controller/history/') satisfies { items: FunctionHistoryRow[] };
  answer(audit, 'GET /audit/log') satisfies { results: AuditLogEvent[] };
  // The voided and reversed documents come as `rows` with their count, while the log above uses
  // `results`.
  answer(audit, 'GET /audit/voided-reversed') satisfies { count: number; rows: VoidedReversedDoc[] };
  answer(workflow, 'GET /wfl/rules') satisfies ApprovalRule[];
  answer(workflow, 'GET /wfl/decisions') satisfies ApprovalDecision[];
  // Attachments are declared in the same area as the approvals and have to be looked up there, in
  // spite of their different path.
  answer(workflow, 'GET /dms/attachments') satisfies Attachment[];
  answer(integrations, 'GET /api-keys/') satisfies { results: ApiKey[] };
  answer(integrations, 'GET /webhooks/') satisfies { results: WebhookEndpoint[] };
  answer(integrations, 'GET /webhooks/deliveries') satisfies { results: WebhookDelivery[] };
  answer(industry, 'GET /industry/packs') satisfies { results: IndustryPack[] };
  answer(industry, 'GET /industry/pos-closings') satisfies { results: PosClosing[] };
  // Compares the status alone. DeletionStatus lists the values that the program knows, so a
  // further value declared by the service would be an error here if the type doesn't include it.
  answer(deletion, 'GET /account/deletion-status') satisfies { status: DeletionStatus };
  // The same check for restoring, against its own set of values and in another area, as the two
  // states are read separately.
  answer(pause, 'GET /account/archive-restore-status') satisfies { status: RestoreStatus };
});
