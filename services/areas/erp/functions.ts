import { z } from 'zod';
import { isoTime } from '../../core/days';
import { int } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import { features, gatesOf, releaseHistory } from '../../erp/gates';
import type { Person } from '../../erp/people';
import { erpLogin } from '../../services';

/** Release status of the ERP's functions. */

function requireStaff({ is_platform_staff }: Person): void {
  if (!is_platform_staff) throw new Refusal(403, 'Only platform staff may do this.');
}

export default [
  erpLogin.get('/gateway/me/functions', {}, ({ store, person, tenant }) => ({
    functions: gatesOf(store, person, tenant?.schema ?? null),
    account_sync_enabled: false,
  })),

  erpLogin.get('/gateway/function-controller/', {}, ({ store, person }) => {
    requireStaff(person);
    const items = store.get(features).map(({ pilots: _, updated_at, ...feature }) => ({
      ...feature,
      module_code: 'ACC',
      version: '1.0',
      updated_at: updated_at ? isoTime(updated_at) : null,
    }));
    return { items, account_sync_enabled: false };
  }),

  erpLogin.get(
    '/gateway/function-controller/history/',
    { query: { limit: int.optional() } },
    ({ store, person, query }) => {
      requireStaff(person);
      return { items: store.get(releaseHistory).slice(0, query.limit ?? 50) };
    },
  ),

  erpLogin.patch(
    '/gateway/function-controller/:key/',
    { body: { status: z.enum(['on', 'founder_only', 'off']) } },
    ({ store, person, params, body: { status } }) => {
      requireStaff(person);
      const feature = store.get(features).find(({ feature_key }) => feature_key === params.key);
      if (!feature) throw notFound('Function');
      // A retried request doesn't add a second history entry.
      if (status === feature.status) return;
      store.get(releaseHistory).unshift({
        id: store.next('erp-release'),
        feature_key: feature.feature_key,
        feature_name: feature.name,
        before_status: feature.status,
        after_status: status,
        actor_name: person.full_name,
        occurred_at: isoTime(Date.now()),
      });
      Object.assign(feature, { status, updated_at: Date.now() });
    },
  ),
];
