/*
 * Lists API keys, webhook endpoints and webhook deliveries from the tenant's store instead of one
 * company's books. The company is therefore only an optional filter on keys and endpoints. The
 * company or endpoint id is removed from the results.
 */
import { z } from 'zod';
import { int } from '../core/fields';
import { apiKeys, webhookDeliveries, webhookEndpoints } from '../erp/integrations';
import { erp } from '../services';

/** API keys and webhooks. */

const ofCompany = { company_id: int.optional() };
/**
 * An entry without a company fits every company. If 2 is wanted, entries of company 2 and those
 * with null pass, and those of company 3 do not.
 */
const matches = (wanted: number | undefined) => (one: { company_id: number | null }) =>
  wanted === undefined || one.company_id === null || one.company_id === wanted;

/**
 * Deliveries are cut after both filters, so the limit counts matching entries; it is 50 if the
 * query gives none.
 */
export default [
  erp.get('/api-keys/', { right: 'api_key.manage', query: ofCompany }, ({ tenant, query }) => ({
    results: tenant.store
      .get(apiKeys)
      .filter(matches(query.company_id))
      .map(({ company_id: _, ...key }) => key),
  })),

  erp.get('/webhooks/', { right: 'webhook.manage', query: ofCompany }, ({ tenant, query }) => ({
    results: tenant.store
      .get(webhookEndpoints)
      .filter(matches(query.company_id))
      .map(({ company_id: _, ...endpoint }) => endpoint),
  })),

  erp.get(
    '/webhooks/deliveries',
    {
      right: 'webhook.manage',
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
];
