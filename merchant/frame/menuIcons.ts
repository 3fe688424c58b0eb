import IconAddressBook from '@tabler/icons-react/icons/IconAddressBook';
import IconAdjustmentsCog from '@tabler/icons-react/icons/IconAdjustmentsCog';
import IconAdjustmentsHorizontal from '@tabler/icons-react/icons/IconAdjustmentsHorizontal';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconBolt from '@tabler/icons-react/icons/IconBolt';
import IconBrandWordpress from '@tabler/icons-react/icons/IconBrandWordpress';
import IconBug from '@tabler/icons-react/icons/IconBug';
import IconCalendarTime from '@tabler/icons-react/icons/IconCalendarTime';
import IconCash from '@tabler/icons-react/icons/IconCash';
import IconChartBar from '@tabler/icons-react/icons/IconChartBar';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCircle from '@tabler/icons-react/icons/IconCircle';
import IconCoin from '@tabler/icons-react/icons/IconCoin';
import IconCreditCard from '@tabler/icons-react/icons/IconCreditCard';
import IconFilePlus from '@tabler/icons-react/icons/IconFilePlus';
import IconFilter from '@tabler/icons-react/icons/IconFilter';
import IconForms from '@tabler/icons-react/icons/IconForms';
import IconHelpCircle from '@tabler/icons-react/icons/IconHelpCircle';
import IconInbox from '@tabler/icons-react/icons/IconInbox';
import IconLayoutDashboard from '@tabler/icons-react/icons/IconLayoutDashboard';
import IconLayoutGrid from '@tabler/icons-react/icons/IconLayoutGrid';
import IconList from '@tabler/icons-react/icons/IconList';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconPackages from '@tabler/icons-react/icons/IconPackages';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import IconPhoneCall from '@tabler/icons-react/icons/IconPhoneCall';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconPrinter from '@tabler/icons-react/icons/IconPrinter';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import IconReport from '@tabler/icons-react/icons/IconReport';
import IconReportAnalytics from '@tabler/icons-react/icons/IconReportAnalytics';
import IconScan from '@tabler/icons-react/icons/IconScan';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import IconShare from '@tabler/icons-react/icons/IconShare';
import IconShieldLock from '@tabler/icons-react/icons/IconShieldLock';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import IconTools from '@tabler/icons-react/icons/IconTools';
import IconTrendingUp from '@tabler/icons-react/icons/IconTrendingUp';
import IconTruckDelivery from '@tabler/icons-react/icons/IconTruckDelivery';
import IconUserCog from '@tabler/icons-react/icons/IconUserCog';
import IconUsersGroup from '@tabler/icons-react/icons/IconUsersGroup';
import IconWorld from '@tabler/icons-react/icons/IconWorld';

const MENU_ICONS: Readonly<Record<string, typeof IconCircle>> = {
  dashboard: IconLayoutDashboard,
  crm: IconUsersGroup,
  hrmEmployees: IconUsersGroup,
  contacts: IconAddressBook,
  orders: IconShoppingCart,
  plus: IconPlus,
  newOrders: IconFilePlus,
  approvedOrders: IconCheck,
  confirm: IconCheck,
  crossSell: IconShare,
  incompleteConversion: IconRefresh,
  upsellStatus: IconTrendingUp,
  upsell: IconTrendingUp,
  tellysales: IconPhoneCall,
  followups: IconPhoneCall,
  products: IconPackage,
  bundles: IconPackage,
  bundleLibrary: IconPackage,
  bundlePerformance: IconChartBar,
  analytics: IconChartBar,
  netProfit: IconChartBar,
  bookingRate: IconChartBar,
  funnels: IconFilter,
  inventory: IconPackages,
  settlements: IconTruckDelivery,
  settingsCouriers: IconTruckDelivery,
  accounting: IconCoin,
  adSpend: IconCoin,
  inbox: IconInbox,
  chat: IconMessageCircle,
  inboxAdvanced: IconAdjustmentsHorizontal,
  scanner: IconScan,
  wfa: IconSettings,
  settingsMenu: IconSettings,
  dashboardBuilder: IconLayoutGrid,
  classicReports: IconReportAnalytics,
  dialer: IconPhone,
  ivr: IconPhone,
  odm: IconList,
  automation: IconBolt,
  campaigns: IconSpeakerphone,
  settingsPrintTemplates: IconPrinter,
  settingsAdvanced: IconTools,
  setUpAll: IconTools,
  settingsWooCommerce: IconBrandWordpress,
  settingsImportErrors: IconAlertCircle,
  customFields: IconForms,
  hrm: IconUserCog,
  hrmSuite: IconUserCog,
  hrmPayroll: IconCash,
  hrmAdvances: IconCreditCard,
  hrmAttendance: IconCalendarTime,
  hrmRoles: IconShieldLock,
  security: IconShieldLock,
  businessSettings: IconAdjustmentsCog,
  reports: IconReport,
  bug: IconBug,
  websites: IconWorld,
  help: IconHelpCircle,
};

export const menuIcon = (iconKey: string) => MENU_ICONS[iconKey] ?? IconCircle;
