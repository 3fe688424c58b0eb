import { type ComponentType, lazy, Suspense } from 'react';
import { Navigate, Route, Routes, useSearchParams } from 'react-router';
import { isNativePlatform } from '../common/bridge';
import { IndexRedirect, LastRouteTracker, ReturnToShell } from '../common/HandoffRoutes';
import { PageLoader } from '../common/office/PageLoader';
import { nativeStorage } from '../common/storage';
import { NEW_UPDATE_FUNCTION_KEY, SCANNER_FUNCTION_KEY } from './frame/functionKeys';
import { FunctionGate, MenuGate, PermissionGate } from './frame/Gates';
import { RequireAuth } from './frame/RequireAuth';
import { LAST_ROUTE_KEY } from './frame/session';
import { AppLayout } from './layout/AppLayout';
import { LegacyMessagesRedirect } from './pages/messages/LegacyMessagesRedirect';
import { NotFoundPage } from './pages/sign-in/NotFoundPage';

/** Every page is loaded when it is first opened. */
const page = (load: () => Promise<{ default: ComponentType }>) => lazy(load);

const LoginPage = page(() => import('./pages/sign-in/LoginPage'));
const SsoConsumePage = page(() => import('./pages/sign-in/SsoConsumePage'));
const ContactsPage = page(() => import('./pages/contacts/contact-list/ContactsPage'));
const ContactFormPage = page(() => import('./pages/contacts/contact-form/ContactFormPage'));
const ContactDetailPage = page(() => import('./pages/contacts/contact-page/ContactDetailPage'));
const UpsellStatusPage = page(() => import('./pages/upsell-status/UpsellStatusPage'));
const TellysalesPage = page(() => import('./pages/tellysales/board/TellysalesPage'));
const TellysalesKpiPage = page(() => import('./pages/tellysales/kpi/TellysalesKpiPage'));
const ProductsPage = page(() => import('./pages/products/product-list/ProductsPage'));
const ProductFormPage = page(() => import('./pages/products/product-form/ProductFormPage'));
const ProductDetailPage = page(() => import('./pages/products/product-page/ProductDetailPage'));
const BundlesPage = page(() => import('./pages/bundles/bundle-list/BundlesPage'));
const BundleFormPage = page(() => import('./pages/bundles/bundle-form/BundleFormPage'));
const BundlePerformancePage = page(() => import('./pages/bundles/performance/BundlePerformancePage'));
const FunnelsPage = page(() => import('./pages/funnels/funnel-list/FunnelsPage'));
const FunnelFormPage = page(() => import('./pages/funnels/funnel-form/FunnelFormPage'));
const NewOrderPage = page(() => import('./pages/orders/new-order/NewOrderPage'));
const OrderScannerPage = page(() => import('./pages/orders/scanner/OrderScannerPage'));
const DailyOrdersPage = page(() => import('./pages/orders/daily-orders/DailyOrdersPage'));
const OrderDetailPage = page(() => import('./pages/orders/order-page/OrderDetailPage'));
const OrderHubPage = page(() => import('./pages/orders/order-hub/OrderHubPage'));
const InventoryPage = page(() => import('./pages/inventory/InventoryPage'));
const CodSettlementsPage = page(() => import('./pages/settlements/settlement-list/CodSettlementsPage'));
const CodSettlementDetailPage = page(
  () => import('./pages/settlements/settlement-page/CodSettlementDetailPage'),
);
const AccountingOutboxPage = page(() => import('./pages/accounting/outbox/AccountingOutboxPage'));
const AdSpendPage = page(() => import('./pages/accounting/ad-spend/AdSpendPage'));
const MessagesPage = page(() => import('./pages/messages/MessagesPage'));
const InboxAdvancedPage = page(() => import('./pages/messages/advanced/InboxAdvancedPage'));
const ConfirmationsPage = page(() => import('./pages/confirm/ConfirmationsPage'));
const FollowUpsPage = page(() => import('./pages/follow-ups/FollowUpsPage'));
const BugReportsPage = page(() => import('./pages/bug-reports/BugReportsPage'));
const WebsitesPage = page(() => import('./pages/websites/WebsitesPage'));
const WfaRulesPage = page(() => import('./pages/wfa/WfaRulesPage'));
const FollowUpBookingRatePage = page(() => import('./pages/reports/booking-rate/FollowUpBookingRatePage'));
const AnalyticsDashboardPage = page(() => import('./pages/analytics/dashboard/AnalyticsDashboardPage'));
const DashboardBuilderPage = page(() => import('./pages/analytics/dashboard-builder/DashboardBuilderPage'));
const NetProfitPage = page(() => import('./pages/analytics/net-profit/NetProfitPage'));
const ClassicReportsPage = page(() => import('./pages/reports/classic/ClassicReportsPage'));
const UpsellOffersPage = page(() => import('./pages/upsell/offers/UpsellOffersPage'));
const UpsellTrackingPage = page(() => import('./pages/upsell/tracking/UpsellTrackingPage'));
const CrossSellPage = page(() => import('./pages/cross-sell/CrossSellPage'));
const IncompleteConversionCommissionPage = page(
  () => import('./pages/incomplete-conversion-commission/IncompleteConversionCommissionPage'),
);
const DialerPage = page(() => import('./pages/dialer/DialerPage'));
const OdmPage = page(() => import('./pages/odm/OdmPage'));
const AutomationPage = page(() => import('./pages/automation/AutomationPage'));
const CampaignsPage = page(() => import('./pages/campaigns/CampaignsPage'));
const IvrPage = page(() => import('./pages/ivr/IvrPage'));
const SettingsHubPage = page(() => import('./pages/settings/hub/SettingsHubPage'));
const MenuVisibilityPage = page(() => import('./pages/settings/menu/MenuVisibilityPage'));
const CustomFieldsPage = page(() => import('./pages/settings/custom-fields/CustomFieldsPage'));
const CourierSettingsPage = page(() => import('./pages/settings/couriers/CourierSettingsPage'));
const WooCommerceSettingsPage = page(() => import('./pages/settings/woocommerce/WooCommerceSettingsPage'));
const PrintTemplatesPage = page(
  () => import('./pages/settings/print-templates/template-list/PrintTemplatesPage'),
);
const PrintTemplateCustomizePage = page(
  () => import('./pages/settings/print-templates/template-page/PrintTemplateCustomizePage'),
);
const PrintTemplateDesignerPage = page(
  () => import('./pages/settings/print-templates/designer/PrintTemplateDesignerPage'),
);
const StoreImportErrorsPage = page(() => import('./pages/settings/import-errors/StoreImportErrorsPage'));
const UsersAndRolesPage = page(() => import('./pages/settings/roles/UsersAndRolesPage'));
const SecuritySettingsPage = page(() => import('./pages/settings/security/SecuritySettingsPage'));
const FunctionControllerPage = page(
  () => import('./pages/settings/function-controller/FunctionControllerPage'),
);
const CompanyProfilePage = page(() => import('./pages/settings/company-profile/CompanyProfilePage'));
const NewUpdatePage = page(() => import('./pages/settings/new-update/NewUpdatePage'));
const ContactSubStatusesPage = page(
  () => import('./pages/settings/contact-sub-statuses/ContactSubStatusesPage'),
);
const AdvancedSettingsPage = page(() => import('./pages/settings/advanced/AdvancedSettingsPage'));
const EmployeesPage = page(() => import('./pages/hrm/employees/EmployeesPage'));
const PayrollPage = page(() => import('./pages/hrm/payroll/PayrollPage'));
const AdvancesPage = page(() => import('./pages/hrm/advances/AdvancesPage'));
const AttendancePage = page(() => import('./pages/hrm/attendance/AttendancePage'));
const ProfilePage = page(() => import('./pages/account/profile/ProfilePage'));
const MyActivitiesPage = page(() => import('./pages/account/activities/MyActivitiesPage'));
const FunnelCheckoutPage = page(() => import('./pages/funnels/checkout/FunnelCheckoutPage'));
const PublicTrackingPage = page(() => import('./pages/track/PublicTrackingPage'));
const HomeDashboardPage = page(() => import('./layout/home/HomeDashboardPage'));

