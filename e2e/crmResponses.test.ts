import { expect, test } from 'vitest';
import type { AdSpendEntry } from '../merchant/api/figures/adSpend';
import type {
  AnalyticsOverview,
  BusinessIntelligenceReport,
  DistrictStat,
  EstimatedProfitReport,
  MarketingReport,
  NetProfitReport,
  OperationsReport,
  OrdersBySourceStatus,
  ProductAnalytics,
} from '../merchant/api/figures/analytics';
import type { ClassicReport } from '../merchant/api/figures/classicReports';
import type { DashboardLayout, DashboardWidget, MyDashboardCard } from '../merchant/api/figures/dashboards';
import type { ScheduledReport } from '../merchant/api/figures/scheduledReports';
import type { AutomationRecipe, AutomationRun } from '../merchant/api/inbox/automation';
import type {
  Campaign,
  CampaignContact,
  CampaignCostLedger,
  CampaignSend,
  CampaignTemplate,
} from '../merchant/api/inbox/campaigns';
import type {
  Conversation,
  ConversationDetail,
  ConversationGroup,
  ConversationMessage,
  InboxContact,
} from '../merchant/api/inbox/conversations';
import type { CallDisposition, DialerCall, DialerCampaign } from '../merchant/api/inbox/dialer';
import type { BookingRateReport, FollowUp, FollowUpDashboard } from '../merchant/api/inbox/followUps';
import type {
  FacebookPageConnection,
  FacebookSignInResponse,
  WhatsappChannelStatus,
} from '../merchant/api/inbox/messagingChannels';
import type { BlockedNumber, OutboundList } from '../merchant/api/inbox/odm';
import type { ChatColleague, ChatMessage, ChatThread } from '../merchant/api/inbox/staffChat';
import type { WfaEvaluation, WfaFireResult, WfaRule } from '../merchant/api/inbox/wfa';
import type { StaffNotificationList } from '../merchant/api/notifications';
import type { ConfirmQueueItem, FraudCheck } from '../merchant/api/orders/confirmations';
import type { CustomerIntelligence } from '../merchant/api/orders/customerIntelligence';
import type { BulkActionsConfig, DirectoryUser, OrderDuplicateInfo } from '../merchant/api/orders/orderHub';
import type { BulkMoveProgress, CourierJob } from '../merchant/api/orders/orderJobs';
import type { AdvancedSettings } from '../merchant/api/orders/orderSettings';
import type {
  EmployeeNote,
  Order,
  OrderEvent,
  OrderIdList,
  OrderListPage,
} from '../merchant/api/orders/orders';
import type {
  ColumnDuplicates,
  IncompleteSubbucket,
  OrderStatus,
  OrderStatusTransition,
  TransitionMatrix,
  WorkflowColumn,
  WorkflowColumnList,
} from '../merchant/api/orders/orderWorkflows';
import type {
  OrderReturn,
  Payment,
  PaymentMatch,
  ReturnInspectionResult,
} from '../merchant/api/orders/payments';
import type {
  CourierAdapter,
  CourierConnection,
  ScanResult,
  Shipment,
} from '../merchant/api/orders/shipments';
import type {
  Contact,
  ContactImportResult,
  ContactListResult,
  ContactSubStatus,
  PhoneSearchResult,
  SubStatusTransition,
} from '../merchant/api/sales/contacts';
import type { DataQueue, DataQueueAssignment } from '../merchant/api/sales/dataQueues';
import type {
  ImportExecution,
  ImportPreview,
  ImportProfile,
  ImportProgress,
  SmartImportJob,
} from '../merchant/api/sales/smartImport';
import type { BucketDefinition } from '../merchant/api/sales/statusDefinitions';
import type {
  TellysalesKpiRow,
  TellysalesLeadStatus,
  TellysalesRow,
  TellysalesTargetDetail,
} from '../merchant/api/sales/telesales';
import type {
  SalesEmployee,
  UpsellStatusContactDetail,
  UpsellStatusRow,
  UpsellStatusTransition,
} from '../merchant/api/sales/upsellStatus';
import type { BugReport } from '../merchant/api/settings/bugReports';
import type { TenantCompanyProfile } from '../merchant/api/settings/company';
import type { AccountingPostingList } from '../merchant/api/settings/postings';
import type { SettlementBatch } from '../merchant/api/settings/settlements';
import type { StoreConnection, StoreImportError } from '../merchant/api/settings/storeConnections';
import type { MonitoredWebsite } from '../merchant/api/settings/websites';
import type {
  AttendanceCell,
  AttendanceSettings,
  AttendanceSheet,
  Holiday,
  LeaveRequest,
  MyAttendance,
  Shift,
} from '../merchant/api/staff/attendance';
import type { CommissionRate } from '../merchant/api/staff/commissions';
import type { CommissionReportRow } from '../merchant/api/staff/conversions';
import type { CrossSellDetail, CrossSellOrder, NetCommissionRow } from '../merchant/api/staff/crossSell';
import type { MyIncentives } from '../merchant/api/staff/incentives';
import type { CompensationRow, PayrollRow, WalletAdjustment } from '../merchant/api/staff/payroll';
import type { HrmPermission, HrmRole, RolePermissionEntry } from '../merchant/api/staff/roles';
import type { AccountSearchResult, StaffMember } from '../merchant/api/staff/staff';
import type { WalletSummary, WalletTransaction, WithdrawalRequest } from '../merchant/api/staff/wallet';
import type { Bundle, BundlePerformanceRow } from '../merchant/api/stock/bundles';
import type { Funnel } from '../merchant/api/stock/funnels';
import type {
  CostingMethod,
  Kit,
  LowStockItem,
  PickerProduct,
  StockLookupResult,
  StockLot,
  StockMove,
  StockRow,
  StockTrackingMode,
  StockValuation,
  Warehouse,
} from '../merchant/api/stock/inventory';
import type { Product, ProductVariant } from '../merchant/api/stock/products';
import type { FunnelOrder, PublicFunnel, PublicTracking } from '../merchant/api/stock/publicPages';
import type {
  PayablesSummary,
  PurchaseOrderDetail,
  PurchaseOrderRow,
  Supplier,
  SupplierBill,
  SupplierPayment,
} from '../merchant/api/stock/purchasing';
import type {
  PostOrderMessage,
  UpsellAcceptance,
  UpsellOffer,
  UpsellTracking,
} from '../merchant/api/stock/upsellOffers';
import type { PermissionCode } from '../merchant/frame/permissionCode';
import type { MenuVisibilityRow } from '../merchant/frame/session';
import adSpend from '../services/areas/crm/figures/adSpend';
import analytics from '../services/areas/crm/figures/analytics';
import dashboards from '../services/areas/crm/figures/dashboards';
import reports from '../services/areas/crm/figures/reports';
import automation from '../services/areas/crm/inbox/automation';
import calling from '../services/areas/crm/inbox/calling';
import campaigns from '../services/areas/crm/inbox/campaigns';
import channels from '../services/areas/crm/inbox/channels';
import conversations from '../services/areas/crm/inbox/conversations';
import followUps from '../services/areas/crm/inbox/followUps';
import staffChat from '../services/areas/crm/inbox/staffChat';
import workRules from '../services/areas/crm/inbox/workRules';
import bulk from '../services/areas/crm/orders/bulk';
import confirmations from '../services/areas/crm/orders/confirmations';
import orderSettings from '../services/areas/crm/orders/orderSettings';
import orders from '../services/areas/crm/orders/orders';
import payments from '../services/areas/crm/orders/payments';
import shipping from '../services/areas/crm/orders/shipping';
import tracking from '../services/areas/crm/orders/tracking';
import workflows from '../services/areas/crm/orders/workflows';
import contactSubStatuses from '../services/areas/crm/sales/contactSubStatuses';
import contacts from '../services/areas/crm/sales/contacts';
import dataQueues from '../services/areas/crm/sales/dataQueues';
import salesBuckets from '../services/areas/crm/sales/salesBuckets';
import smartImport from '../services/areas/crm/sales/smartImport';
import telesales from '../services/areas/crm/sales/telesales';
import upsellStatus from '../services/areas/crm/sales/upsellStatus';
import bugReports from '../services/areas/crm/settings/bugReports';
import company from '../services/areas/crm/settings/company';
import couriers from '../services/areas/crm/settings/couriers';
import gates from '../services/areas/crm/settings/gates';
import menuSettings from '../services/areas/crm/settings/menuSettings';
import notifications from '../services/areas/crm/settings/notifications';
import postings from '../services/areas/crm/settings/postings';
import settlements from '../services/areas/crm/settings/settlements';
import stores from '../services/areas/crm/settings/stores';
import websites from '../services/areas/crm/settings/websites';
import attendance from '../services/areas/crm/staff/attendance';
import conversionCommissions from '../services/areas/crm/staff/conversionCommissions';
import crossSell from '../services/areas/crm/staff/crossSell';
import incentives from '../services/areas/crm/staff/incentives';
import payroll from '../services/areas/crm/staff/payroll';
import roles from '../services/areas/crm/staff/roles';
import staff from '../services/areas/crm/staff/staff';
import wallet from '../services/areas/crm/staff/wallet';
import bundles from '../services/areas/crm/stock/bundles';
import funnels from '../services/areas/crm/stock/funnels';
import inventory from '../services/areas/crm/stock/inventory';
import products from '../services/areas/crm/stock/products';
import purchasing from '../services/areas/crm/stock/purchasing';
import stockSettings from '../services/areas/crm/stock/stockSettings';
import upsellOffers from '../services/areas/crm/stock/upsellOffers';
import type { Endpoint, ResponsesOf } from '../services/core/endpoints';

