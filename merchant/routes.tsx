import type { ComponentType } from 'react';
import { Navigate, Outlet, Route, Routes, useLocation } from 'react-router';
import { isNativePlatform } from '../common/device/bridge';
import { nativeStorage } from '../common/device/storage';
import { Boundary } from '../common/loading/Boundary';
import { lazyWithRetry } from '../common/loading/lazyWithRetry';
import { preloadOpenedPage } from '../common/loading/preloadOpenedPage';
import { PageLoader } from '../common/office/PageLoader';
import { IndexRedirect, LastRouteTracker, ReturnToShell } from '../common/session/HandoffRoutes';
import { preloadWhenIdle } from '../common/session/preloadWhenIdle';
import { APP_BASE_PATH } from './frame/addresses';
import { NEW_UPDATE_FUNCTION_KEY, SCANNER_FUNCTION_KEY } from './frame/functionKeys';
import { FunctionGate, MenuGate, PermissionGate } from './frame/Gates';
import type { PermissionCode } from './frame/permissionCode';
import { RequireAuth } from './frame/RequireAuth';
import { LAST_ROUTE_KEY } from './frame/session';
import { AppLayout } from './layout/AppLayout';
import { LegacyMessagesRedirect } from './pages/messages/LegacyMessagesRedirect';
import { NotFoundPage } from './pages/sign-in/NotFoundPage';

interface PageRoute {
  path: string;
  /** Every page is loaded when it is first opened. */
  load: () => Promise<{ default: ComponentType }>;
  /** Menu entries: access to one of them is enough. A function if it depends on the query string. */
  menu?: string | readonly string[] | ((query: URLSearchParams) => string);
  permission?: PermissionCode;
  feature?: string;
}

/** The two workflows of the board are two menu entries. */
const boardMenu = (query: URLSearchParams) =>
  query.get('workflow') === 'approved' ? 'CRM_ORDERS_APPROVED' : 'ORD';

/** A page with several routes. It stays mounted when the user switches between them. */
const messagesPage = () => import('./pages/messages/MessagesPage');

