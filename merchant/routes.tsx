import { type ComponentType, lazy, Suspense } from 'react';
import { Navigate, Route, Routes, useSearchParams } from 'react-router';
import { isNativePlatform } from '../common/bridge';
import { IndexRedirect, LastRouteTracker, ReturnToShell } from '../common/HandoffRoutes';
import { nativeStorage } from '../common/storage';
import { NEW_UPDATE_FUNCTION_KEY, SCANNER_FUNCTION_KEY } from './frame/functionKeys';
import { FunctionGate, MenuGate, PermissionGate } from './frame/Gates';
import { RequireAuth } from './frame/RequireAuth';
import { LAST_ROUTE_KEY } from './frame/session';
import { AppLayout } from './layout/AppLayout';
import { LegacyMessagesRedirect } from './messages/LegacyMessagesRedirect';
import { PageLoader } from './shared/PageLoader';
import { NotFoundPage } from './sign-in/NotFoundPage';

/** Every page is loaded when it is first opened. */
const page = (load: () => Promise<{ default: ComponentType }>) => lazy(load);

const LoginPage = page(() => import('./sign-in/LoginPage'));
const SsoConsumePage = page(() => import('./sign-in/SsoConsumePage'));
const ContactsPage = page(() => import('./contacts/contact-list/ContactsPage'));
const ContactFormPage = page(() => import('./contacts/contact-form/ContactFormPage'));
const ContactDetailPage = page(() => import('./contacts/contact-page/ContactDetailPage'));
const UpsellStatusPage = page(() => import('./upsell-status/UpsellStatusPage'));
const TellysalesPage = page(() => import('./tellysales/board/TellysalesPage'));
const TellysalesKpiPage = page(() => import('./tellysales/kpi/TellysalesKpiPage'));
const ProductsPage = page(() => import('./products/product-list/ProductsPage'));
const ProductFormPage = page(() => import('./products/product-form/ProductFormPage'));
const ProductDetailPage = page(() => import('./products/product-page/ProductDetailPage'));
const BundlesPage = page(() => import('./bundles/bundle-list/BundlesPage'));
const BundleFormPage = page(() => import('./bundles/bundle-form/BundleFormPage'));
const BundlePerformancePage = page(() => import('./bundles/performance/BundlePerformancePage'));
const FunnelsPage = page(() => import('./funnels/funnel-list/FunnelsPage'));
const FunnelFormPage = page(() => import('./funnels/funnel-form/FunnelFormPage'));
const NewOrderPage = page(() => import('./orders/new-order/NewOrderPage'));
const OrderScannerPage = page(() => import('./orders/scanner/OrderScannerPage'));
const DailyOrdersPage = page(() => import('./orders/daily-orders/DailyOrdersPage'));
const OrderDetailPage = page(() => import('./orders/order-page/OrderDetailPage'));
const OrderHubPage = page(() => import('./orders/order-hub/OrderHubPage'));
const InventoryPage = page(() => import('./inventory/InventoryPage'));
const CodSettlementsPage = page(() => import('./settlements/settlement-list/CodSettlementsPage'));
const CodSettlementDetailPage = page(() => import('./settlements/settlement-page/CodSettlementDetailPage'));
const AccountingOutboxPage = page(() => import('./accounting/outbox/AccountingOutboxPage'));
const AdSpendPage = page(() => import('./accounting/ad-spend/AdSpendPage'));
const MessagesPage = page(() => import('./messages/MessagesPage'));
const InboxAdvancedPage = page(() => import('./messages/advanced/InboxAdvancedPage'));
const ConfirmationsPage = page(() => import('./confirm/ConfirmationsPage'));
const FollowUpsPage = page(() => import('./follow-ups/FollowUpsPage'));
const BugReportsPage = page(() => import('./bug-reports/BugReportsPage'));
const WebsitesPage = page(() => import('./websites/WebsitesPage'));
const WfaRulesPage = page(() => import('./wfa/WfaRulesPage'));
const FollowUpBookingRatePage = page(() => import('./reports/booking-rate/FollowUpBookingRatePage'));
const AnalyticsDashboardPage = page(() => import('./analytics/dashboard/AnalyticsDashboardPage'));
const DashboardBuilderPage = page(() => import('./analytics/dashboard-builder/DashboardBuilderPage'));
const NetProfitPage = page(() => import('./analytics/net-profit/NetProfitPage'));
const ClassicReportsPage = page(() => import('./reports/classic/ClassicReportsPage'));
const UpsellOffersPage = page(() => import('./upsell/offers/UpsellOffersPage'));
const UpsellTrackingPage = page(() => import('./upsell/tracking/UpsellTrackingPage'));
const CrossSellPage = page(() => import('./cross-sell/CrossSellPage'));
const IncompleteConversionCommissionPage = page(
  () => import('./incomplete-conversion-commission/IncompleteConversionCommissionPage'),
);
const DialerPage = page(() => import('./dialer/DialerPage'));
const OdmPage = page(() => import('./odm/OdmPage'));
const AutomationPage = page(() => import('./automation/AutomationPage'));
const CampaignsPage = page(() => import('./campaigns/CampaignsPage'));
const IvrPage = page(() => import('./ivr/IvrPage'));
const SettingsHubPage = page(() => import('./settings/hub/SettingsHubPage'));
const MenuVisibilityPage = page(() => import('./settings/menu/MenuVisibilityPage'));
const CustomFieldsPage = page(() => import('./settings/custom-fields/CustomFieldsPage'));
const CourierSettingsPage = page(() => import('./settings/couriers/CourierSettingsPage'));
const WooCommerceSettingsPage = page(() => import('./settings/woocommerce/WooCommerceSettingsPage'));
const PrintTemplatesPage = page(() => import('./settings/print-templates/template-list/PrintTemplatesPage'));
const PrintTemplateCustomizePage = page(
  () => import('./settings/print-templates/template-page/PrintTemplateCustomizePage'),
);
const PrintTemplateDesignerPage = page(
  () => import('./settings/print-templates/designer/PrintTemplateDesignerPage'),
);
const StoreImportErrorsPage = page(() => import('./settings/import-errors/StoreImportErrorsPage'));
const UsersAndRolesPage = page(() => import('./settings/roles/UsersAndRolesPage'));
const SecuritySettingsPage = page(() => import('./settings/security/SecuritySettingsPage'));
const FunctionControllerPage = page(() => import('./settings/function-controller/FunctionControllerPage'));
const CompanyProfilePage = page(() => import('./settings/company-profile/CompanyProfilePage'));
const NewUpdatePage = page(() => import('./settings/new-update/NewUpdatePage'));
const ContactSubStatusesPage = page(() => import('./settings/contact-sub-statuses/ContactSubStatusesPage'));
const AdvancedSettingsPage = page(() => import('./settings/advanced/AdvancedSettingsPage'));
const EmployeesPage = page(() => import('./hrm/employees/EmployeesPage'));
const PayrollPage = page(() => import('./hrm/payroll/PayrollPage'));
const AdvancesPage = page(() => import('./hrm/advances/AdvancesPage'));
const AttendancePage = page(() => import('./hrm/attendance/AttendancePage'));
const ProfilePage = page(() => import('./account/profile/ProfilePage'));
const MyActivitiesPage = page(() => import('./account/activities/MyActivitiesPage'));
const FunnelCheckoutPage = page(() => import('./funnels/checkout/FunnelCheckoutPage'));
const PublicTrackingPage = page(() => import('./track/PublicTrackingPage'));
const HomeDashboardPage = page(() => import('./layout/home/HomeDashboardPage'));