/**
 * The type of an endpoint's response. The compiler checks that it fits what the programs read, with one line for each
 * call. The services may send more than a program reads, never less.
 */
function answer<Area extends readonly Endpoint[], Call extends keyof ResponsesOf<Area>>(
  area: Area,
  call: Call,
) {
  expect(area.map(({ method, path }) => `${method} ${path}`)).toContain(call);
  return null as ResponsesOf<Area>[Call];
}

test('order responses fit the types of the programs', () => {
  answer(orders, 'GET /api/v1/orders/') satisfies OrderListPage;
  answer(orders, 'GET /api/v1/orders/ids/') satisfies OrderIdList;
  answer(orders, 'GET /api/v1/orders/unassigned/') satisfies OrderListPage;
  answer(orders, 'GET /api/v1/orders/:id/') satisfies Order;
  answer(orders, 'GET /api/v1/orders/:id/events/') satisfies OrderEvent[];
  answer(orders, 'GET /api/v1/orders/:id/employee-notes/') satisfies EmployeeNote[];
  answer(orders, 'GET /api/v1/orders/:id/duplicates/') satisfies OrderDuplicateInfo;
  answer(orders, 'GET /api/v1/users/directory/') satisfies { items: DirectoryUser[] };
  answer(bulk, 'GET /api/v1/orders/bulk-actions-config/') satisfies BulkActionsConfig;
  answer(bulk, 'GET /api/v1/orders/bulk-jobs/:job/') satisfies BulkMoveProgress;
  answer(bulk, 'GET /api/v1/courier-jobs/') satisfies { jobs: CourierJob[] };
  answer(orderSettings, 'GET /api/v1/advanced-settings/') satisfies AdvancedSettings;
  answer(workflows, 'GET /api/v1/order-statuses/') satisfies OrderStatus[];
  answer(workflows, 'GET /api/v1/order-statuses/transitions/') satisfies OrderStatusTransition[];
  answer(workflows, 'GET /api/v1/order-statuses/transitions/matrix/') satisfies TransitionMatrix;
  answer(workflows, 'GET /api/v1/order-workflows/:workflow/columns/') satisfies WorkflowColumnList;
  answer(workflows, 'POST /api/v1/order-workflows/:workflow/columns/') satisfies WorkflowColumn;
  answer(
    workflows,
    'GET /api/v1/order-workflows/:workflow/columns/:column/duplicates/',
  ) satisfies ColumnDuplicates;
  answer(workflows, 'GET /api/v1/incomplete-subbuckets/') satisfies IncompleteSubbucket[];
  answer(payments, 'GET /api/v1/payments/') satisfies Payment[];
  answer(payments, 'GET /api/v1/orders/:id/payment-match/') satisfies PaymentMatch;
  answer(payments, 'GET /api/v1/returns/') satisfies { results: OrderReturn[] };
  answer(payments, 'POST /api/v1/returns/:id/inspect/') satisfies ReturnInspectionResult;
  answer(couriers, 'GET /api/v1/couriers/') satisfies CourierConnection[];
  answer(couriers, 'GET /api/v1/couriers/adapters/') satisfies CourierAdapter[];
  answer(shipping, 'GET /api/v1/orders/:id/shipments/') satisfies Shipment[];
  answer(shipping, 'POST /api/v1/orders/scan/') satisfies { results: ScanResult[] };
  answer(confirmations, 'GET /api/v1/queues/order_confirm/items/') satisfies ConfirmQueueItem[];
  answer(confirmations, 'GET /api/v1/fraud-checks/') satisfies FraudCheck[];
  answer(confirmations, 'GET /api/v1/customer-intelligence/') satisfies CustomerIntelligence;
  answer(tracking, 'GET /api/v1/public/track/:token/') satisfies PublicTracking;
});