/** The pages for signed-in users, with their paths and gates. */
// biome-ignore format: one line per page
export const PAGES: readonly PageRoute[] = [
  { path: '', load: () => import('./layout/home/HomeDashboardPage') },
  { path: 'contacts', load: () => import('./pages/contacts/contact-list/ContactsPage'), menu: 'CNT' },
  { path: 'contacts/new', load: () => import('./pages/contacts/contact-form/ContactFormPage'), menu: 'CNT' },
  { path: 'contacts/:id', load: () => import('./pages/contacts/contact-page/ContactDetailPage'), menu: 'CNT' },
  { path: 'contacts/:id/edit', load: () => import('./pages/contacts/contact-form/ContactFormPage'), menu: 'CNT' },
  { path: 'upsell-status', load: () => import('./pages/upsell-status/board/UpsellStatusPage'), menu: 'UPSELL_STATUS', permission: 'action.contact.view_upsell_status' },
  { path: 'tellysales', load: () => import('./pages/tellysales/board/TellysalesPage'), menu: 'TELLY_SALES', permission: 'action.contact.view_tellysales_status' },
  { path: 'tellysales/kpi', load: () => import('./pages/tellysales/kpi/TellysalesKpiPage'), menu: 'TELLY_SALES_KPI', permission: 'action.contact.view_tellysales_status' },
  { path: 'products', load: () => import('./pages/products/product-list/ProductsPage'), menu: 'CAT' },
  { path: 'products/new', load: () => import('./pages/products/product-form/ProductFormPage'), menu: 'CAT' },
  { path: 'products/:id', load: () => import('./pages/products/product-page/ProductDetailPage'), menu: 'CAT' },
  { path: 'products/:id/edit', load: () => import('./pages/products/product-form/ProductFormPage'), menu: 'CAT' },
  { path: 'bundles', load: () => import('./pages/bundles/bundle-list/BundlesPage'), menu: 'BND.library' },
  { path: 'bundles/new', load: () => import('./pages/bundles/bundle-form/BundleFormPage'), menu: 'BND.library' },
  { path: 'bundles/performance', load: () => import('./pages/bundles/performance/BundlePerformancePage'), menu: 'BND.performance' },
  { path: 'bundles/:id', load: () => import('./pages/bundles/bundle-form/BundleFormPage'), menu: 'BND.library' },
  { path: 'funnels', load: () => import('./pages/funnels/funnel-list/FunnelsPage'), menu: 'CHK' },
  { path: 'funnels/new', load: () => import('./pages/funnels/funnel-form/FunnelFormPage'), menu: 'CHK' },
  { path: 'funnels/:id/edit', load: () => import('./pages/funnels/funnel-form/FunnelFormPage'), menu: 'CHK' },
  { path: 'orders/new', load: () => import('./pages/orders/new-order/NewOrderPage'), menu: 'ORD.CREATE' },
  { path: 'orders/scanner', load: () => import('./pages/orders/scanner/OrderScannerPage'), menu: 'ORD.scanner', permission: 'action.order.scan_status_update', feature: SCANNER_FUNCTION_KEY },
  { path: 'orders/daily', load: () => import('./pages/orders/daily-orders/DailyOrdersPage'), menu: 'CRM_DAILY_ORDERS' },
  { path: 'orders/:id', load: () => import('./pages/orders/order-page/OrderDetailPage'), menu: ['ORD', 'CRM_ORDERS_APPROVED'] },
  { path: 'orders', load: () => import('./pages/orders/order-hub/OrderHubPage'), menu: boardMenu },
  { path: 'inventory', load: () => import('./pages/inventory/InventoryPage'), menu: 'IVL' },
  { path: 'settlements', load: () => import('./pages/settlements/settlement-list/CodSettlementsPage'), menu: 'CDR' },
  { path: 'settlements/:id', load: () => import('./pages/settlements/settlement-page/CodSettlementDetailPage'), menu: 'CDR' },
  { path: 'accounting', load: () => import('./pages/accounting/outbox/AccountingOutboxPage'), menu: 'ACC.overview', permission: 'feature.expense' },
  { path: 'accounting/ad-spend', load: () => import('./pages/accounting/ad-spend/AdSpendPage'), menu: 'ACC.adspend', permission: 'feature.expense' },
  { path: 'messages', load: messagesPage, menu: 'INB' },
  { path: 'messages/advanced', load: () => import('./pages/messages/advanced/InboxAdvancedPage'), menu: 'INB.advanced' },
  { path: 'messages/inbox', load: messagesPage, menu: 'INB' },
  { path: 'messages/inbox/:conversationId', load: messagesPage, menu: 'INB' },
  { path: 'messages/chat', load: messagesPage, menu: 'INB' },
  { path: 'messages/chat/:threadId', load: messagesPage, menu: 'INB' },
  { path: 'confirm', load: () => import('./pages/confirm/ConfirmationsPage'), menu: 'CNF' },
  { path: 'follow-ups', load: () => import('./pages/follow-ups/FollowUpsPage'), menu: 'FUP' },
  { path: 'bug-reports', load: () => import('./pages/bug-reports/BugReportsPage'), menu: 'BUG' },
  { path: 'websites', load: () => import('./pages/websites/WebsitesPage'), menu: 'WEB' },
  { path: 'wfa', load: () => import('./pages/wfa/WfaRulesPage'), menu: 'WFA' },
  { path: 'reports/follow-up-booking-rate', load: () => import('./pages/reports/booking-rate/FollowUpBookingRatePage'), menu: 'REPORTS.booking', permission: 'feature.report' },
  { path: 'analytics', load: () => import('./pages/analytics/dashboard/AnalyticsDashboardPage'), menu: 'REPORTS.dashboard', permission: 'feature.report' },
  { path: 'analytics/dashboard-builder', load: () => import('./pages/analytics/dashboard-builder/DashboardBuilderPage'), menu: 'REPORTS.dashboard_builder', permission: 'feature.report' },
  { path: 'analytics/net-profit', load: () => import('./pages/analytics/net-profit/NetProfitPage'), menu: 'REPORTS.netprofit', permission: 'feature.report' },
  { path: 'reports/classic', load: () => import('./pages/reports/classic/ClassicReportsPage'), menu: 'REPORTS.classic', permission: 'feature.report' },
  { path: 'upsell', load: () => import('./pages/upsell/offers/UpsellOffersPage'), menu: 'UPS.offers' },
  { path: 'upsell/tracking', load: () => import('./pages/upsell/tracking/UpsellTrackingPage'), menu: 'UPS.tracking' },
  { path: 'cross-sell', load: () => import('./pages/cross-sell/CrossSellPage'), menu: 'XSELL', permission: 'action.order.view_cross_sell' },
  { path: 'incomplete-conversion-commission', load: () => import('./pages/incomplete-conversion-commission/IncompleteConversionCommissionPage'), menu: 'INCOMPLETE_CONVERSION', permission: 'action.order.view_incomplete_conversion_commissions' },
  { path: 'dialer', load: () => import('./pages/dialer/DialerPage'), menu: 'DIA' },
  { path: 'odm', load: () => import('./pages/odm/OdmPage'), menu: 'ODM' },
  { path: 'automation', load: () => import('./pages/automation/AutomationPage'), menu: 'AUT' },
  { path: 'campaigns', load: () => import('./pages/campaigns/CampaignsPage'), menu: 'CMP' },
  { path: 'ivr', load: () => import('./pages/ivr/IvrPage'), menu: 'AIV' },
  { path: 'settings', load: () => import('./pages/settings/hub/SettingsHubPage') },
  { path: 'settings/menu', load: () => import('./pages/settings/menu/MenuVisibilityPage'), menu: 'BUSINESS.menu', permission: 'feature.hrm_manager' },
  { path: 'settings/custom-fields', load: () => import('./pages/settings/custom-fields/CustomFieldsPage'), menu: 'BUSINESS.custom_fields' },
  { path: 'settings/couriers', load: () => import('./pages/settings/couriers/CourierSettingsPage'), menu: 'SETUP.courier', permission: 'feature.courier_management' },
  { path: 'settings/woocommerce', load: () => import('./pages/settings/woocommerce/WooCommerceSettingsPage'), menu: 'SETUP.website', permission: 'feature.store_integrations' },
  { path: 'settings/print-templates', load: () => import('./pages/settings/print-templates/template-list/PrintTemplatesPage'), menu: 'BUSINESS.print_templates', permission: 'action.settings.print_templates.manage' },
  { path: 'settings/print-templates/:id', load: () => import('./pages/settings/print-templates/template-page/PrintTemplateCustomizePage'), menu: 'BUSINESS.print_templates', permission: 'action.settings.print_templates.manage' },
  { path: 'settings/print-templates/:id/designer', load: () => import('./pages/settings/print-templates/designer/PrintTemplateDesignerPage'), menu: 'BUSINESS.print_templates', permission: 'action.settings.print_templates.manage' },
  { path: 'settings/import-errors', load: () => import('./pages/settings/import-errors/StoreImportErrorsPage'), menu: 'SETUP.import_errors', permission: 'feature.store_integrations' },
  { path: 'settings/roles', load: () => import('./pages/settings/roles/UsersAndRolesPage'), menu: 'BUSINESS.hrm', permission: 'feature.hrm_manager' },
  { path: 'settings/security', load: () => import('./pages/settings/security/SecuritySettingsPage'), menu: 'BUSINESS.security' },
  { path: 'settings/function-controller', load: () => import('./pages/settings/function-controller/FunctionControllerPage') },
  { path: 'settings/company-profile', load: () => import('./pages/settings/company-profile/CompanyProfilePage'), permission: 'feature.company_profile.manage' },
  { path: 'settings/new-update', load: () => import('./pages/settings/new-update/NewUpdatePage'), feature: NEW_UPDATE_FUNCTION_KEY },
  { path: 'settings/contact-sub-statuses', load: () => import('./pages/settings/contact-sub-statuses/ContactSubStatusesPage'), menu: 'BUSINESS.contact_sub_statuses', permission: 'feature.contact_sub_status' },
  { path: 'settings/advanced', load: () => import('./pages/settings/advanced/AdvancedSettingsPage'), menu: 'BUSINESS.advanced' },
  { path: 'hrm/employees', load: () => import('./pages/hrm/employees/EmployeesPage'), menu: 'HRM_SUITE.employees', permission: 'feature.hrm_manager' },
  { path: 'hrm/payroll', load: () => import('./pages/hrm/payroll/PayrollPage'), menu: 'HRM_SUITE.payroll', permission: 'feature.hrm_manager' },
  { path: 'hrm/advances', load: () => import('./pages/hrm/advances/AdvancesPage'), menu: 'HRM_SUITE.advances', permission: 'feature.hrm_manager' },
  { path: 'hrm/attendance', load: () => import('./pages/hrm/attendance/AttendancePage'), menu: 'HRM_SUITE.attendance', permission: 'feature.hrm_manager' },
  { path: 'account/profile', load: () => import('./pages/account/profile/ProfilePage') },
  { path: 'account/activities', load: () => import('./pages/account/activities/MyActivitiesPage') },
];

