import { z } from 'zod';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Account } from '../people';
import { account } from '../services';
import { releases } from './crmGates';

/** The staff's list of everything that is released on its own, and the switch that releases it. */

export function requireStaff(person: Account): void {
  if (!person.is_platform_staff) throw new Refusal(403, 'Only platform staff may do this.');
}

type Entry = [name: string, nameBn: string, description: string];

const KNOWN: Record<string, Entry> = {
  'account.invoices': ['Invoices', 'ইনভয়েস', 'Bills for Brimvale itself, and paying them.'],
  'account.shop': ['Shop', 'শপ', 'Modules, label printers and other things that Brimvale sells.'],
  'account.visit_site': ['Visit site', 'ওয়েবসাইট দেখুন', 'The link to the public website in the account menu.'],
  'module.jobs': ['Job', 'চাকরি', 'Profiles, postings and applications.'],
  'module.school': ['School', 'স্কুল', ''],
  'menu.CONSUMER.COMPANIES': ['Companies', '', 'Pages of the companies a consumer has bought from.'],
  'menu.CONSUMER.THREADS': ['Messages', 'মেসেজ', 'Conversations between consumers and companies.'],
  'menu.HRM_SUITE.advances': ['Salary advances', 'অগ্রিম বেতন', ''],
  'menu.WFA': [
    'Workflow automation',
    'স্বয়ংক্রিয় কাজ',
    'Rules that move orders and send messages by themselves.',
  ],
  'orders.scanner': [
    'Order scanner',
    'অর্ডার স্ক্যানার',
    'Changes the status of parcels by scanning their labels.',
  ],
  'orders.smart_import': ['Smart import', 'স্মার্ট ইমপোর্ট', 'Reads orders from spreadsheets of any layout.'],
  'settings.new_update': ['New updates', 'নতুন আপডেট', 'What has changed in the CRM, for its people.'],
};

/** The product area that a function belongs to follows from its key. */
function moduleOf(key: string): string {
  if (key.startsWith('account.')) return 'ACC';
  if (key.startsWith('module.')) return 'MOD';
  if (key.startsWith('menu.CONSUMER.')) return 'CONSUMER';
  return key.startsWith('erp.') ? 'ERP' : 'ORD';
}

/** Who changed a release last, and when. */
const changes = table(() => new Map<string, { updated_at: string; updated_by: number }>());

function item(store: Store, feature_key: string) {
  const [name, name_bn, description] = KNOWN[feature_key] ?? [feature_key, '', ''];
  const status = store.get(releases).get(feature_key) ?? 'on';
  return {
    feature_key,
    name,
    name_bn,
    description,
    module_code: moduleOf(feature_key),
    status,
    version: '1.0',
    release_stage: status === 'on' ? 'stable' : 'preview',
    updated_at: null,
    ...store.get(changes).get(feature_key),
  };
}

const keys = (store: Store) => [...new Set([...Object.keys(KNOWN), ...store.get(releases).keys()])].sort();

export default [
  account.get('/function-controller/', {}, ({ store, account: person }) => {
    requireStaff(person);
    return { items: keys(store).map((key) => item(store, key)) };
  }),

  account.patch(
    '/function-controller/:key/',
    { body: { status: z.enum(['off', 'founder_only', 'on']) } },
    ({ store, account: person, params: { key = '' }, body: { status } }) => {
      requireStaff(person);
      if (!keys(store).includes(key)) throw notFound('Function');
      store.get(releases).set(key, status);
      store.get(changes).set(key, { updated_at: new Date().toISOString(), updated_by: person.id });
      return item(store, key);
    },
  ),
];