test('contact and sales board responses fit the types of the programs', () => {
  answer(contacts, 'GET /api/v1/contacts/') satisfies ContactListResult;
  answer(contacts, 'GET /api/v1/contacts/:id/') satisfies Contact;
  answer(contacts, 'GET /api/v1/contacts/search/') satisfies PhoneSearchResult;
  answer(contacts, 'POST /api/v1/contacts/import/') satisfies ContactImportResult;
  answer(contactSubStatuses, 'GET /api/v1/contacts/sub-statuses/') satisfies ContactSubStatus[];
  answer(
    contactSubStatuses,
    'GET /api/v1/contacts/sub-statuses/transitions/',
  ) satisfies SubStatusTransition[];
  answer(salesBuckets, 'GET /api/v1/contacts/status-definitions/') satisfies BucketDefinition[];
  answer(salesBuckets, 'GET /api/v1/contacts/upsell-status-transitions/') satisfies UpsellStatusTransition[];
  answer(dataQueues, 'GET /api/v1/contacts/data-queues/') satisfies DataQueue[];
  answer(dataQueues, 'GET /api/v1/contacts/data-queue-assignments/') satisfies DataQueueAssignment[];
  answer(dataQueues, 'GET /api/v1/contacts/data-queue-contacts/') satisfies { results: UpsellStatusRow[] };
  answer(upsellStatus, 'GET /api/v1/contacts/upsell-status/') satisfies { results: UpsellStatusRow[] };
  answer(upsellStatus, 'GET /api/v1/contacts/upsell-status/employees/') satisfies SalesEmployee[];
  answer(upsellStatus, 'GET /api/v1/contacts/upsell-status/:id/') satisfies UpsellStatusContactDetail;
  answer(telesales, 'GET /api/v1/contacts/tellysales-status/') satisfies { results: TellysalesRow[] };
  answer(telesales, 'GET /api/v1/contacts/tellysales-status/:type/:id/') satisfies TellysalesTargetDetail;
  answer(telesales, 'GET /api/v1/contacts/tellysales-status/lead-statuses/') satisfies TellysalesLeadStatus[];
  answer(telesales, 'GET /api/v1/contacts/tellysales-status/kpi/') satisfies { rows: TellysalesKpiRow[] };
  answer(smartImport, 'GET /api/v1/contacts/smart-import/jobs/:id/') satisfies SmartImportJob;
  answer(smartImport, 'GET /api/v1/contacts/smart-import/jobs/:id/preview/') satisfies ImportPreview;
  answer(smartImport, 'POST /api/v1/contacts/smart-import/jobs/:id/execute/') satisfies ImportExecution;
  answer(smartImport, 'GET /api/v1/contacts/smart-import/jobs/:id/progress/') satisfies ImportProgress;
  answer(smartImport, 'GET /api/v1/contacts/smart-import/profiles/') satisfies { results: ImportProfile[] };
  answer(smartImport, 'GET /api/v1/contacts/smart-import/history/') satisfies { results: SmartImportJob[] };
});

