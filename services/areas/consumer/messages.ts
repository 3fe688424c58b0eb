import { z } from 'zod';
import { announceOrder } from '../../consumer/announce';
import { chatOrders, platformId } from '../../consumer/identity';
import {
  findOrCreateThread,
  messageJson,
  orderRefs,
  publicMessages,
  type Thread,
  threadId,
  threadJson,
  threadOf,
  threadsOf,
} from '../../consumer/threads';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { amount, nonEmptyText, id as recordId } from '../../crm/fields';
import { createMessage, notifyInboxes } from '../../crm/inbox/conversations';
import { placeCustomerOrder } from '../../crm/orders/ordering';
import { invoiceNo } from '../../crm/orders/orderRecord';
import { EMPTY_AREA } from '../../crm/sales/contacts';
import { products } from '../../crm/stock/products';
import { consumer } from '../../services';
import { companyProfile } from '../crm/settings/company';
import { mobileNumber, requireConsumer } from './signIn';

/** Conversations between consumers and companies, and orders placed in them. */

function write(store: Store, { company, conversation }: Thread, body: string) {
  const written = createMessage(company, 'in', body);
  conversation.messages.push(written);
  conversation.state = 'open';
  notifyInboxes(store, company, 'message');
  return written;
}

export default [
  consumer.get('/api/v1/messages/threads/', {}, ({ store, consumerId }) => {
    const person = requireConsumer(store, consumerId);
    return { results: threadsOf(store, person).map((thread) => threadJson(store, person, thread)) };
  }),

  consumer.get('/api/v1/messages/threads/:id/', {}, ({ store, consumerId, id }) => {
    const person = requireConsumer(store, consumerId);
    const thread = threadOf(store, person, id);
    for (const one of publicMessages(thread)) {
      if (one.direction === 'out' && one.delivery_status !== 'failed') one.delivery_status = 'read';
    }
    return {
      thread: threadJson(store, person, thread),
      messages: publicMessages(thread).map((one) => messageJson(thread, one)),
    };
  }),

  consumer.post(
    '/api/v1/messages/threads/',
    { body: { order_id: recordId.optional(), company_name: z.string(), body: z.string() } },
    ({ store, consumerId, body }) => {
      if (!body.body.trim()) throw new Refusal(400, 'Write a message first.');
      const thread = findOrCreateThread(store, requireConsumer(store, consumerId), body);
      write(store, thread, body.body);
      return { thread_id: threadId(thread) };
    },
  ),

  consumer.get('/api/v1/messages/threads/:id/catalog/', {}, ({ store, consumerId, id }) => ({
    results: threadOf(store, requireConsumer(store, consumerId), id)
      .company.get(products)
      .filter(({ active, status }) => active && status === 'published')
      .map((product) => ({
        id: product.id,
        name_en: product.name_en || null,
        name_bn: product.name_bn,
        sell_price: product.sell_price,
      })),
  })),

  consumer.post(
    '/api/v1/messages/threads/:id/order/',
    {
      body: {
        items: z.array(z.strictObject({ product_id: recordId, qty: amount })).min(1),
        ship_name: nonEmptyText.optional(),
        ship_phone: nonEmptyText.optional(),
        ship_address: nonEmptyText.optional(),
        ship_district: nonEmptyText.optional(),
      },
    },
    ({ store, consumerId, id, body }) => {
      const person = requireConsumer(store, consumerId);
      const thread = threadOf(store, person, id);
      const { tenantId, company } = thread;
      if (!companyProfile(company).order_from_chat_enabled) {
        throw new Refusal(403, 'This merchant takes no orders from chats.');
      }
      const phone = mobileNumber(body.ship_phone ?? person.phone);
      const order = placeCustomerOrder(
        company,
        {
          name: body.ship_name ?? (person.full_name || phone),
          phone,
          address: body.ship_address ?? person.address,
          place: { ...EMPTY_AREA, district: body.ship_district ?? '' },
        },
        body.items,
        { source: 'MESSENGER' },
      );
      store.get(chatOrders).push({ consumer_id: person.id, tenant_id: tenantId, order_id: order.id });
      const invoice_no = invoiceNo(order);
      const written = write(store, thread, `New order ${invoice_no}`);
      company
        .get(orderRefs)
        .set(written.id, { order_id: platformId(tenantId, order.id), order_number: invoice_no });
      announceOrder(store, tenantId, order, 'order_placed');
      return { invoice_no };
    },
  ),
];
