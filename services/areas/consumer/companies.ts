import { z } from 'zod';
import { companyOf, ordersOf } from '../../consumer/portalOrders';
import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';
import type { Consumer } from '../../people';
import { consumer } from '../../services';
import { companyProfile } from '../crm/settings/company';
import { requireConsumer } from './signIn';

/** Ratings and reports of companies by consumers. */

interface Rating {
  /** Null for ratings from before consumers were recorded. */
  consumer_id: number | null;
  stars: number;
  comment: string;
}

const ratings = table((company): Rating[] =>
  (hasSamples(company) ? [5, 5, 4, 5, 3, 4, 5] : []).map((stars) => ({
    consumer_id: null,
    stars,
    comment: '',
  })),
);

export const companyReports = table(
  () => [] as { consumer_id: number; reason: string; detail: string; created_at: string }[],
);

const hasReceived = (store: Store, person: Consumer, tenantId: number) =>
  ordersOf(store, person).some(
    ({ tenant_id, portal_status }) => tenant_id === tenantId && portal_status === 'delivered',
  );

export default [
  consumer.get('/api/v1/companies/:id/', {}, ({ store, consumerId, id }) => {
    const { name, logo_url } = companyOf(store, id);
    const company = store.company(id);
    const companyRatings = company.get(ratings);
    const sum = companyRatings.reduce((total, { stars }) => total + stars, 0);
    return {
      company_name: name,
      logo_url: logo_url || null,
      active: companyProfile(company).active,
      rating_average: companyRatings.length > 0 ? Math.round((sum / companyRatings.length) * 10) / 10 : null,
      rating_count: companyRatings.length,
      can_rate: hasReceived(store, requireConsumer(store, consumerId), id),
      my_rating: companyRatings.find(({ consumer_id }) => consumer_id === consumerId)?.stars ?? null,
    };
  }),

  consumer.post(
    '/api/v1/companies/:id/rate/',
    { body: { stars: z.number().int().min(1).max(5), comment: z.string() } },
    ({ store, consumerId, id, body }) => {
      companyOf(store, id);
      if (!hasReceived(store, requireConsumer(store, consumerId), id)) {
        throw new Refusal(403, 'Only customers with a delivered order from this company can rate it.');
      }
      const companyRatings = store.company(id).get(ratings);
      const earlier = companyRatings.find(({ consumer_id }) => consumer_id === consumerId);
      if (earlier) Object.assign(earlier, body);
      else companyRatings.push({ consumer_id: consumerId, ...body });
      return {};
    },
  ),

  consumer.post(
    '/api/v1/companies/:id/report/',
    {
      body: {
        reason: z.enum(['no_response', 'wrong_item', 'not_delivered', 'scam_suspected', 'other']),
        detail: z.string(),
      },
    },
    ({ store, consumerId, id, body }) => {
      companyOf(store, id);
      store
        .company(id)
        .get(companyReports)
        .push({ consumer_id: consumerId, ...body, created_at: new Date().toISOString() });
      return {};
    },
  ),
];
