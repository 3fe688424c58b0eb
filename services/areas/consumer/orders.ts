import { z } from 'zod';
import { ordersOf } from '../../consumer/portalOrders';
import { boundaryTime } from '../../core/days';
import { day, int, text } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { consumer } from '../../services';
import { requireConsumer } from './signIn';

const STATUSES = [
  'placed',
  'confirmed',
  'processing',
  'packed',
  'handed_to_courier',
  'in_transit',
  'out_for_delivery',
  'delivered',
  'cancelled',
  'returned',
] as const;
const ENDED = ['delivered', 'cancelled', 'returned'];

export default [
  consumer.get(
    '/api/v1/orders/',
    {
      query: {
        limit: int.default(50),
        q: text.optional(),
        status: z.enum(STATUSES).optional(),
        date_from: day.optional(),
        date_to: day.optional(),
      },
    },
    ({ store, consumerId, query }) => {
      const words = query.q?.toLowerCase() ?? '';
      const from = query.date_from ? boundaryTime(query.date_from, 'first') : 0;
      const to = query.date_to ? boundaryTime(query.date_to, 'last') : Number.POSITIVE_INFINITY;
      const found = ordersOf(store, requireConsumer(store, consumerId)).filter((order) => {
        const placed = Date.parse(order.placed_at);
        const said = [order.order_number, order.company_name, ...order.line_items.map(({ name }) => name)];
        return (
          said.some((one) => one.toLowerCase().includes(words)) &&
          (!query.status || order.portal_status === query.status) &&
          placed >= from &&
          placed <= to
        );
      });
      return { results: found.slice(0, query.limit) };
    },
  ),

  consumer.get('/api/v1/orders/summary/', {}, ({ store, consumerId }) => {
    const statuses = ordersOf(store, requireConsumer(store, consumerId)).map((order) => order.portal_status);
    const count = (matches: (status: string) => boolean) => statuses.filter(matches).length;
    return {
      total: statuses.length,
      in_progress: count((status) => !ENDED.includes(status)),
      delivered: count((status) => status === 'delivered'),
      returned: count((status) => status === 'returned'),
      cancelled: count((status) => status === 'cancelled'),
    };
  }),

  consumer.get('/api/v1/orders/:id/', {}, ({ store, consumerId, id }) => {
    const order = ordersOf(store, requireConsumer(store, consumerId)).find((one) => one.id === id);
    if (!order) throw notFound('Order');
    return order;
  }),
];