const UNTRACKED_PATHS = ['/index.html', '/login', '/sso/consume'];

/** The two workflows of the board are two menu entries. */
function OrdersRoute() {
  const [query] = useSearchParams();
  const menuKey = query.get('workflow') === 'approved' ? 'CRM_ORDERS_APPROVED' : 'ORD';
  return <Gated page={OrderHubPage} menu={menuKey} />;
}

interface GatedProps {
  page: ComponentType;
  /** Menu entries; one that is open is enough. */
  menu?: string | readonly string[];
  permission?: string;
  feature?: string;
}

/** A page behind the gates that are named, the menu's outermost. */
function Gated({ page: Page, menu, permission, feature }: GatedProps) {
  let content = <Page />;
  if (feature) content = <FunctionGate featureKey={feature}>{content}</FunctionGate>;
  if (permission) content = <PermissionGate code={permission}>{content}</PermissionGate>;
  if (menu) content = <MenuGate menuKeys={[menu].flat()}>{content}</MenuGate>;
  return content;
}

export function AppRoutes() {
  return (
    <Suspense fallback={<PageLoader />}>
      <LastRouteTracker storageKey={LAST_ROUTE_KEY} untracked={UNTRACKED_PATHS} store={nativeStorage.set} />
      <Routes>
        <Route path="/index.html" element={<IndexRedirect lastRouteKey={LAST_ROUTE_KEY} />} />
        <Route path="/login" element={isNativePlatform() ? <ReturnToShell /> : <LoginPage />} />
        <Route path="/sso/consume" element={<SsoConsumePage />} />
        <Route path="/f/:slug" element={<FunnelCheckoutPage />} />
        <Route path="/track/:token" element={<PublicTrackingPage />} />

        <Route
          element={
            <RequireAuth>
              <AppLayout />
            </RequireAuth>
          }
        >
          <Route index element={<HomeDashboardPage />} />
          <Route path="contacts" element={<Gated page={ContactsPage} menu="CNT" />} />
          <Route path="contacts/new" element={<Gated page={ContactFormPage} menu="CNT" />} />
          <Route path="contacts/:id" element={<Gated page={ContactDetailPage} menu="CNT" />} />
          <Route path="contacts/:id/edit" element={<Gated page={ContactFormPage} menu="CNT" />} />
          <Route
            path="upsell-status"
            element={
              <Gated
                page={UpsellStatusPage}
                menu="UPSELL_STATUS"
                permission="action.contact.view_upsell_status"
              />
            }
          />
          <Route
            path="tellysales"
            element={
              <Gated
                page={TellysalesPage}
                menu="TELLY_SALES"
                permission="action.contact.view_tellysales_status"
              />
            }
          />
          <Route
            path="tellysales/kpi"
            element={
              <Gated
                page={TellysalesKpiPage}
                menu="TELLY_SALES_KPI"
                permission="action.contact.view_tellysales_status"
              />
            }
          />
          <Route path="products" element={<Gated page={ProductsPage} menu="CAT" />} />
          <Route path="products/new" element={<Gated page={ProductFormPage} menu="CAT" />} />
          <Route path="products/:id" element={<Gated page={ProductDetailPage} menu="CAT" />} />
          <Route path="products/:id/edit" element={<Gated page={ProductFormPage} menu="CAT" />} />
          <Route path="bundles" element={<Gated page={BundlesPage} menu="BND.library" />} />
          <Route path="bundles/new" element={<Gated page={BundleFormPage} menu="BND.library" />} />
          <Route
            path="bundles/performance"
            element={<Gated page={BundlePerformancePage} menu="BND.performance" />}
          />
          <Route path="bundles/:id" element={<Gated page={BundleFormPage} menu="BND.library" />} />
          <Route path="funnels" element={<Gated page={FunnelsPage} menu="CHK" />} />
          <Route path="funnels/new" element={<Gated page={FunnelFormPage} menu="CHK" />} />
          <Route path="funnels/:id/edit" element={<Gated page={FunnelFormPage} menu="CHK" />} />
          <Route path="orders/new" element={<Gated page={NewOrderPage} menu="ORD.CREATE" />} />
          <Route
            path="orders/scanner"
            element={
              <Gated
                page={OrderScannerPage}
                menu="ORD.scanner"
                permission="action.order.scan_status_update"
                feature={SCANNER_FUNCTION_KEY}
              />
            }
          />
          <Route path="orders/daily" element={<Gated page={DailyOrdersPage} menu="CRM_DAILY_ORDERS" />} />
          <Route
            path="orders/:id"
            element={<Gated page={OrderDetailPage} menu={['ORD', 'CRM_ORDERS_APPROVED']} />}
          />
          <Route path="orders" element={<OrdersRoute />} />
          <Route path="inventory" element={<Gated page={InventoryPage} menu="IVL" />} />
          <Route path="settlements" element={<Gated page={CodSettlementsPage} menu="CDR" />} />
          <Route path="settlements/:id" element={<Gated page={CodSettlementDetailPage} menu="CDR" />} />
          <Route
            path="accounting"
            element={<Gated page={AccountingOutboxPage} menu="ACC.overview" permission="feature.expense" />}
          />
          <Route
            path="accounting/ad-spend"
            element={<Gated page={AdSpendPage} menu="ACC.adspend" permission="feature.expense" />}
          />
          <Route path="messages" element={<Gated page={MessagesPage} menu="INB" />} />
          <Route path="messages/advanced" element={<Gated page={InboxAdvancedPage} menu="INB.advanced" />} />
          <Route path="messages/inbox" element={<Gated page={MessagesPage} menu="INB" />} />
          <Route path="messages/inbox/:conversationId" element={<Gated page={MessagesPage} menu="INB" />} />
          <Route path="messages/chat" element={<Gated page={MessagesPage} menu="INB" />} />
          <Route path="messages/chat/:threadId" element={<Gated page={MessagesPage} menu="INB" />} />
          <Route path="confirm" element={<Gated page={ConfirmationsPage} menu="CNF" />} />
          <Route path="follow-ups" element={<Gated page={FollowUpsPage} menu="FUP" />} />
          <Route path="bug-reports" element={<Gated page={BugReportsPage} menu="BUG" />} />
          <Route path="websites" element={<Gated page={WebsitesPage} menu="WEB" />} />
          <Route path="wfa" element={<Gated page={WfaRulesPage} menu="WFA" />} />
          <Route
            path="reports/follow-up-booking-rate"
            element={
              <Gated page={FollowUpBookingRatePage} menu="REPORTS.booking" permission="feature.report" />
            }
          />
          <Route
            path="analytics"
            element={
              <Gated page={AnalyticsDashboardPage} menu="REPORTS.dashboard" permission="feature.report" />
            }
          />
          <Route
            path="analytics/dashboard-builder"
            element={
              <Gated
                page={DashboardBuilderPage}
                menu="REPORTS.dashboard_builder"
                permission="feature.report"
              />
            }
          />
          <Route
            path="analytics/net-profit"
            element={<Gated page={NetProfitPage} menu="REPORTS.netprofit" permission="feature.report" />}
          />
          <Route
            path="reports/classic"
            element={<Gated page={ClassicReportsPage} menu="REPORTS.classic" permission="feature.report" />}
          />
          <Route path="upsell" element={<Gated page={UpsellOffersPage} menu="UPS.offers" />} />
          <Route path="upsell/tracking" element={<Gated page={UpsellTrackingPage} menu="UPS.tracking" />} />
          <Route
            path="cross-sell"
            element={<Gated page={CrossSellPage} menu="XSELL" permission="action.order.view_cross_sell" />}
          />
          <Route
            path="incomplete-conversion-commission"
            element={
              <Gated
                page={IncompleteConversionCommissionPage}
                menu="INCOMPLETE_CONVERSION"
                permission="action.order.view_incomplete_conversion_commissions"
              />
            }
          />
          <Route path="dialer" element={<Gated page={DialerPage} menu="DIA" />} />
          <Route path="odm" element={<Gated page={OdmPage} menu="ODM" />} />
          <Route path="automation" element={<Gated page={AutomationPage} menu="AUT" />} />
          <Route path="campaigns" element={<Gated page={CampaignsPage} menu="CMP" />} />
          <Route path="ivr" element={<Gated page={IvrPage} menu="AIV" />} />
          <Route path="settings" element={<SettingsHubPage />} />
          <Route
            path="settings/menu"
            element={
              <Gated page={MenuVisibilityPage} menu="BUSINESS.menu" permission="feature.hrm_manager" />
            }
          />
          <Route
            path="settings/custom-fields"
            element={<Gated page={CustomFieldsPage} menu="BUSINESS.custom_fields" />}
          />
          <Route
            path="settings/couriers"
            element={
              <Gated
                page={CourierSettingsPage}
                menu="SETUP.courier"
                permission="feature.courier_management"
              />
            }
          />
          <Route
            path="settings/woocommerce"
            element={
              <Gated
                page={WooCommerceSettingsPage}
                menu="SETUP.website"
                permission="feature.store_integrations"
              />
            }
          />
          <Route
            path="settings/print-templates"
            element={
              <Gated
                page={PrintTemplatesPage}
                menu="BUSINESS.print_templates"
                permission="action.settings.print_templates.manage"
              />
            }
          />
          <Route
            path="settings/print-templates/:id"
            element={
              <Gated
                page={PrintTemplateCustomizePage}
                menu="BUSINESS.print_templates"
                permission="action.settings.print_templates.manage"
              />
            }
          />
          <Route
            path="settings/print-templates/:id/designer"
            element={
              <Gated
                page={PrintTemplateDesignerPage}
                menu="BUSINESS.print_templates"
                permission="action.settings.print_templates.manage"
              />
            }
          />
          <Route
            path="settings/import-errors"
            element={
              <Gated
                page={StoreImportErrorsPage}
                menu="SETUP.import_errors"
                permission="feature.store_integrations"
              />
            }
          />
          <Route
            path="settings/roles"
            element={<Gated page={UsersAndRolesPage} menu="BUSINESS.hrm" permission="feature.hrm_manager" />}
          />
          <Route
            path="settings/security"
            element={<Gated page={SecuritySettingsPage} menu="BUSINESS.security" />}
          />
          <Route path="settings/function-controller" element={<FunctionControllerPage />} />
          <Route
            path="settings/company-profile"
            element={<Gated page={CompanyProfilePage} permission="feature.company_profile.manage" />}
          />
          <Route
            path="settings/new-update"
            element={<Gated page={NewUpdatePage} feature={NEW_UPDATE_FUNCTION_KEY} />}
          />
          <Route
            path="settings/contact-sub-statuses"
            element={
              <Gated
                page={ContactSubStatusesPage}
                menu="BUSINESS.contact_sub_statuses"
                permission="feature.contact_sub_status"
              />
            }
          />
          <Route
            path="settings/advanced"
            element={<Gated page={AdvancedSettingsPage} menu="BUSINESS.advanced" />}
          />
          <Route
            path="hrm/employees"
            element={
              <Gated page={EmployeesPage} menu="HRM_SUITE.employees" permission="feature.hrm_manager" />
            }
          />
          <Route
            path="hrm/payroll"
            element={<Gated page={PayrollPage} menu="HRM_SUITE.payroll" permission="feature.hrm_manager" />}
          />
          <Route
            path="hrm/advances"
            element={<Gated page={AdvancesPage} menu="HRM_SUITE.advances" permission="feature.hrm_manager" />}
          />
          <Route
            path="hrm/attendance"
            element={
              <Gated page={AttendancePage} menu="HRM_SUITE.attendance" permission="feature.hrm_manager" />
            }
          />
          <Route path="account/profile" element={<ProfilePage />} />
          <Route path="account/activities" element={<MyActivitiesPage />} />
          <Route path="inbox/*" element={<LegacyMessagesRedirect base="inbox" />} />
          <Route path="chat/*" element={<LegacyMessagesRedirect base="chat" />} />
          <Route path="settings/order-transitions" element={<Navigate to="/orders" replace />} />
          <Route path="settings/workflow-columns" element={<Navigate to="/orders" replace />} />
        </Route>

        <Route path="*" element={<NotFoundPage />} />
      </Routes>
    </Suspense>
  );
}
