import type { ComponentType } from 'react';
import { Navigate, Outlet, Route, Routes } from 'react-router';
import { isNativePlatform } from '../common/device/bridge';
import { localStore } from '../common/device/storage';
import { Boundary } from '../common/loading/Boundary';
import { lazyWithRetry } from '../common/loading/lazyWithRetry';
import { preloadOpenedPage } from '../common/loading/preloadOpenedPage';
import { PageLoader } from '../common/office/PageLoader';
import { IndexRedirect, LastRouteTracker, ReturnToShell } from '../common/session/HandoffRoutes';
import { preloadWhenIdle } from '../common/session/preloadWhenIdle';
import { APP_BASE_PATH, RECOVERY_PAGES } from './frame/addresses';
import { RedirectIfSignedIn, RequireAuth, RequireTenant } from './frame/guards';
import { LAST_ROUTE_KEY } from './frame/session';
import { AppLayout } from './layout/AppLayout';
import { RequirePlatformStaff, RequireUserAdmin } from './layout/access/pageGuards';
import { TenantPausedRedirect } from './layout/TenantPausedRedirect';

interface PageRoute {
  path: string;
  /** Each page has its own chunk. */
  load: () => Promise<{ default: ComponentType }>;
  /** Restricts the page to certain users. The function that has to be released for it is in layout/sidebar/menu.ts. */
  only?: keyof typeof GUARDS;
}

const GUARDS = { staff: RequirePlatformStaff, userAdmin: RequireUserAdmin };

/** The pages that require a login. */
// biome-ignore format: one line a page
const PAGES: readonly PageRoute[] = [
  { path: '', load: () => import('./pages/dashboard/DashboardPage') },
  { path: 'entries/new', load: () => import('./pages/entries/entry-editor/EntryEditorPage') },
  { path: 'entries/:entryId/edit', load: () => import('./pages/entries/entry-editor/EntryEditorPage') },
  { path: 'entries/:entryId', load: () => import('./pages/entries/entry-page/EntryDetailPage') },
  { path: 'entries', load: () => import('./pages/entries/entry-list/EntriesPage') },
  { path: 'settlements', load: () => import('./pages/settlements/SettlementsPage') },
  { path: 'parties', load: () => import('./pages/parties/party-list/PartiesPage') },
  { path: 'parties/:partyId', load: () => import('./pages/parties/party-page/PartyDetailPage') },
  { path: 'cash-integrity', load: () => import('./pages/cash-integrity/CashIntegrityPage') },
  { path: 'reports', load: () => import('./pages/reports/statements/ReportsPage') },
  { path: 'reports/designer', load: () => import('./pages/reports/designer/ReportDesignerPage') },
  { path: 'analytics', load: () => import('./pages/analytics/AnalyticsPage') },
  { path: 'audit', load: () => import('./pages/audit/AuditPage') },
  { path: 'dms', load: () => import('./pages/dms/DocumentsPage') },
  { path: 'workflow', load: () => import('./pages/workflow/ApprovalWorkflowPage') },
  { path: 'general-ledger/:accountId', load: () => import('./pages/general-ledger/GeneralLedgerPage') },
  { path: 'fiscal-periods', load: () => import('./pages/fiscal-periods/FiscalPeriodsPage') },
  { path: 'close', load: () => import('./pages/close/PeriodClosePage') },
  { path: 'currencies', load: () => import('./pages/currencies/CurrenciesPage') },
  { path: 'fx-revaluations', load: () => import('./pages/fx-revaluations/FxRevaluationPage') },
  { path: 'tax', load: () => import('./pages/tax/TaxPage') },
  { path: 'invoices', load: () => import('./pages/invoices/invoice-list/InvoicingPage') },
  { path: 'invoices/:invoiceId', load: () => import('./pages/invoices/invoice-page/InvoiceDetailPage') },
  { path: 'ar-ledger', load: () => import('./pages/ar-ledger/ArLedgerPage') },
  { path: 'revenue', load: () => import('./pages/revenue/RevenueRecognitionPage') },
  { path: 'leases', load: () => import('./pages/leases/LeasesPage') },
  { path: 'ap', load: () => import('./pages/ap/payables/PayablesPage') },
  { path: 'ap/bills/:billId', load: () => import('./pages/ap/bill-page/VendorBillDetailPage') },
  { path: 'bank', load: () => import('./pages/bank/BankReconciliationPage') },
  { path: 'treasury', load: () => import('./pages/treasury/loan-list/TreasuryLoansPage') },
  { path: 'treasury/:loanId', load: () => import('./pages/treasury/loan-page/LoanDetailPage') },
  { path: 'e-invoices', load: () => import('./pages/e-invoices/EInvoicesPage') },
  { path: 'expenses', load: () => import('./pages/expenses/report-list/ExpensesPage') },
  { path: 'expenses/:reportId', load: () => import('./pages/expenses/report-page/ExpenseReportPage') },
  { path: 'assets', load: () => import('./pages/assets/asset-list/FixedAssetsPage') },
  { path: 'assets/:assetId', load: () => import('./pages/assets/asset-page/FixedAssetDetailPage') },
  { path: 'budgets', load: () => import('./pages/budgets/BudgetsPage') },
  { path: 'cost-centers', load: () => import('./pages/cost-centers/CostCentersPage') },
  { path: 'intercompany', load: () => import('./pages/intercompany/IntercompanyPage') },
  { path: 'consolidation', load: () => import('./pages/consolidation/ConsolidationPage') },
  { path: 'line-of-credit', load: () => import('./pages/line-of-credit/LineOfCreditPage') },
  { path: 'accounts', load: () => import('./pages/accounts/ChartOfAccountsPage') },
  { path: 'categories', load: () => import('./pages/categories/CategoriesPage') },
  { path: 'items', load: () => import('./pages/items/ItemsPage') },
  { path: 'landed-cost', load: () => import('./pages/landed-cost/LandedCostPage') },
  { path: 'inventory-reconciliation', load: () => import('./pages/inventory-reconciliation/InventoryReconciliationPage') },
  { path: 'projects', load: () => import('./pages/projects/ProjectsPage') },
  { path: 'settings/dashboard', load: () => import('./pages/settings/dashboard/DashboardSettingsPage') },
  { path: 'settings/business', load: () => import('./pages/settings/business/BusinessSettingsPage') },
  { path: 'settings/company', load: () => import('./pages/settings/company/CompanySettingsPage') },
  { path: 'integrations', load: () => import('./pages/integrations/connections/IntegrationsPage') },
  { path: 'integrations/deliveries', load: () => import('./pages/integrations/deliveries/WebhookDeliveriesPage') },
  { path: 'api-docs', load: () => import('./pages/api-docs/ApiDocsPage') },
  { path: 'industry', load: () => import('./pages/industry/IndustryPage') },
  { path: 'settings/function-controller', load: () => import('./pages/settings/function-controller/FunctionControllerPage'), only: 'staff' },
  { path: 'users', load: () => import('./pages/users/UsersPage'), only: 'userAdmin' },
];

