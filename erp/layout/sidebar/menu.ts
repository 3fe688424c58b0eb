import type { TablerIcon } from '@tabler/icons-react';
import IconApi from '@tabler/icons-react/icons/IconApi';
import IconBook from '@tabler/icons-react/icons/IconBook';
import IconBook2 from '@tabler/icons-react/icons/IconBook2';
import IconBox from '@tabler/icons-react/icons/IconBox';
import IconBuildingBank from '@tabler/icons-react/icons/IconBuildingBank';
import IconBuildingFactory2 from '@tabler/icons-react/icons/IconBuildingFactory2';
import IconBuildings from '@tabler/icons-react/icons/IconBuildings';
import IconBuildingWarehouse from '@tabler/icons-react/icons/IconBuildingWarehouse';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import IconCalendarCheck from '@tabler/icons-react/icons/IconCalendarCheck';
import IconCash from '@tabler/icons-react/icons/IconCash';
import IconCategory from '@tabler/icons-react/icons/IconCategory';
import IconChartBar from '@tabler/icons-react/icons/IconChartBar';
import IconChartPie from '@tabler/icons-react/icons/IconChartPie';
import IconClipboardList from '@tabler/icons-react/icons/IconClipboardList';
import IconCoins from '@tabler/icons-react/icons/IconCoins';
import IconCreditCard from '@tabler/icons-react/icons/IconCreditCard';
import IconCurrencyTaka from '@tabler/icons-react/icons/IconCurrencyTaka';
import IconExchange from '@tabler/icons-react/icons/IconExchange';
import IconFileDollar from '@tabler/icons-react/icons/IconFileDollar';
import IconFileInvoice from '@tabler/icons-react/icons/IconFileInvoice';
import IconFiles from '@tabler/icons-react/icons/IconFiles';
import IconFolder from '@tabler/icons-react/icons/IconFolder';
import IconGitMerge from '@tabler/icons-react/icons/IconGitMerge';
import IconHistory from '@tabler/icons-react/icons/IconHistory';
import IconKey from '@tabler/icons-react/icons/IconKey';
import IconLayoutList from '@tabler/icons-react/icons/IconLayoutList';
import IconListDetails from '@tabler/icons-react/icons/IconListDetails';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconPlug from '@tabler/icons-react/icons/IconPlug';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconReceipt from '@tabler/icons-react/icons/IconReceipt';
import IconReceiptTax from '@tabler/icons-react/icons/IconReceiptTax';
import IconReportAnalytics from '@tabler/icons-react/icons/IconReportAnalytics';
import IconReportMoney from '@tabler/icons-react/icons/IconReportMoney';
import IconRoute from '@tabler/icons-react/icons/IconRoute';
import IconScale from '@tabler/icons-react/icons/IconScale';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import IconShip from '@tabler/icons-react/icons/IconShip';
import IconTargetArrow from '@tabler/icons-react/icons/IconTargetArrow';
import IconToggleLeft from '@tabler/icons-react/icons/IconToggleLeft';
import IconTrendingUp from '@tabler/icons-react/icons/IconTrendingUp';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import IconUsersGroup from '@tabler/icons-react/icons/IconUsersGroup';
import IconWebhook from '@tabler/icons-react/icons/IconWebhook';
import type { TextKey } from '../../frame/textKey';

export interface MenuItem {
  to: string;
  label: TextKey;
  icon: TablerIcon;
  /** Code of the function that has to be released for this entry. */
  code?: string;
  only?: 'staff' | 'userAdmin';
}

export interface MenuSection<Item = MenuItem> {
  id: string;
  label: TextKey;
  icon: TablerIcon;
  items: readonly Item[];
}

const code = (name: string) => `menu.ERP.${name}`;

