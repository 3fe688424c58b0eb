import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { isoTime } from '../../core/days';
import { int } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import { forCompany, id, nonEmptyText } from '../../erp/fields';
import { apiKeys, webhookDeliveries, webhookEndpoints } from '../../erp/integrations';
import { erp } from '../../services';

/** API keys and webhooks. */

const companyQuery = { company_id: int.optional() };
const isOfCompany = (companyId: number | undefined) => (one: { company_id: number | null }) =>
  companyId === undefined || one.company_id === null || one.company_id === companyId;

export default [
  erp.get('/api-keys/', { permission: 'api_key.manage', query: companyQuery }, ({ tenant, query }) => ({
    results: tenant.store
      .get(apiKeys)
      .filter(isOfCompany(query.company_id))
      .map(({ company_id: _, ...key }) => key),
  })),

  erp.get('/webhooks/', { permission: 'webhook.manage', query: companyQuery }, ({ tenant, query }) => ({
    results: tenant.store
      .get(webhookEndpoints)
      .filter(isOfCompany(query.company_id))
      .map(({ company_id: _, ...endpoint }) => endpoint),
  })),

  erp.get(
    '/webhooks/deliveries',
    {
      permission: 'webhook.manage',
      query: {
        endpoint_id: int.optional(),
        status: z.enum(['pending', 'delivered', 'failed', 'dead']).optional(),
        limit: int.optional(),
      },
    },
    ({ tenant, query }) => ({
      results: tenant.store
        .get(webhookDeliveries)
        .filter(({ endpoint_id }) => query.endpoint_id === undefined || endpoint_id === query.endpoint_id)
        .filter(({ status }) => !query.status || status === query.status)
        .slice(0, query.limit ?? 50)
        .map(({ endpoint_id: _, ...delivery }) => delivery),
    }),
  ),

  erp.post(
    '/api-keys/',
    {
      permission: 'api_key.manage',
      body: { ...forCompany, label: nonEmptyText, scopes: z.array(nonEmptyText).min(1) },
    },
    ({ tenant, body }) => {
      const key = {
        id: tenant.store.next('api-key', 2),
        ...body,
        last_used_at: null,
        revoked_at: null,
        created_at: isoTime(Date.now()),
      };
      tenant.store.get(apiKeys).unshift(key);
      // The key itself is only returned here, and not stored.
      return { ...key, api_key: `brv_${randomBytes(24).toString('base64url')}` };
    },
  ),

  erp.post(
    '/api-keys/:id/revoke',
    { permission: 'api_key.manage', body: forCompany },
    ({ tenant, id: keyId }) => {
      const key = tenant.store.get(apiKeys).find((one) => one.id === keyId);
      if (!key) throw notFound('API key');
      key.revoked_at ??= isoTime(Date.now());
    },
  ),

  erp.post(
    '/webhooks/',
    {
      permission: 'webhook.manage',
      body: {
        company_id: id.nullable(),
        url: z.url({ protocol: /^https?$/ }),
        events: z.array(z.enum(['entry.posted', 'bill.approved', 'invoice.posted', 'payment.posted'])).min(1),
      },
    },
    ({ tenant, body }) => {
      const endpoint = {
        id: tenant.store.next('webhook', 1),
        ...body,
        active: true,
        created_at: isoTime(Date.now()),
      };
      tenant.store.get(webhookEndpoints).unshift(endpoint);
      return { ...endpoint, signing_secret: `whsec_${randomBytes(24).toString('base64url')}` };
    },
  ),

  erp.post(
    '/webhooks/:id/disable',
    { permission: 'webhook.manage', body: forCompany },
    ({ tenant, id: endpointId }) => {
      const endpoint = tenant.store.get(webhookEndpoints).find((one) => one.id === endpointId);
      if (!endpoint) throw notFound('Webhook');
      endpoint.active = false;
    },
  ),

  erp.post(
    '/webhooks/deliveries/:id/retry',
    { permission: 'webhook.manage', body: {} },
    ({ tenant, id: deliveryId }) => {
      const delivery = tenant.store.get(webhookDeliveries).find((one) => one.id === deliveryId);
      if (!delivery) throw notFound('Delivery');
      if (delivery.status === 'delivered') throw new Refusal(409, 'This one has arrived already.');
      Object.assign(delivery, { status: 'pending', next_retry_at: isoTime(Date.now() + 60_000) });
    },
  ),
];