/** Former pages whose content has moved to the account menu. */
const FORMER_PATHS = ['sessions', 'settings', 'security/2fa'];

const loadLoginPage = () => import('./pages/sign-in/LoginPage');
const LoginPage = lazyWithRetry(loadLoginPage);
preloadOpenedPage(PAGES, APP_BASE_PATH);
preloadWhenIdle(loadLoginPage, ...PAGES.map(({ load }) => load));
const SsoConsumePage = lazyWithRetry(() => import('./pages/sign-in/SsoConsumePage'));
const NoTenantPage = lazyWithRetry(() => import('./pages/sign-in/NoTenantPage'));
const ReactivatePage = lazyWithRetry(() => import('./pages/recovery/reactivate/ReactivatePage'));
const DeletionStatusPage = lazyWithRetry(() => import('./pages/recovery/deletion-status/DeletionStatusPage'));
const ArchiveRestoreStatusPage = lazyWithRetry(
  () => import('./pages/recovery/archive-restore-status/ArchiveRestoreStatusPage'),
);

const ROUTES = PAGES.map(({ load, ...route }) => ({ ...route, Page: lazyWithRetry(load) }));

/** Paths that aren't reopened on the next visit. The URLs below /account/ contain a secret. */
const UNTRACKED_PATHS = ['/auth', '/sso/consume', '/index.html', '/no-business', ...RECOVERY_PAGES];

function Guarded({ Page, only }: (typeof ROUTES)[number]) {
  const Guard = only && GUARDS[only];
  return Guard ? (
    <Guard>
      <Page />
    </Guard>
  ) : (
    <Page />
  );
}

const WITHOUT_LAYOUT = (
  <Boundary isPage waiting={<PageLoader />}>
    <Outlet />
  </Boundary>
);

export function AppRoutes() {
  return (
    <>
      <TenantPausedRedirect />
      <LastRouteTracker storageKey={LAST_ROUTE_KEY} untracked={UNTRACKED_PATHS} store={localStore.set} />
      <Routes>
        <Route path="/index.html" element={<IndexRedirect lastRouteKey={LAST_ROUTE_KEY} />} />
        <Route element={WITHOUT_LAYOUT}>
          <Route
            path="/auth"
            element={
              isNativePlatform() ? (
                <ReturnToShell />
              ) : (
                <RedirectIfSignedIn>
                  <LoginPage />
                </RedirectIfSignedIn>
              )
            }
          />
          <Route path="/reactivate" element={<ReactivatePage />} />
          <Route path="/account/deletion-status" element={<DeletionStatusPage />} />
          <Route path="/account/archive-restore-status" element={<ArchiveRestoreStatusPage />} />
          <Route path="/sso/consume" element={<SsoConsumePage />} />
          <Route
            path="/no-business"
            element={
              <RequireAuth>
                <NoTenantPage />
              </RequireAuth>
            }
          />
        </Route>
        <Route
          element={
            <RequireAuth>
              <RequireTenant>
                <AppLayout />
              </RequireTenant>
            </RequireAuth>
          }
        >
          {ROUTES.map((route) => (
            <Route key={route.path} path={route.path} element={<Guarded {...route} />} />
          ))}
          {FORMER_PATHS.map((path) => (
            <Route key={path} path={path} element={<Navigate to="/" replace />} />
          ))}
        </Route>
        <Route path="*" element={<Navigate to="/" replace />} />
      </Routes>
    </>
  );
}
