import { t } from '../../../frame/useTranslation';

/** The ids are the translation keys of the menu entries. */
const REPORT_CARDS = [
  'reports',
  'reportDesigner',
  'audit',
  'cashReconciliation',
  'arLedger',
  'bills',
  'bankReconciliation',
  'revenue',
  'expenses',
  'invoicing',
  'fixedAssets',
  'taxMushak',
  'treasuryAndLoans',
  'loc',
  'projects',
  'budgets',
  'costCenters',
  'chartOfAccounts',
] as const;
export const dashboardReportCards = () => REPORT_CARDS.map((id) => ({ id, label: t(`nav.${id}`) }));

export const DASHBOARD_STATUS_CARDS = [
  { id: 'totalSales', label: 'Total Sales' },
  { id: 'totalRevenue', label: 'Total Revenue' },
  { id: 'outstandingInvoices', label: 'Outstanding Invoices' },
  { id: 'outstandingBills', label: 'Outstanding Bills' },
  { id: 'cashInBank', label: 'Cash in Bank' },
  { id: 'expensesThisMonth', label: 'Expenses This Month' },
  { id: 'netProfit', label: 'Net Profit' },
  { id: 'arAging', label: 'AR Aging' },
  { id: 'apAging', label: 'AP Aging' },
  { id: 'budgetVsActual', label: 'Budget vs Actual' },
  { id: 'topCustomers', label: 'Top Customers' },
  { id: 'topVendors', label: 'Top Vendors' },
];
