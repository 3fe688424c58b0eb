import { z } from 'zod';
import { int } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { colleague } from '../../../crm/staff/staff';
import { functionItem, functionKeys, releaseChanges, setReleaseStatus } from '../../../functionCatalog';
import type { Member } from '../../../people';
import { crm } from '../../../services';

/** Release status of the CRM's functions, which the platform's founders can change. */

export function requireFounder(user: Member): void {
  if (user.role !== 'founder') throw new Refusal(403, 'Only founders may do this.', 'permission_denied');
}

const isOfCrm = (key: string) => /^(menu|settings|orders)\./.test(key) && !key.startsWith('menu.CONSUMER.');

const itemJson = (store: Store, key: string) => {
  const item = functionItem(store, key);
  return {
    ...item,
    name_bn: item.name_bn || null,
    description: item.description || null,
    force_released: false,
  };
};

export default [
  crm.get('/api/v1/function-controller/', {}, ({ store, user }) => {
    requireFounder(user);
    return {
      account_sync_enabled: true,
      items: functionKeys(store)
        .filter(isOfCrm)
        .map((key) => itemJson(store, key)),
    };
  }),

  crm.get(
    '/api/v1/function-controller/history/',
    { query: { limit: int.optional() } },
    ({ store, company, user, query: { limit = 50 } }) => {
      requireFounder(user);
      const items = store.get(releaseChanges).map((change, index) => ({
        id: index + 1,
        feature_name: functionItem(store, change.feature_key).name,
        before_status: change.before,
        after_status: change.after,
        actor_name: colleague(company, change.updated_by)?.full_name ?? 'Brimvale',
        occurred_at: change.updated_at,
      }));
      return { items: items.reverse().slice(0, limit) };
    },
  ),

  crm.patch(
    '/api/v1/function-controller/:key/',
    { body: { status: z.enum(['off', 'founder_only', 'on']) } },
    ({ store, user, params: { key = '' }, body: { status } }) => {
      requireFounder(user);
      setReleaseStatus(store, key, status, user.user_id);
      return itemJson(store, key);
    },
  ),
];