test('product and stock responses fit the types of the programs', () => {
  answer(products, 'GET /api/v1/products/') satisfies Product[];
  answer(products, 'POST /api/v1/products/:id/variants/') satisfies ProductVariant;
  answer(bundles, 'GET /api/v1/bundles/') satisfies Bundle[];
  answer(bundles, 'GET /api/v1/bundles/performance/') satisfies BundlePerformanceRow[];
  answer(upsellOffers, 'GET /api/v1/upsell/offers/') satisfies UpsellOffer[];
  answer(upsellOffers, 'GET /api/v1/upsell/tracking/') satisfies UpsellTracking;
  answer(upsellOffers, 'POST /api/v1/upsell/resolve/') satisfies UpsellOffer[];
  answer(upsellOffers, 'POST /api/v1/upsell/accept/') satisfies UpsellAcceptance;
  answer(upsellOffers, 'POST /api/v1/upsell/post-order-wa/') satisfies PostOrderMessage;
  answer(funnels, 'GET /api/v1/funnels/') satisfies Funnel[];
  answer(funnels, 'GET /api/v1/public/funnels/:slug/') satisfies PublicFunnel;
  answer(funnels, 'POST /api/v1/public/funnels/:slug/checkout/') satisfies { order: FunnelOrder };
  answer(inventory, 'GET /api/v1/inventory/stock/') satisfies StockRow[];
  answer(inventory, 'GET /api/v1/inventory/low-stock/') satisfies LowStockItem[];
  answer(inventory, 'GET /api/v1/inventory/moves/') satisfies { count: number; results: StockMove[] };
  answer(inventory, 'GET /api/v1/inventory/lots/') satisfies StockLot[];
  answer(inventory, 'GET /api/v1/inventory/products/') satisfies PickerProduct[];
  answer(inventory, 'GET /api/v1/inventory/lookup/') satisfies StockLookupResult;
  answer(inventory, 'GET /api/v1/inventory/valuation/') satisfies StockValuation;
  answer(stockSettings, 'GET /api/v1/inventory/kits/') satisfies Kit[];
  answer(stockSettings, 'GET /api/v1/inventory/warehouses/') satisfies Warehouse[];
  answer(stockSettings, 'GET /api/v1/inventory/settings/') satisfies { mode?: StockTrackingMode };
  answer(stockSettings, 'GET /api/v1/inventory/costing/') satisfies { method: CostingMethod };
  answer(purchasing, 'GET /api/v1/purchasing/suppliers/') satisfies Supplier[];
  answer(purchasing, 'GET /api/v1/purchasing/orders/') satisfies { results: PurchaseOrderRow[] };
  answer(purchasing, 'GET /api/v1/purchasing/orders/:id/') satisfies PurchaseOrderDetail;
  answer(purchasing, 'GET /api/v1/purchasing/bills/') satisfies { results: SupplierBill[] };
  answer(purchasing, 'GET /api/v1/purchasing/payments/') satisfies { results: SupplierPayment[] };
  answer(purchasing, 'GET /api/v1/purchasing/payables/') satisfies PayablesSummary;
});

