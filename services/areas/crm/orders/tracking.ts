import { int } from '../../../core/fields';
import { orders } from '../../../crm/orders/orders';
import { publicTracking, trackingPath } from '../../../crm/orders/tracking';
import { crm } from '../../../services';

/** The public page on which customers track their orders. */
export default [
  crm.get('/api/v1/orders/:id/tracking-link/', {}, ({ store, company, id }) => ({
    tracking_url: trackingPath(store, company, company.get(orders).get(id).contact_id),
  })),

  crm.open.get(
    '/api/v1/public/track/:token/',
    { query: { order: int.optional() } },
    ({ store, params, query }) => publicTracking(store, params.token ?? '', query.order),
  ),
];
