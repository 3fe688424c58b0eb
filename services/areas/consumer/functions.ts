import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { functionItem, releaseChanges, setReleaseStatus } from '../../functionCatalog';
import { accounts } from '../../people';
import { consumer } from '../../services';
import { releases } from '../crm/settings/gates';
import { requireConsumer } from './signIn';

/** Release status of the portal's functions, which platform staff can change. */

const FUNCTIONS: [key: string, name: string, nameBn: string | null][] = [
  ['menu.CONSUMER.DASHBOARD', 'Dashboard', 'ড্যাশবোর্ড'],
  ['menu.CONSUMER.ORDERS', 'Orders', 'অর্ডার'],
  ['menu.CONSUMER.THREADS', 'Messages', 'মেসেজ'],
  ['menu.CONSUMER.NOTIFICATIONS', 'Notifications', 'নোটিফিকেশন'],
  ['menu.CONSUMER.ACCOUNT', 'Account', 'অ্যাকাউন্ট'],
  ['menu.CONSUMER.COMPANIES', 'Companies', null],
];

const STATUSES = ['on', 'founder_only', 'off'] as const;

const statusOf = (store: Store, key: string) => store.get(releases).get(key) ?? 'on';

/** The consumer's platform account, if it belongs to the platform's staff. */
function staffAccount(store: Store, consumerId: number) {
  const { account_id } = requireConsumer(store, consumerId);
  return store.get(accounts).find(({ id, is_platform_staff }) => id === account_id && is_platform_staff);
}

function requireStaff(store: Store, consumerId: number) {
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
    requireStaff(store, consumerId);
    return {
      items: FUNCTIONS.map(([feature_key, name, name_bn]) => ({
        feature_key,
        name,
        name_bn,
        status: statusOf(store, feature_key),
        updated_at: functionItem(store, feature_key).updated_at,
      })),
      account_sync_enabled: true,
    };
  }),

  consumer.get('/api/v1/function-controller/audits/', {}, ({ store, consumerId }) => {
    requireStaff(store, consumerId);
    const items = store
      .get(releaseChanges)
      .filter(({ feature_key }) => FUNCTIONS.some(([key]) => key === feature_key))
      .map(({ feature_key, before, after, updated_at, updated_by }) => ({
        feature_key,
        before_status: before,
        after_status: after,
        actor_label: store.get(accounts).find(({ id }) => id === updated_by)?.full_name ?? 'Brimvale',
        created_at: updated_at,
      }));
    return { items: items.reverse() };
  }),

  consumer.patch(
    '/api/v1/function-controller/:key/',
    { body: { status: z.enum(STATUSES) } },
    ({ store, consumerId, params: { key: feature_key = '' }, body: { status } }) => {
      const staff = requireStaff(store, consumerId);
      if (!FUNCTIONS.some(([key]) => key === feature_key)) throw notFound('Function');
      setReleaseStatus(store, feature_key, status, staff.id);
      return {};
    },
  ),
];