test('conversation and campaign responses fit the types of the programs', () => {
  answer(conversations, 'GET /api/v1/conversations/') satisfies Conversation[];
  answer(conversations, 'GET /api/v1/conversations/:id/') satisfies ConversationDetail;
  answer(conversations, 'POST /api/v1/conversations/:id/messages/') satisfies ConversationMessage;
  answer(conversations, 'GET /api/v1/contact-search/') satisfies { results: InboxContact[] };
  answer(conversations, 'GET /api/v1/conversation-groups/') satisfies ConversationGroup[];
  answer(staffChat, 'GET /api/v1/chat/threads/') satisfies ChatThread[];
  answer(staffChat, 'GET /api/v1/chat/threads/:id/messages/') satisfies ChatMessage[];
  answer(staffChat, 'GET /api/v1/chat/directory/') satisfies ChatColleague[];
  answer(channels, 'GET /api/v1/facebook-channel/') satisfies { pages: FacebookPageConnection[] };
  answer(channels, 'POST /api/v1/facebook-channel/oauth/') satisfies FacebookSignInResponse;
  answer(channels, 'GET /api/v1/whatsapp-channel/') satisfies WhatsappChannelStatus;
  answer(followUps, 'GET /api/v1/follow-ups/') satisfies FollowUp[];
  answer(followUps, 'GET /api/v1/follow-ups/dashboard/') satisfies FollowUpDashboard;
  answer(followUps, 'GET /api/v1/reports/follow-up-booking-rate/') satisfies BookingRateReport;
  answer(workRules, 'GET /api/v1/wfa/rules/') satisfies WfaRule[];
  answer(workRules, 'POST /api/v1/wfa/evaluate/') satisfies WfaEvaluation;
  answer(workRules, 'POST /api/v1/wfa/rules/:code/fire/') satisfies WfaFireResult;
  answer(calling, 'GET /api/v1/dialer/campaigns/') satisfies DialerCampaign[];
  answer(calling, 'GET /api/v1/dialer/dispositions/') satisfies CallDisposition[];
  answer(calling, 'GET /api/v1/dialer/calls/:id/') satisfies DialerCall;
  answer(calling, 'GET /api/v1/odm/lists/') satisfies OutboundList[];
  answer(calling, 'GET /api/v1/odm/lists/:id/') satisfies OutboundList;
  answer(calling, 'GET /api/v1/dnc/') satisfies BlockedNumber[];
  answer(automation, 'GET /api/v1/automation/recipes/') satisfies AutomationRecipe[];
  answer(automation, 'GET /api/v1/automation/runs/:id/') satisfies AutomationRun;
  answer(campaigns, 'GET /api/v1/campaigns/') satisfies Campaign[];
  answer(campaigns, 'GET /api/v1/campaigns/templates/') satisfies CampaignTemplate[];
  answer(campaigns, 'GET /api/v1/campaigns/:id/cost/') satisfies CampaignCostLedger;
  answer(campaigns, 'GET /api/v1/campaigns/:id/contacts/') satisfies { items: CampaignContact[] };
  answer(campaigns, 'POST /api/v1/campaigns/send/') satisfies CampaignSend;
});

