import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { accounts } from '../../people';
import { consumer } from '../../services';
import { releases } from '../crm/settings/gates';
import { callingConsumer } from './signIn';

/** Which parts of the portal are released, and who changes that. */

const FUNCTIONS: [key: string, name: string, nameBn: string | null][] = [
  ['menu.CONSUMER.DASHBOARD', 'Dashboard', 'ড্যাশবোর্ড'],
  ['menu.CONSUMER.ORDERS', 'Orders', 'অর্ডার'],
  ['menu.CONSUMER.THREADS', 'Messages', 'মেসেজ'],
  ['menu.CONSUMER.NOTIFICATIONS', 'Notifications', 'নোটিফিকেশন'],
  ['menu.CONSUMER.ACCOUNT', 'Account', 'অ্যাকাউন্ট'],
  ['menu.CONSUMER.COMPANIES', 'Companies', null],
];

const STATUSES = ['on', 'founder_only', 'off'] as const;

interface Change {
  feature_key: string;
  before_status: string;
  after_status: string;
  actor_label: string;
  created_at: string;
}

const changes = table((): Change[] => []);

const statusOf = (store: Store, key: string) => store.get(releases).get(key) ?? 'on';

/** The platform account behind the consumer, when it is one of the platform's staff. */
function staffAccount(store: Store, consumerId: number) {
  const { account_id } = callingConsumer(store, consumerId);
  return store.get(accounts).find(({ id, is_platform_staff }) => id === account_id && is_platform_staff);
}

function needStaff(store: Store, consumerId: number) {
  const staff = staffAccount(store, consumerId);
  if (!staff) throw new Refusal(403, 'Only platform staff may do this.');
  return staff;
}

export default [
  consumer.get('/api/v1/me/functions', {}, ({ store, consumerId }) => {
    const isStaff = staffAccount(store, consumerId) !== undefined;
    return {
      functions: Object.fromEntries(
        FUNCTIONS.map(([key]) => {
          const status = statusOf(store, key);
          return [key, { status, allowed: status === 'on' || (status === 'founder_only' && isStaff) }];
        }),
      ),
    };
  }),

  consumer.get('/api/v1/function-controller/', {}, ({ store, consumerId }) => {
    needStaff(store, consumerId);
    return {
      items: FUNCTIONS.map(([feature_key, name, name_bn]) => ({
        feature_key,
        name,
        name_bn,
        status: statusOf(store, feature_key),
        updated_at:
          store.get(changes).find((change) => change.feature_key === feature_key)?.created_at ?? null,
      })),
      account_sync_enabled: true,
    };
  }),

  consumer.get('/api/v1/function-controller/audits/', {}, ({ store, consumerId }) => {
    needStaff(store, consumerId);
    return { items: store.get(changes) };
  }),

  consumer.patch(
    '/api/v1/function-controller/:key/',
    { body: { status: z.enum(STATUSES) } },
    ({ store, consumerId, params: { key: feature_key = '' }, body: { status } }) => {
      const { full_name } = needStaff(store, consumerId);
      if (!FUNCTIONS.some(([key]) => key === feature_key)) throw notFound('Function');
      const before_status = statusOf(store, feature_key);
      // Sent again after a lost answer.
      if (status === before_status) return {};
      store.get(changes).unshift({
        feature_key,
        before_status,
        after_status: status,
        actor_label: full_name,
        created_at: new Date().toISOString(),
      });
      store.get(releases).set(feature_key, status);
      return {};
    },
  ),
];
