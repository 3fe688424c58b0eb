import { z } from 'zod';
import { day } from '../../../core/fields';
import { paginate } from '../../../core/paging';
import { ids } from '../../../crm/fields';
import { forEachOrder } from '../../../crm/orders/bulk';
import { transitionOrder } from '../../../crm/orders/changes';
import { boardQuery, findRows, salesDetail, salesRowJson } from '../../../crm/sales/salesRows';
import { directory } from '../../../crm/staff/staff';
import { crm } from '../../../services';

/** The upselling board, on which staff sell to existing customers. */
export default [
  crm.get(
    '/api/v1/contacts/upsell-status/',
    {
      permission: 'action.contact.view_upsell_status',
      query: {
        ...boardQuery,
        date_range: z.enum(['today', 'yesterday', 'last_week', 'last_14_days', 'last_month']).optional(),
        reorder_at_gte: day.optional(),
        reorder_at_lte: day.optional(),
        sort: z.literal('top').optional(),
      },
    },
    ({ company, user, query: { bucket, page_size = 50, cursor, ...filters } }) => {
      const { results, next_cursor } = paginate(findRows(company, user, bucket, filters), {
        cursor,
        size: page_size,
      });
      return { results: results.map((row) => salesRowJson(company, row)), next_cursor };
    },
  ),

  crm.get(
    '/api/v1/contacts/upsell-status/employees/',
    { permission: 'action.contact.assign_upsell_status' },
    ({ company }) => directory(company),
  ),

  crm.post(
    '/api/v1/contacts/upsell-status/approve/',
    { permission: 'action.contact.assign_upsell_status', body: { order_ids: ids } },
    ({ company, user, body }) =>
      forEachOrder(company, body.order_ids, (order) => {
        transitionOrder(company, user, order, 'confirmed', { via: 'upsell' });
      }),
  ),

  crm.get(
    '/api/v1/contacts/upsell-status/:id/',
    { permission: 'action.contact.view_upsell_status' },
    ({ company, id }) => salesDetail(company, id),
  ),
];