/** Pages without login. Those for customers have their own entry point, public.tsx. */
const loadLoginPage = () => import('./pages/sign-in/LoginPage');
const LoginPage = lazyWithRetry(loadLoginPage);
preloadOpenedPage(PAGES, APP_BASE_PATH);
preloadWhenIdle(loadLoginPage, ...PAGES.map(({ load }) => load));
const SsoConsumePage = lazyWithRetry(() => import('./pages/sign-in/SsoConsumePage'));

const LOADED = new Map(
  [...new Set(PAGES.map(({ load }) => load))].map((load) => [load, lazyWithRetry(load)]),
);
const ROUTES = PAGES.map((page) => ({ ...page, Page: LOADED.get(page.load) as ComponentType }));

const UNTRACKED_PATHS = ['/index.html', '/login', '/sso/consume'];

const WITHOUT_LAYOUT = (
  <Boundary isPage waiting={<PageLoader />}>
    <Outlet />
  </Boundary>
);

/** Wraps a page in its gates, the menu's as the outermost. */
function Gated({ Page, menu, permission, feature }: (typeof ROUTES)[number]) {
  const { search } = useLocation();
  let content = <Page />;
  if (feature) content = <FunctionGate featureKey={feature}>{content}</FunctionGate>;
  if (permission) content = <PermissionGate code={permission}>{content}</PermissionGate>;
  if (!menu) return content;
  const menuKeys = typeof menu === 'function' ? [menu(new URLSearchParams(search))] : [menu].flat();
  return <MenuGate menuKeys={menuKeys}>{content}</MenuGate>;
}

export function AppRoutes() {
  return (
    <>
      <LastRouteTracker storageKey={LAST_ROUTE_KEY} untracked={UNTRACKED_PATHS} store={nativeStorage.set} />
      <Routes>
        <Route path="/index.html" element={<IndexRedirect lastRouteKey={LAST_ROUTE_KEY} />} />
        <Route element={WITHOUT_LAYOUT}>
          <Route path="/login" element={isNativePlatform() ? <ReturnToShell /> : <LoginPage />} />
          <Route path="/sso/consume" element={<SsoConsumePage />} />
        </Route>

        <Route
          element={
            <RequireAuth>
              <AppLayout />
            </RequireAuth>
          }
        >
          {ROUTES.map((route) => (
            <Route key={route.path} path={route.path} element={<Gated {...route} />} />
          ))}
          <Route path="inbox/*" element={<LegacyMessagesRedirect base="inbox" />} />
          <Route path="chat/*" element={<LegacyMessagesRedirect base="chat" />} />
          <Route path="settings/order-transitions" element={<Navigate to="/orders" replace />} />
          <Route path="settings/workflow-columns" element={<Navigate to="/orders" replace />} />
        </Route>

        <Route path="*" element={<NotFoundPage />} />
      </Routes>
    </>
  );
}
