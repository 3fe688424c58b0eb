import { z } from 'zod';
import { notificationsOf, readStateOf } from '../../consumer/notifications';
import { int, text } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { table } from '../../core/store';
import { consumer } from '../../services';
import { requireConsumer } from './signIn';

/** Consumer id of each phone that receives push notifications, by push token. */
export const devices = table(() => new Map<string, number>());

export default [
  consumer.get(
    '/api/v1/notifications/',
    { query: { limit: int.default(50), offset: int.default(0) } },
    ({ store, consumerId, query: { limit, offset } }) => {
      const all = notificationsOf(store, requireConsumer(store, consumerId));
      return {
        results: all.slice(offset, offset + limit),
        meta: {
          unread_count: all.filter(({ is_read }) => !is_read).length,
          has_more: all.length > offset + limit,
        },
      };
    },
  ),

  consumer.post('/api/v1/notifications/:id/read/', {}, ({ store, consumerId, id }) => {
    const person = requireConsumer(store, consumerId);
    if (!notificationsOf(store, person).some((one) => one.id === id)) throw notFound('Notification');
    readStateOf(store, person).read.add(id);
    return {};
  }),

  consumer.post('/api/v1/notifications/read-all/', {}, ({ store, consumerId }) => {
    readStateOf(store, requireConsumer(store, consumerId)).readTo = new Date().toISOString();
    return {};
  }),

  consumer.post(
    '/api/v1/devices/',
    { body: { platform: z.literal('android'), token: text } },
    ({ store, consumerId, body }) => {
      store.get(devices).set(body.token, consumerId);
      return {};
    },
  ),

  consumer.delete('/api/v1/devices/', { body: { token: text } }, ({ store, body }) => {
    store.get(devices).delete(body.token);
  }),
];