test('report and payment responses fit the types of the programs', () => {
  answer(analytics, 'GET /api/v1/analytics/overview/') satisfies AnalyticsOverview;
  answer(analytics, 'GET /api/v1/analytics/orders-by-source-status/') satisfies OrdersBySourceStatus;
  answer(analytics, 'GET /api/v1/analytics/products/') satisfies ProductAnalytics;
  answer(analytics, 'GET /api/v1/analytics/net-profit/') satisfies NetProfitReport;
  answer(analytics, 'GET /api/v1/analytics/operations/') satisfies OperationsReport;
  answer(analytics, 'GET /api/v1/analytics/estimated-profit/') satisfies EstimatedProfitReport;
  answer(analytics, 'GET /api/v1/analytics/marketing/') satisfies MarketingReport;
  answer(analytics, 'GET /api/v1/analytics/district-map/') satisfies { districts: DistrictStat[] };
  answer(analytics, 'GET /api/v1/analytics/business-intelligence/') satisfies BusinessIntelligenceReport;
  answer(dashboards, 'GET /api/v1/analytics/my-dashboard/') satisfies { cards: MyDashboardCard[] };
  answer(dashboards, 'GET /api/v1/analytics/dashboard-widgets/') satisfies { widgets: DashboardWidget[] };
  answer(dashboards, 'GET /api/v1/analytics/dashboard-layouts/') satisfies { layouts: DashboardLayout[] };
  answer(reports, 'GET /api/v1/reports/classic/:code/') satisfies ClassicReport;
  answer(reports, 'GET /api/v1/analytics/scheduled-reports/') satisfies { subscriptions: ScheduledReport[] };
  answer(adSpend, 'GET /api/v1/accounting/ad-spend/') satisfies AdSpendEntry[];
  answer(postings, 'GET /api/v1/accounting/postings/') satisfies AccountingPostingList;
  answer(settlements, 'GET /api/v1/settlements/') satisfies SettlementBatch[];
  answer(settlements, 'GET /api/v1/settlements/:id/') satisfies SettlementBatch;
  answer(crossSell, 'GET /api/v1/orders/cross-sell/') satisfies { results: CrossSellOrder[] };
  answer(crossSell, 'GET /api/v1/orders/cross-sell/:id/') satisfies CrossSellDetail;
  answer(crossSell, 'GET /api/v1/orders/cross-sell/net-commission/') satisfies {
    results: NetCommissionRow[];
  };
  answer(crossSell, 'GET /api/v1/orders/cross-sell/rates/') satisfies { results: CommissionRate[] };
  answer(conversionCommissions, 'GET /api/v1/incomplete-conversion-commissions/') satisfies {
    results: CommissionReportRow[];
  };
  answer(incentives, 'GET /api/v1/my/incentives/') satisfies MyIncentives;
});

