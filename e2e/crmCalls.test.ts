import { expect, test } from 'vitest';
import { startCrmApi } from './startCrmApi';

/**
 * The services refuse paths, parameters and fields that their contract doesn't contain. This runs the CRM's API
 * functions against them, including those that no page uses yet.
 */

await startCrmApi();

const period = { from: '2026-01-01', to: '2026-01-31' };
const read = {
  orders: async () => {
    const [orders, workflows, hub, payments, shipments, confirmations] = await Promise.all([
      import('../merchant/api/orders/orders'),
      import('../merchant/api/orders/orderWorkflows'),
      import('../merchant/api/orders/orderHub'),
      import('../merchant/api/orders/payments'),
      import('../merchant/api/orders/shipments'),
      import('../merchant/api/orders/confirmations'),
    ]);
    const filter = { status_code: 'confirmed', created_by: 0, placed_at_gte: '2026-01-01', recycled: true };
    return [
      orders.listOrders({ ...filter, page_size: 5, ordering: '-grand_total', ids: [1, 2] }),
      orders.listOrderIds({ ...filter, limit: 5, show_duplicates: true, duplicates_scope: 'workflow' }),
      workflows.listOrderStatuses(),
      workflows.listOrderStatusTransitions(),
      workflows.getTransitionMatrix(),
      workflows.listWorkflowColumns('raw', { recycled: true }),
      workflows.listInactiveWorkflowColumns('approved'),
      workflows.listColumnDuplicates('raw', 'processing', 'aggregate'),
      workflows.listIncompleteSubbuckets(),
      hub.listUnassignedOrders({ page_size: 5 }),
      hub.getBulkActionsConfig(),
      hub.getOrderQueueSettings(),
      hub.listUserDirectory(),
      payments.listPayments({ order_id: 0 }),
      payments.listRecentReturns(),
      shipments.listCourierAdapters(),
      shipments.listCouriers({ includeInactive: true }),
      confirmations.listConfirmQueueItems(),
      confirmations.listFraudChecks(),
    ];
  },
  contacts: async () => {
    const [contacts, intelligence, products, followUps, settings] = await Promise.all([
      import('../merchant/api/sales/contacts'),
      import('../merchant/api/orders/customerIntelligence'),
      import('../merchant/api/stock/products'),
      import('../merchant/api/inbox/followUps'),
      import('../merchant/api/orders/orderSettings'),
    ]);
    return [
      contacts.listContacts({
        tags_contains: 'vip',
        sub_status_code: 'winners',
        ordering: 'full_name',
        limit: 5,
      }),
      contacts.searchContactByPhone('+880 1712-345678'),
      contacts.listContactSubStatuses(),
      contacts.listAllContactSubStatuses(),
      contacts.listSubStatusTransitions(),
      intelligence.getCustomerIntelligence('01712345678'),
      products.listProducts({ status: 'published', category: 'x', q: 'মধু' }),
      followUps.listFollowUps({ due: 'overdue', status: 'open', assignee_user: 0, due_gte: '2026-01-01' }),
      followUps.getFollowUpDashboard(),
      followUps.getFollowUpBookingRate(period),
      settings.getAdvancedSettings(),
    ];
  },
  'sales boards': async () => {
    const [definitions, queues, upsell, telesales] = await Promise.all([
      import('../merchant/api/sales/statusDefinitions'),
      import('../merchant/api/sales/dataQueues'),
      import('../merchant/api/sales/upsellStatus'),
      import('../merchant/api/sales/telesales'),
    ]);
    const filter = { placed_at_gte: '2026-01-01', show_duplicates: true, duplicates_scope: 'column' };
    return [
      ...(['upselling', 'tellysales'] as const).flatMap((module) => [
        definitions.listStatusDefinitions(module, false),
        definitions.getStatusDefinitionCounts(module),
      ]),
      queues.listDataQueues(),
      queues.listDataQueueAssignments(),
      upsell.listUpsellStatusRows({ ...filter, bucket: 're_orders', date_range: 'last_week', sort: 'top' }),
      upsell.listUpsellStatusEmployees(),
      upsell.listUpsellStatusTransitions('ordered'),
      telesales.listTellysalesRows({ ...filter, bucket: 'raw_data', sub_status: 'new', assigned_user: 'me' }),
      telesales.listTellysalesBuckets(false),
      telesales.getTellysalesCounts(),
      telesales.listTellysalesEmployees(),
      telesales.listTellysalesLeadStatuses(),
      telesales.getTellysalesKpi({ ...period, employee_user_id: 3 }),
    ];
  },
  conversations: async () => {
    const [api, chat, channels] = await Promise.all([
      import('../merchant/api/inbox/conversations'),
      import('../merchant/api/inbox/staffChat'),
      import('../merchant/api/inbox/messagingChannels'),
    ]);
    return [
      api.listConversations(),
      api.listConversations({
        state: 'all',
        group: 1,
        followup: true,
        page: '1',
        q: 'a b',
        limit: 50,
      }),
      api.getConversation(1, { allMessages: true }),
      api.listConversationGroups(),
      api.searchInboxContacts('নাসরিন / 017'),
      chat.listChatThreads({ state: 'open', limit: 100 }),
      chat.listChatMessages(1),
      chat.getChatUnread(),
      chat.listChatDirectory(),
      channels.getFacebookChannel(),
      channels.getWhatsappChannel(),
    ];
  },
  staff: async () => {
    const [wallet, roles, staff, payroll, attendance] = await Promise.all([
      import('../merchant/api/staff/wallet'),
      import('../merchant/api/staff/roles'),
      import('../merchant/api/staff/staff'),
      import('../merchant/api/staff/payroll'),
      import('../merchant/api/staff/attendance'),
    ]);
    return [
      wallet.getMyWallet(),
      wallet.listWalletTransactions(),
      wallet.listMyWithdrawals(),
      wallet.listWithdrawalRequests('pending,approved'),
      roles.listHrmRoles(),
      roles.listHrmPermissions(),
      roles.getHrmRolePermissions('agent'),
      staff.listHrmUsers(),
      staff.searchAccounts('honey'),
      roles.listPermissionOverrides(3),
      payroll.listCompensation(),
      payroll.listPayroll('2026-01'),
      payroll.listWalletAdjustments(),
      attendance.getMyAttendance('2026-01'),
      attendance.getAttendanceSheet('2026-01'),
      attendance.getAttendanceSettings(),
      attendance.listHolidays(2026),
      attendance.listShifts({ all: true }),
      attendance.listLeaveRequests({ mine: true, status: 'pending' }),
    ];
  },
  commissions: async () => {
    const [crossSell, conversions, { listMyIncentives }] = await Promise.all([
      import('../merchant/api/staff/crossSell'),
      import('../merchant/api/staff/conversions'),
      import('../merchant/api/staff/incentives'),
    ]);
    return [
      crossSell.listCrossSellOrders({ page_size: 5, unassigned: true, q: 'honey', classification: 'real' }),
      crossSell.getCrossSellEmployeeCounts({ date_from: '2026-01-01' }),
      crossSell.getCrossSellNetCommission({ employee_user_id: '3' }),
      crossSell.listCrossSellRates(),
      conversions.listIncompleteConversionRates(),
      conversions.listIncompleteConversionCommissions({ group_by: 'employee' }),
      conversions.listIncompleteConversionCommissionRows({ status: 'paid', type: 'upsell' }),
      listMyIncentives({ status: 'paid', type: 'cross_sell' }),
    ];
  },
  catalogue: async () => {
    const [funnels, publicPages, stores, bundles, offers] = await Promise.all([
      import('../merchant/api/stock/funnels'),
      import('../merchant/api/stock/publicPages'),
      import('../merchant/api/settings/storeConnections'),
      import('../merchant/api/stock/bundles'),
      import('../merchant/api/stock/upsellOffers'),
    ]);
    return [
      funnels.listFunnels({ active_only: true }),
      funnels.getFunnel(1),
      publicPages.getPublicFunnel('khalisha-honey'),
      stores.listStoreConnections({ includeInactive: true }),
      stores.listStoreImportErrors(),
      stores.listStoreImportErrors({ status: '' }),
      bundles.listBundles(),
      bundles.getBundle(1),
      bundles.getBundlePerformance(),
      offers.listUpsellOffers({ offer_type: 'checkout_bump' }),
      offers.getUpsellTracking(period),
    ];
  },
  stock: async () => {
    const [inventory, changes, purchasing] = await Promise.all([
      import('../merchant/api/stock/inventory'),
      import('../merchant/api/stock/stockChanges'),
      import('../merchant/api/stock/purchasing'),
    ]);
    const { stockQueries: stock } = inventory;
    const { purchasingQueries: buying } = purchasing;
    return [
      ...[
        stock.levels(),
        stock.low(),
        stock.moves({ product_id: 1, move_type: 'sale_out', lot_no: ' L1 ' }, 0),
        stock.lots(),
        stock.lotsOf({ product_id: 5, variant_id: 0, warehouse_id: 1 }),
        stock.expiring(30),
        stock.products('  '),
        stock.byCode('HNY-SUN'),
        stock.warehouses(),
        stock.kits(),
        stock.valuation(),
        stock.tracking(),
        stock.costing(),
        stock.storePush(),
        stock.alertLanguage(),
      ].map(({ queryFn }) => (queryFn as () => Promise<unknown>)()),
      changes.calculateCogs.run({ product_id: 5, qty: '2.5' }),
      changes.stockChanges.setReorderPoint.run({ product_id: 5, variant_id: 0, reorder_point: null }),
      ...[
        buying.suppliers(),
        buying.activeSuppliers(),
        buying.orders('draft', 0),
        buying.ordersOf(1),
        buying.order(1),
        ...purchasing.BILL_FILTERS.map((filter) => buying.bills({ filter, supplier_id: 1, offset: 50 })),
        buying.payments({ supplier_id: null, offset: 0 }),
        buying.payables(),
      ].map(({ queryFn }) => (queryFn as () => Promise<unknown>)()),
    ];
  },
  office: async () => {
    const [company, settlements, postings, bugReports, websites, menu] = await Promise.all([
      import('../merchant/api/settings/company'),
      import('../merchant/api/settings/settlements'),
      import('../merchant/api/settings/postings'),
      import('../merchant/api/settings/bugReports'),
      import('../merchant/api/settings/websites'),
      import('../merchant/api/settings/menuSettings'),
    ]);
    return [
      company.getCompanyProfile(),
      company.updateCompanyProfile({ name: ' Honey House ', tin: ' ' }),
      settlements.listSettlements(),
      settlements.getSettlement(1),
      postings.listAccountingPostings({ limit: 0 }),
      postings.getErpSyncFlag(),
      bugReports.listBugReports('open'),
      websites.listWebsites(),
      menu.listMenuSettings(),
      menu.clearMenuOverride('REPORTS.dashboard'),
    ];
  },
  analytics: async () => {
    const [api, classic, { listScheduledReports }, { listAdSpend }, dashboards] = await Promise.all([
      import('../merchant/api/figures/analytics'),
      import('../merchant/api/figures/classicReports'),
      import('../merchant/api/figures/scheduledReports'),
      import('../merchant/api/figures/adSpend'),
      import('../merchant/api/figures/dashboards'),
    ]);
    return [
      api.getAnalyticsOverview(period),
      api.getOrdersBySourceStatus(),
      api.getProductAnalytics({ to: period.to }),
      api.getNetProfit({ ...period, group_by: 'campaign' }),
      api.getOperationsReport(),
      api.getCustomersTeamReport('customer_details', period),
      api.getActivityReport(),
      api.getEstimatedProfit(period),
      api.getMarketingReport(),
      api.getDistrictMap(),
      api.getBusinessIntelligence({ metric: 'revenue', lookback: 0, horizon: 14 }),
      ...classic.CLASSIC_REPORT_CODES.map((code) => classic.getClassicReport(code, period)),
      listScheduledReports(),
      listAdSpend(period),
      dashboards.getMyDashboard({ compare: 'previous_period' }),
      dashboards.listDashboardWidgets(),
      dashboards.listDashboardLayouts(),
      dashboards.listRoleTemplates('admin'),
    ];
  },
  engagement: async () => {
    const [dialer, odm, automation, campaigns, wfa] = await Promise.all([
      import('../merchant/api/inbox/dialer'),
      import('../merchant/api/inbox/odm'),
      import('../merchant/api/inbox/automation'),
      import('../merchant/api/inbox/campaigns'),
      import('../merchant/api/inbox/wfa'),
    ]);
    return [
      dialer.listDialerCampaigns(),
      dialer.listDispositions(),
      odm.listOdmLists(),
      odm.getOdmList(1),
      odm.listSuppressions(),
      odm.listDnc({ limit: 500 }),
      automation.listAutomationRecipes(),
      automation.getKillSwitch(),
      automation.listAutomationRuns(),
      automation.getAutomationRun(1),
      campaigns.listCampaignTemplates(),
      campaigns.listCampaigns(),
      campaigns.getCampaignCost(1),
      campaigns.listCampaignContacts(1),
      wfa.listWfaRules(false),
    ];
  },
};

test.each(Object.entries(read))('the services accept all requests for %s', async (_, calls) => {
  const answers = await Promise.allSettled(await calls());
  const refused = answers
    .filter((answer) => answer.status === 'rejected')
    .map(({ reason }) => String(reason));
  expect(refused).toEqual([]);
});