const UNTRACKED_PATHS = ['/index.html', '/login', '/sso/consume'];

/** The two workflows of the board are two menu entries. */
function OrdersRoute() {
  const [query] = useSearchParams();
  const menuKey = query.get('workflow') === 'approved' ? 'CRM_ORDERS_APPROVED' : 'ORD';
  return (
    <MenuGate menuKeys={[menuKey]}>
      <OrderHubPage />
    </MenuGate>
  );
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
          <Route
            path="contacts"
            element={
              <MenuGate menuKeys={['CNT']}>
                <ContactsPage />
              </MenuGate>
            }
          />
          <Route
            path="contacts/new"
            element={
              <MenuGate menuKeys={['CNT']}>
                <ContactFormPage />
              </MenuGate>
            }
          />
          <Route
            path="contacts/:id"
            element={
              <MenuGate menuKeys={['CNT']}>
                <ContactDetailPage />
              </MenuGate>
            }
          />
          <Route
            path="contacts/:id/edit"
            element={
              <MenuGate menuKeys={['CNT']}>
                <ContactFormPage />
              </MenuGate>
            }
          />
          <Route
            path="upsell-status"
            element={
              <MenuGate menuKeys={['UPSELL_STATUS']}>
                <PermissionGate code="action.contact.view_upsell_status">
                  <UpsellStatusPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="tellysales"
            element={
              <MenuGate menuKeys={['TELLY_SALES']}>
                <PermissionGate code="action.contact.view_tellysales_status">
                  <TellysalesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="tellysales/kpi"
            element={
              <MenuGate menuKeys={['TELLY_SALES_KPI']}>
                <PermissionGate code="action.contact.view_tellysales_status">
                  <TellysalesKpiPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="products"
            element={
              <MenuGate menuKeys={['CAT']}>
                <ProductsPage />
              </MenuGate>
            }
          />
          <Route
            path="products/new"
            element={
              <MenuGate menuKeys={['CAT']}>
                <ProductFormPage />
              </MenuGate>
            }
          />
          <Route
            path="products/:id"
            element={
              <MenuGate menuKeys={['CAT']}>
                <ProductDetailPage />
              </MenuGate>
            }
          />
          <Route
            path="products/:id/edit"
            element={
              <MenuGate menuKeys={['CAT']}>
                <ProductFormPage />
              </MenuGate>
            }
          />
          <Route
            path="bundles"
            element={
              <MenuGate menuKeys={['BND.library']}>
                <BundlesPage />
              </MenuGate>
            }
          />
          <Route
            path="bundles/new"
            element={
              <MenuGate menuKeys={['BND.library']}>
                <BundleFormPage />
              </MenuGate>
            }
          />
          <Route
            path="bundles/performance"
            element={
              <MenuGate menuKeys={['BND.performance']}>
                <BundlePerformancePage />
              </MenuGate>
            }
          />
          <Route
            path="bundles/:id"
            element={
              <MenuGate menuKeys={['BND.library']}>
                <BundleFormPage />
              </MenuGate>
            }
          />
          <Route
            path="funnels"
            element={
              <MenuGate menuKeys={['CHK']}>
                <FunnelsPage />
              </MenuGate>
            }
          />
          <Route
            path="funnels/new"
            element={
              <MenuGate menuKeys={['CHK']}>
                <FunnelFormPage />
              </MenuGate>
            }
          />
          <Route
            path="funnels/:id/edit"
            element={
              <MenuGate menuKeys={['CHK']}>
                <FunnelFormPage />
              </MenuGate>
            }
          />
          <Route
            path="orders/new"
            element={
              <MenuGate menuKeys={['ORD.CREATE']}>
                <NewOrderPage />
              </MenuGate>
            }
          />
          <Route
            path="orders/scanner"
            element={
              <MenuGate menuKeys={['ORD.scanner']}>
                <PermissionGate code="action.order.scan_status_update">
                  <FunctionGate featureKey={SCANNER_FUNCTION_KEY}>
                    <OrderScannerPage />
                  </FunctionGate>
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="orders/daily"
            element={
              <MenuGate menuKeys={['CRM_DAILY_ORDERS']}>
                <DailyOrdersPage />
              </MenuGate>
            }
          />
          <Route
            path="orders/:id"
            element={
              <MenuGate menuKeys={['ORD', 'CRM_ORDERS_APPROVED']}>
                <OrderDetailPage />
              </MenuGate>
            }
          />
          <Route path="orders" element={<OrdersRoute />} />
          <Route
            path="inventory"
            element={
              <MenuGate menuKeys={['IVL']}>
                <InventoryPage />
              </MenuGate>
            }
          />
          <Route
            path="settlements"
            element={
              <MenuGate menuKeys={['CDR']}>
                <CodSettlementsPage />
              </MenuGate>
            }
          />
          <Route
            path="settlements/:id"
            element={
              <MenuGate menuKeys={['CDR']}>
                <CodSettlementDetailPage />
              </MenuGate>
            }
          />
          <Route
            path="accounting"
            element={
              <MenuGate menuKeys={['ACC.overview']}>
                <PermissionGate code="feature.expense">
                  <AccountingOutboxPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="accounting/ad-spend"
            element={
              <MenuGate menuKeys={['ACC.adspend']}>
                <PermissionGate code="feature.expense">
                  <AdSpendPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="messages"
            element={
              <MenuGate menuKeys={['INB']}>
                <MessagesPage />
              </MenuGate>
            }
          />
          <Route
            path="messages/advanced"
            element={
              <MenuGate menuKeys={['INB.advanced']}>
                <InboxAdvancedPage />
              </MenuGate>
            }
          />
          <Route
            path="messages/inbox"
            element={
              <MenuGate menuKeys={['INB']}>
                <MessagesPage />
              </MenuGate>
            }
          />
          <Route
            path="messages/inbox/:conversationId"
            element={
              <MenuGate menuKeys={['INB']}>
                <MessagesPage />
              </MenuGate>
            }
          />
          <Route
            path="messages/chat"
            element={
              <MenuGate menuKeys={['INB']}>
                <MessagesPage />
              </MenuGate>
            }
          />
          <Route
            path="messages/chat/:threadId"
            element={
              <MenuGate menuKeys={['INB']}>
                <MessagesPage />
              </MenuGate>
            }
          />
          <Route
            path="confirm"
            element={
              <MenuGate menuKeys={['CNF']}>
                <ConfirmationsPage />
              </MenuGate>
            }
          />
          <Route
            path="follow-ups"
            element={
              <MenuGate menuKeys={['FUP']}>
                <FollowUpsPage />
              </MenuGate>
            }
          />
          <Route
            path="bug-reports"
            element={
              <MenuGate menuKeys={['BUG']}>
                <BugReportsPage />
              </MenuGate>
            }
          />
          <Route
            path="websites"
            element={
              <MenuGate menuKeys={['WEB']}>
                <WebsitesPage />
              </MenuGate>
            }
          />
          <Route
            path="wfa"
            element={
              <MenuGate menuKeys={['WFA']}>
                <WfaRulesPage />
              </MenuGate>
            }
          />
          <Route
            path="reports/follow-up-booking-rate"
            element={
              <MenuGate menuKeys={['REPORTS.booking']}>
                <PermissionGate code="feature.report">
                  <FollowUpBookingRatePage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="analytics"
            element={
              <MenuGate menuKeys={['REPORTS.dashboard']}>
                <PermissionGate code="feature.report">
                  <AnalyticsDashboardPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="analytics/dashboard-builder"
            element={
              <MenuGate menuKeys={['REPORTS.dashboard_builder']}>
                <PermissionGate code="feature.report">
                  <DashboardBuilderPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="analytics/net-profit"
            element={
              <MenuGate menuKeys={['REPORTS.netprofit']}>
                <PermissionGate code="feature.report">
                  <NetProfitPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="reports/classic"
            element={
              <MenuGate menuKeys={['REPORTS.classic']}>
                <PermissionGate code="feature.report">
                  <ClassicReportsPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="upsell"
            element={
              <MenuGate menuKeys={['UPS.offers']}>
                <UpsellOffersPage />
              </MenuGate>
            }
          />
          <Route
            path="upsell/tracking"
            element={
              <MenuGate menuKeys={['UPS.tracking']}>
                <UpsellTrackingPage />
              </MenuGate>
            }
          />
          <Route
            path="cross-sell"
            element={
              <MenuGate menuKeys={['XSELL']}>
                <PermissionGate code="action.order.view_cross_sell">
                  <CrossSellPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="incomplete-conversion-commission"
            element={
              <MenuGate menuKeys={['INCOMPLETE_CONVERSION']}>
                <PermissionGate code="action.order.view_incomplete_conversion_commissions">
                  <IncompleteConversionCommissionPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="dialer"
            element={
              <MenuGate menuKeys={['DIA']}>
                <DialerPage />
              </MenuGate>
            }
          />
          <Route
            path="odm"
            element={
              <MenuGate menuKeys={['ODM']}>
                <OdmPage />
              </MenuGate>
            }
          />
          <Route
            path="automation"
            element={
              <MenuGate menuKeys={['AUT']}>
                <AutomationPage />
              </MenuGate>
            }
          />
          <Route
            path="campaigns"
            element={
              <MenuGate menuKeys={['CMP']}>
                <CampaignsPage />
              </MenuGate>
            }
          />
          <Route
            path="ivr"
            element={
              <MenuGate menuKeys={['AIV']}>
                <IvrPage />
              </MenuGate>
            }
          />
          <Route path="settings" element={<SettingsHubPage />} />
          <Route
            path="settings/menu"
            element={
              <MenuGate menuKeys={['BUSINESS.menu']}>
                <PermissionGate code="feature.hrm_manager">
                  <MenuVisibilityPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/custom-fields"
            element={
              <MenuGate menuKeys={['BUSINESS.custom_fields']}>
                <CustomFieldsPage />
              </MenuGate>
            }
          />
          <Route
            path="settings/couriers"
            element={
              <MenuGate menuKeys={['SETUP.courier']}>
                <PermissionGate code="feature.courier_management">
                  <CourierSettingsPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/woocommerce"
            element={
              <MenuGate menuKeys={['SETUP.website']}>
                <PermissionGate code="feature.store_integrations">
                  <WooCommerceSettingsPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/print-templates"
            element={
              <MenuGate menuKeys={['BUSINESS.print_templates']}>
                <PermissionGate code="action.settings.print_templates.manage">
                  <PrintTemplatesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/print-templates/:id"
            element={
              <MenuGate menuKeys={['BUSINESS.print_templates']}>
                <PermissionGate code="action.settings.print_templates.manage">
                  <PrintTemplateCustomizePage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/print-templates/:id/designer"
            element={
              <MenuGate menuKeys={['BUSINESS.print_templates']}>
                <PermissionGate code="action.settings.print_templates.manage">
                  <PrintTemplateDesignerPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/import-errors"
            element={
              <MenuGate menuKeys={['SETUP.import_errors']}>
                <PermissionGate code="feature.store_integrations">
                  <StoreImportErrorsPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/roles"
            element={
              <MenuGate menuKeys={['BUSINESS.hrm']}>
                <PermissionGate code="feature.hrm_manager">
                  <UsersAndRolesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/security"
            element={
              <MenuGate menuKeys={['BUSINESS.security']}>
                <SecuritySettingsPage />
              </MenuGate>
            }
          />
          <Route path="settings/function-controller" element={<FunctionControllerPage />} />
          <Route
            path="settings/company-profile"
            element={
              <PermissionGate code="feature.company_profile.manage">
                <CompanyProfilePage />
              </PermissionGate>
            }
          />
          <Route
            path="settings/new-update"
            element={
              <FunctionGate featureKey={NEW_UPDATE_FUNCTION_KEY}>
                <NewUpdatePage />
              </FunctionGate>
            }
          />
          <Route
            path="settings/contact-sub-statuses"
            element={
              <MenuGate menuKeys={['BUSINESS.contact_sub_statuses']}>
                <PermissionGate code="feature.contact_sub_status">
                  <ContactSubStatusesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="settings/advanced"
            element={
              <MenuGate menuKeys={['BUSINESS.advanced']}>
                <AdvancedSettingsPage />
              </MenuGate>
            }
          />
          <Route
            path="hrm/employees"
            element={
              <MenuGate menuKeys={['HRM_SUITE.employees']}>
                <PermissionGate code="feature.hrm_manager">
                  <EmployeesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="hrm/payroll"
            element={
              <MenuGate menuKeys={['HRM_SUITE.payroll']}>
                <PermissionGate code="feature.hrm_manager">
                  <PayrollPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="hrm/advances"
            element={
              <MenuGate menuKeys={['HRM_SUITE.advances']}>
                <PermissionGate code="feature.hrm_manager">
                  <AdvancesPage />
                </PermissionGate>
              </MenuGate>
            }
          />
          <Route
            path="hrm/attendance"
            element={
              <MenuGate menuKeys={['HRM_SUITE.attendance']}>
                <PermissionGate code="feature.hrm_manager">
                  <AttendancePage />
                </PermissionGate>
              </MenuGate>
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
