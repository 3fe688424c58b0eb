import { z } from 'zod';
import { announceInThread } from '../../../consumer/announce';
import { flag, int, text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable, table } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { amount, id as oneId } from '../../../crm/fields';
import {
  type Conversation,
  conversations,
  createMessage,
  notifyInboxes,
} from '../../../crm/inbox/conversations';
import { placeOrder } from '../../../crm/orders/ordering';
import { orderJson } from '../../../crm/orders/orderRecord';
import { type Order, orders } from '../../../crm/orders/orders';
import { phoneKey } from '../../../crm/phones';
import { hasPortalAccount, photoOf } from '../../../crm/sales/contactRecord';
import { findContacts } from '../../../crm/sales/contactSearch';
import { type Contact, contacts, placeIn } from '../../../crm/sales/contacts';
import { staffMember } from '../../../crm/staff/staff';
import { crm } from '../../../services';
import { companyProfile } from '../settings/company';

interface Group {
  id: number;
  name: string;
  conversations: Set<number>;
}

/** Orders from chats by idempotency key, so that a retried request doesn't place a second order. */
const placedOrders = table(() => new Map<string, Order>());

const groups = sampleTable((company): Group[] => [
  { id: company.next('inbox-group'), name: 'Wholesale', conversations: new Set([3]) },
  { id: company.next('inbox-group'), name: 'Complaints', conversations: new Set([4, 5]) },
]);

const isUnread = ({ messages, read_to }: Conversation) =>
  messages.some(({ id, direction }) => direction === 'in' && id > read_to);
const lastMessage = ({ messages }: Conversation) => messages.at(-1);
const lastTime = (one: Conversation) => lastMessage(one)?.occurred_at ?? '';
/** The last message is the customer's, and staff have read it. */
const waitsForAnswer = (one: Conversation) =>
  one.state === 'open' && lastMessage(one)?.direction === 'in' && !isUnread(one);

function conversationJson(company: Store, one: Conversation) {
  const { messages: _, read_to: __, page_id: ___, ...known } = one;
  const last = lastMessage(one);
  return {
    ...known,
    unread: isUnread(one),
    last_msg_at: last?.occurred_at ?? null,
    last_preview: last?.body.slice(0, 80) ?? '',
    group_ids: company
      .get(groups)
      .filter((group) => group.conversations.has(one.id))
      .map(({ id }) => id),
  };
}

const conversation = (company: Store, id: number) => byId(company.get(conversations), id, 'Conversation');

/** Matches a part of the customer's name or number. */
function matchesSearch(
  company: Store,
  { contact_id, channel_thread_uid }: Conversation,
  text: string,
): boolean {
  const contact = contact_id === null ? null : company.get(contacts).get(contact_id);
  const digits = phoneKey(text);
  const numbers = [channel_thread_uid, contact?.primary_phone ?? ''];
  return (
    contact?.full_name.toLowerCase().includes(text.toLowerCase()) ||
    (digits !== '' && numbers.some((number) => phoneKey(number).includes(digits)))
  );
}

const hasOrders = (company: Store, { primary_phone }: Contact) =>
  primary_phone !== null && company.get(orders).byPhone(primary_phone).length > 0;

/** The Messenger conversation for private replies to a comment, created with the first reply. */
function messengerThread(company: Store, comment: Conversation): Conversation {
  const person = comment.channel_thread_uid.split(':').at(-1) ?? '';
  const all = company.get(conversations);
  const known = all.find(
    ({ channel, channel_thread_uid }) => channel === 'fb_messenger' && channel_thread_uid === person,
  );
  if (known) return known;
  const begun: Conversation = {
    ...comment,
    id: company.next('conversation'),
    channel: 'fb_messenger',
    channel_thread_uid: person,
    state: 'open',
    read_to: 0,
    messages: [],
  };
  all.push(begun);
  return begun;
}

function commentOf(company: Store, id: number): Conversation {
  const one = conversation(company, id);
  if (one.channel !== 'fb_comment') throw new Refusal(400, 'This is no comment.', 'not_a_comment');
  return one;
}

/** Number of messages sent with a conversation. Earlier ones are loaded on request. */
const RECENT = 50;

