import { releases } from './areas/crm/settings/gates';
import { notFound } from './core/refusal';
import { type Store, table } from './core/store';

/** Functions with a release status. The hub lists all of them, each product its own. */

type Entry = [name: string, nameBn: string, description: string];

const KNOWN: Record<string, Entry> = {
  'account.invoices': ['Invoices', 'ইনভয়েস', 'Bills for Brimvale itself, and paying them.'],
  'account.shop': ['Shop', 'শপ', 'Modules, label printers and other things that Brimvale sells.'],
  'account.visit_site': ['Visit site', 'ওয়েবসাইট দেখুন', 'The link to the public website in the account menu.'],
  'module.jobs': ['Job', 'চাকরি', 'Profiles, postings and applications.'],
  'module.school': ['School', 'স্কুল', ''],
  'menu.CONSUMER.ACCOUNT': ['Account', 'অ্যাকাউন্ট', ''],
  'menu.CONSUMER.COMPANIES': ['Companies', '', 'Pages of the companies a consumer has bought from.'],
  'menu.CONSUMER.DASHBOARD': ['Dashboard', 'ড্যাশবোর্ড', ''],
  'menu.CONSUMER.NOTIFICATIONS': ['Notifications', 'নোটিফিকেশন', ''],
  'menu.CONSUMER.ORDERS': ['Orders', 'অর্ডার', 'What consumers have ordered, and where it is.'],
  'menu.CONSUMER.THREADS': ['Messages', 'মেসেজ', 'Conversations between consumers and companies.'],
  'menu.BRIMVALE_SETTINGS': ['App settings', 'অ্যাপ সেটিংস', ''],
  'menu.BUSINESS.menu': ['Menu visibility', 'মেনু দৃশ্যমানতা', 'Which pages the sidebar offers.'],
  'menu.HOME': ['Dashboard', 'ড্যাশবোর্ড', ''],
  'menu.INB': ['Inbox', 'ইনবক্স', 'Messages from all channels in one list.'],
  'menu.IVL': ['Inventory', 'ইনভেন্টরি', ''],
  'menu.HRM_SUITE.advances': ['Salary advances', 'অগ্রিম বেতন', ''],
  'menu.WFA': [
    'Workflow automation',
    'স্বয়ংক্রিয় কাজ',
    'Rules that move orders and send messages by themselves.',
  ],
  'orders.duplicate_detection': ['Duplicates', 'ডুপ্লিকেট', 'Finds orders that came twice. Always open.'],
  'orders.scanner': [
    'Order scanner',
    'অর্ডার স্ক্যানার',
    'Changes the status of parcels by scanning their labels.',
  ],
  'orders.smart_import': ['Smart import', 'স্মার্ট ইমপোর্ট', 'Reads orders from spreadsheets of any layout.'],
  'settings.new_update': ['New updates', 'নতুন আপডেট', 'What has changed in the CRM, for its people.'],
};

const MENU_MODULES: Record<string, string> = {
  'menu.BRIMVALE_SETTINGS': 'SETUP',
  'menu.BUSINESS.menu': 'SETUP',
  'menu.HOME': 'NAV',
  'menu.INB': 'INB',
  'menu.IVL': 'IVL',
  'menu.WFA': 'WFA',
  'settings.new_update': 'SYS',
};

/** The product area of a function, derived from its key. */
function moduleOf(key: string): string {
  if (key.startsWith('account.')) return 'ACC';
  if (key.startsWith('module.')) return 'MOD';
  if (key.startsWith('menu.CONSUMER.')) return 'CONSUMER';
  if (key.startsWith('erp.')) return 'ERP';
  return MENU_MODULES[key] ?? 'ORD';
}

type Status = 'off' | 'founder_only' | 'on';

interface Change {
  feature_key: string;
  before: Status;
  after: Status;
  updated_at: string;
  updated_by: number;
}

/** Changes of release statuses, the latest last. */
export const releaseChanges = table((): Change[] => []);

export function functionItem(store: Store, feature_key: string) {
  const [name, name_bn, description] = KNOWN[feature_key] ?? [feature_key, '', ''];
  const status = store.get(releases).get(feature_key) ?? 'on';
  const last = store.get(releaseChanges).findLast((change) => change.feature_key === feature_key);
  return {
    feature_key,
    name,
    name_bn,
    description,
    module_code: moduleOf(feature_key),
    status,
    version: '1.0',
    release_stage: status === 'on' ? 'stable' : 'preview',
    updated_at: last?.updated_at ?? null,
    updated_by: last?.updated_by ?? null,
  };
}

export const functionKeys = (store: Store) =>
  [...new Set([...Object.keys(KNOWN), ...store.get(releases).keys()])].sort();

export function setReleaseStatus(store: Store, feature_key: string, after: Status, updated_by: number) {
  if (!functionKeys(store).includes(feature_key)) throw notFound('Function');
  const before = store.get(releases).get(feature_key) ?? 'on';
  // A retried request doesn't add a second change.
  if (after === before) return functionItem(store, feature_key);
  store.get(releases).set(feature_key, after);
  store.get(releaseChanges).push({
    feature_key,
    before,
    after,
    updated_at: new Date().toISOString(),
    updated_by,
  });
  return functionItem(store, feature_key);
}