// biome-ignore format: one line an entry
export const MENU: readonly MenuSection[] = [
  { id: 'operations', label: 'nav.operations', icon: IconReceipt, items: [
    { to: '/entries/new', label: 'nav.newEntry', icon: IconPlus, code: code('NEW_ENTRY') },
    { to: '/entries', label: 'nav.entryList', icon: IconListDetails, code: code('ENTRIES') },
    { to: '/settlements', label: 'nav.paymentSettlement', icon: IconCoins, code: code('SETTLEMENTS') },
    { to: '/cash-integrity', label: 'nav.cashReconciliation', icon: IconCash, code: code('CASH_INTEGRITY') },
    { to: '/invoices', label: 'nav.invoicing', icon: IconFileInvoice, code: code('INVOICES') },
    { to: '/e-invoices', label: 'nav.eInvoices', icon: IconFileDollar, code: code('E_INVOICES') },
    { to: '/ar-ledger', label: 'nav.arLedger', icon: IconBook, code: code('AR_LEDGER') },
    { to: '/revenue', label: 'nav.revenue', icon: IconTrendingUp, code: code('REVENUE') },
    { to: '/ap', label: 'nav.bills', icon: IconReceipt, code: code('BILLS') },
    { to: '/expenses', label: 'nav.expenses', icon: IconReportMoney, code: code('EXPENSES') },
    { to: '/bank', label: 'nav.bankReconciliation', icon: IconBuildingBank, code: code('BANK') },
  ] },
  { id: 'partners', label: 'nav.partnersAndCredit', icon: IconUsers, items: [
    { to: '/parties', label: 'nav.parties', icon: IconUsers, code: code('PARTIES') },
    { to: '/leases', label: 'nav.leases', icon: IconKey, code: code('LEASES') },
    { to: '/treasury', label: 'nav.treasuryAndLoans', icon: IconBuildingBank, code: code('TREASURY') },
    { to: '/line-of-credit', label: 'nav.loc', icon: IconCreditCard, code: code('LOC') },
  ] },
  { id: 'inventory', label: 'nav.inventoryAndAssets', icon: IconPackage, items: [
    { to: '/items', label: 'nav.inventory', icon: IconBox, code: code('ITEMS') },
    { to: '/landed-cost', label: 'nav.landedCost', icon: IconShip, code: code('LANDED_COST') },
    { to: '/inventory-reconciliation', label: 'nav.inventoryReconciliation', icon: IconBuildingWarehouse, code: code('INVENTORY_RECONCILIATION') },
    { to: '/assets', label: 'nav.fixedAssets', icon: IconBuildings, code: code('ASSETS') },
  ] },
  { id: 'accounting', label: 'nav.accounting', icon: IconScale, items: [
    { to: '/intercompany', label: 'nav.intercompany', icon: IconExchange, code: code('INTERCOMPANY') },
    { to: '/consolidation', label: 'nav.consolidation', icon: IconGitMerge, code: code('CONSOLIDATION') },
  ] },
  { id: 'documents', label: 'nav.documentsAndFlow', icon: IconFolder, items: [
    { to: '/dms', label: 'nav.dms', icon: IconFiles, code: code('DMS') },
    { to: '/workflow', label: 'nav.workflow', icon: IconRoute, code: code('WORKFLOW') },
  ] },
  { id: 'reports', label: 'nav.reports', icon: IconReportAnalytics, items: [
    { to: '/reports', label: 'nav.reports', icon: IconReportAnalytics, code: code('REPORTS') },
    { to: '/reports/designer', label: 'nav.reportDesigner', icon: IconLayoutList, code: code('REPORT_DESIGNER') },
    { to: '/analytics', label: 'nav.analytics', icon: IconChartBar, code: code('ANALYTICS') },
    { to: '/audit', label: 'nav.audit', icon: IconHistory, code: code('AUDIT') },
  ] },
  { id: 'setup', label: 'nav.setUpAll', icon: IconPlug, items: [
    { to: '/integrations', label: 'nav.integrations', icon: IconApi, code: code('INTEGRATIONS') },
    { to: '/integrations/deliveries', label: 'nav.webhookDeliveries', icon: IconWebhook, code: code('WEBHOOK_DELIVERIES') },
    { to: '/api-docs', label: 'nav.apiDocs', icon: IconBook2, code: code('API_DOCS') },
    { to: '/industry', label: 'nav.industryTemplates', icon: IconBuildingFactory2, code: code('INDUSTRY') },
    { to: '/settings/function-controller', label: 'nav.functionController', icon: IconToggleLeft, only: 'staff' },
  ] },
  { id: 'businessSettings', label: 'nav.businessSettings', icon: IconSettings, items: [
    { to: '/fiscal-periods', label: 'nav.fiscalPeriods', icon: IconCalendar, code: code('FISCAL_PERIODS') },
    { to: '/close', label: 'nav.periodClose', icon: IconCalendarCheck, code: code('PERIOD_CLOSE') },
    { to: '/currencies', label: 'nav.currencies', icon: IconCurrencyTaka, code: code('CURRENCIES') },
    { to: '/fx-revaluations', label: 'nav.fxRevaluations', icon: IconExchange, code: code('FX_REVALUATIONS') },
    { to: '/tax', label: 'nav.taxMushak', icon: IconReceiptTax, code: code('TAX') },
    { to: '/accounts', label: 'nav.chartOfAccounts', icon: IconClipboardList, code: code('COA') },
    { to: '/categories', label: 'nav.category', icon: IconCategory, code: code('CATEGORIES') },
    { to: '/cost-centers', label: 'nav.costCenters', icon: IconTargetArrow, code: code('COST_CENTERS') },
    { to: '/budgets', label: 'nav.budgets', icon: IconChartPie, code: code('BUDGETS') },
    { to: '/projects', label: 'nav.projects', icon: IconFolder, code: code('PROJECTS') },
    { to: '/users', label: 'nav.users', icon: IconUsersGroup, code: code('USERS'), only: 'userAdmin' },
  ] },
];

const MENU_ENTRIES = MENU.flatMap(({ id, items }) => items.map(({ to }) => ({ to, section: id })));

/** The menu entry of a page: an invoice belongs to the invoices, a new entry has its own. */
export const findMenuEntry = (path: string) =>
  MENU_ENTRIES.filter(({ to }) => `${path}/`.startsWith(`${to}/`)).sort(
    (one, other) => other.to.length - one.to.length,
  )[0];