test('staff and settings responses fit the types of the programs', () => {
  answer(wallet, 'GET /api/v1/my/wallet/') satisfies WalletSummary;
  answer(wallet, 'GET /api/v1/my/wallet/transactions/') satisfies { results: WalletTransaction[] };
  answer(wallet, 'GET /api/v1/wallet/withdrawals/') satisfies { results: WithdrawalRequest[] };
  answer(roles, 'GET /api/v1/hrm/roles/') satisfies HrmRole[];
  answer(roles, 'GET /api/v1/hrm/permissions/') satisfies HrmPermission[];
  answer(roles, 'GET /api/v1/hrm/roles/:role/permissions/') satisfies { permissions: RolePermissionEntry[] };
  answer(roles, 'GET /api/v1/hrm/users/:id/permission-overrides/') satisfies {
    overrides: RolePermissionEntry[];
  };
  answer(staff, 'GET /api/v1/hrm/users/') satisfies { items: StaffMember[] };
  answer(staff, 'GET /api/v1/auth/users/search-accounts/') satisfies { results: AccountSearchResult[] };
  answer(payroll, 'GET /api/v1/hrm/compensation/') satisfies CompensationRow[];
  answer(payroll, 'GET /api/v1/hrm/payroll/') satisfies PayrollRow[];
  answer(payroll, 'GET /api/v1/hrm/wallet-adjust/') satisfies WalletAdjustment[];
  answer(attendance, 'GET /api/v1/hrm/attendance/me/') satisfies MyAttendance;
  answer(attendance, 'POST /api/v1/hrm/attendance/punch/') satisfies AttendanceCell;
  answer(attendance, 'GET /api/v1/hrm/attendance/sheet/') satisfies AttendanceSheet;
  answer(attendance, 'GET /api/v1/hrm/attendance/settings/') satisfies AttendanceSettings;
  answer(attendance, 'GET /api/v1/hrm/attendance/holidays/') satisfies Holiday[];
  answer(attendance, 'GET /api/v1/hrm/attendance/leave/') satisfies LeaveRequest[];
  answer(attendance, 'GET /api/v1/hrm/shifts/') satisfies Shift[];
  answer(company, 'GET /api/v1/company-profile/') satisfies TenantCompanyProfile;
  answer(stores, 'GET /api/v1/store-connections/') satisfies StoreConnection[];
  answer(stores, 'GET /api/v1/store-import-errors/') satisfies StoreImportError[];
  answer(bugReports, 'GET /api/v1/bug-reports/') satisfies { results: BugReport[] };
  answer(websites, 'GET /api/v1/websites/') satisfies { results: MonitoredWebsite[] };
  answer(gates, 'GET /api/v1/me/permissions/') satisfies { permissions: readonly PermissionCode[] };
  answer(gates, 'GET /api/v1/me/menu/') satisfies { items: MenuVisibilityRow[] };
  answer(menuSettings, 'GET /api/v1/menu/') satisfies { items: MenuVisibilityRow[] };
  answer(notifications, 'GET /api/v1/me/notifications/') satisfies StaffNotificationList;
});