/** The inbox, where staff answer the customers of every channel. */
export default [
  crm.get(
    '/api/v1/conversations/',
    {
      query: {
        state: z.enum(['all', 'open', 'resolved', 'archived']).default('all'),
        channel: text.optional(),
        group: int.optional(),
        followup: flag.optional(),
        assigned: int.optional(),
        page: text.optional(),
        q: text.optional(),
        limit: int.default(50),
        offset: int.default(0),
      },
    },
    ({ company, query }) => {
      const group = query.group === undefined ? null : byId(company.get(groups), query.group, 'Group');
      return company
        .get(conversations)
        .filter(
          (one) =>
            (query.state === 'all' || one.state === query.state) &&
            (!query.channel || one.channel === query.channel) &&
            (!group || group.conversations.has(one.id)) &&
            (!query.followup || waitsForAnswer(one)) &&
            (!query.assigned || one.assigned_user === query.assigned) &&
            (!query.page || one.page_id === query.page) &&
            (!query.q || matchesSearch(company, one, query.q)),
        )
        .sort((one, other) => lastTime(other).localeCompare(lastTime(one)))
        .slice(query.offset, query.offset + query.limit)
        .map((one) => conversationJson(company, one));
    },
  ),

  crm.get(
    '/api/v1/conversations/:id/',
    { permission: 'feature.notification', query: { messages_all: flag.optional() } },
    ({ company, id, query }) => {
      const one = conversation(company, id);
      return {
        ...conversationJson(company, one),
        has_more_messages: !query.messages_all && one.messages.length > RECENT,
        messages: query.messages_all ? one.messages : one.messages.slice(-RECENT),
      };
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/messages/',
    {
      permission: 'feature.notification',
      body: { body: text, adapter_code: text, is_internal_note: z.boolean() },
    },
    ({ store, company, user, id, body }) => {
      const sent = createMessage(company, 'out', body.body, {
        sent_by_name: user.full_name,
        is_internal_note: body.is_internal_note,
        is_mock: body.adapter_code.startsWith('mock_'),
      });
      const one = conversation(company, id);
      one.messages.push(sent);
      notifyInboxes(store, company, 'message');
      if (!sent.is_internal_note) {
        announceInThread(store, company, one, { event: 'notification', kind: 'message' });
      }
      return sent;
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/private-reply/',
    { permission: 'feature.notification', body: { body: text, adapter_code: text } },
    ({ store, company, user, id, body }) => {
      const comment = commentOf(company, id);
      const thread = messengerThread(company, comment);
      const last = comment.messages.findLast(({ direction }) => direction === 'in');
      last?.attachments.push({ type: 'private_reply_seed' });
      const sent = createMessage(company, 'out', body.body, { sent_by_name: user.full_name, is_mock: true });
      thread.messages.push(sent);
      notifyInboxes(store, company, 'message');
      return { ...sent, messenger_thread: conversationJson(company, thread) };
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/comment-action/',
    {
      permission: 'feature.notification',
      body: z.discriminatedUnion('action', [
        z.strictObject({ action: z.literal('reply'), body: text, adapter_code: z.literal('mock_facebook') }),
        z.strictObject({ action: z.enum(['hide', 'delete']), adapter_code: z.literal('mock_facebook') }),
      ]),
    },
    ({ store, company, user, id, body }) => {
      const comment = commentOf(company, id);
      if (body.action === 'reply') {
        const more = { sent_by_name: user.full_name, is_mock: true };
        comment.messages.push(createMessage(company, 'out', body.body, more));
      }
      // Hiding only affects the company's Facebook page. The conversation keeps the comment.
      if (body.action === 'delete') {
        comment.messages = comment.messages.filter(({ direction }) => direction !== 'in');
      }
      notifyInboxes(store, company, 'comment');
      return {};
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/read/',
    { permission: 'feature.notification' },
    ({ store, company, id }) => {
      const one = conversation(company, id);
      one.read_to = lastMessage(one)?.id ?? 0;
      announceInThread(store, company, one, { event: 'read' });
      return {};
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/state/',
    { permission: 'feature.notification', body: { state: z.enum(['open', 'resolved', 'archived']) } },
    ({ store, company, id, body }) => {
      const one = Object.assign(conversation(company, id), body);
      notifyInboxes(store, company, 'state');
      return conversationJson(company, one);
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/assign/',
    { permission: 'feature.notification', body: { user_id: z.number().int().nullable() } },
    ({ store, company, id, body }) => {
      if (body.user_id) staffMember(company, body.user_id);
      const one = conversation(company, id);
      one.assigned_user = body.user_id;
      notifyInboxes(store, company, 'assigned');
      return conversationJson(company, one);
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/orders/',
    {
      permission: 'feature.new_order',
      body: {
        items: z.array(z.strictObject({ product_id: oneId, qty: amount })).min(1),
        ship_name: text.optional(),
        ship_phone: text.optional(),
        ship_address: text.optional(),
        ship_district: text.optional(),
        idempotency_key: z.string().startsWith('inbox-'),
      },
    },
    ({ store, company, user, id, body }) => {
      const earlier = company.get(placedOrders).get(body.idempotency_key);
      if (earlier) return orderJson(company, earlier);
      const { contact_id, channel } = conversation(company, id);
      if (contact_id === null) throw new Refusal(409, 'Nobody is linked to this conversation.', 'no_contact');
      if (!companyProfile(company).order_from_chat_enabled) {
        throw new Refusal(403, 'Orders from chats are switched off.', 'order_from_chat_disabled');
      }
      const contact = company.get(contacts).get(contact_id);
      const order = placeOrder(company, {
        contact_id,
        receiver: {
          name: body.ship_name ?? contact.full_name,
          phone: body.ship_phone ?? contact.primary_phone ?? '',
          address: body.ship_address ?? contact.address,
          place: placeIn(contact.place, body.ship_district),
        },
        items: body.items,
        source: channel === 'whatsapp' ? 'WHATSAPP' : 'MESSENGER',
        status_code: 'preorder',
        user_id: user.user_id,
      });
      company.get(placedOrders).set(body.idempotency_key, order);
      notifyInboxes(store, company, 'order');
      return orderJson(company, order);
    },
  ),

  crm.get(
    '/api/v1/contact-search/',
    { permission: 'feature.notification', query: { q: text } },
    ({ company, query }) => ({
      results: findContacts(company, { q: query.q })
        .map((contact) => ({ contact, has_orders: hasOrders(company, contact) }))
        .filter(({ has_orders }) => has_orders || companyProfile(company).orderless_messaging_enabled)
        .slice(0, 20)
        .map(({ contact, has_orders }) => ({
          id: contact.id,
          full_name: contact.full_name,
          photo_url: photoOf(contact),
          primary_phone: contact.primary_phone ?? '',
          has_orders,
        })),
    }),
  ),

  crm.post(
    '/api/v1/conversations/start/',
    { permission: 'feature.notification', body: { contact_id: z.number().int() } },
    ({ store, company, body }) => {
      const contact = company.get(contacts).get(body.contact_id);
      if (!hasOrders(company, contact) && !companyProfile(company).orderless_messaging_enabled) {
        throw new Refusal(403, 'orderless_disabled', 'orderless_disabled');
      }
      const all = company.get(conversations);
      const known = all.find(({ contact_id, state }) => contact_id === contact.id && state === 'open');
      if (known) return conversationJson(company, known);
      const inPortal = hasPortalAccount(store, contact);
      const started: Conversation = {
        id: company.next('conversation'),
        channel: inPortal ? 'customer_portal' : 'whatsapp',
        channel_thread_uid: `88${phoneKey(contact.primary_phone ?? '')}`,
        channel_account_name: '',
        page_id: null,
        state: 'open',
        contact_id: contact.id,
        assigned_user: null,
        read_to: 0,
        messages: [],
      };
      all.push(started);
      notifyInboxes(store, company, 'started');
      return conversationJson(company, started);
    },
  ),

  crm.get('/api/v1/conversation-groups/', {}, ({ company }) => company.get(groups).map(groupRecord)),

  crm.post(
    '/api/v1/conversation-groups/',
    { permission: 'feature.notification', body: { name: text } },
    ({ company, body }) => {
      const group = { id: company.next('inbox-group'), name: body.name, conversations: new Set<number>() };
      company.get(groups).push(group);
      return groupRecord(group);
    },
  ),

  crm.delete(
    '/api/v1/conversation-groups/:id/',
    { permission: 'feature.notification' },
    ({ company, id }) => {
      const all = company.get(groups);
      all.splice(all.indexOf(byId(all, id, 'Group')), 1);
    },
  ),

  crm.post(
    '/api/v1/conversations/:id/groups/:group/',
    { permission: 'feature.notification' },
    ({ company, id, params }) => {
      byId(company.get(groups), Number(params.group), 'Group').conversations.add(
        conversation(company, id).id,
      );
      return {};
    },
  ),

  crm.delete(
    '/api/v1/conversations/:id/groups/:group/',
    { permission: 'feature.notification' },
    ({ company, id, params }) => {
      byId(company.get(groups), Number(params.group), 'Group').conversations.delete(id);
    },
  ),
];

const groupRecord = ({ id, name, conversations: { size } }: Group) => ({ id, name, member_count: size });
