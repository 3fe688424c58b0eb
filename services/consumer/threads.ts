import { companyProfile } from '../areas/crm/settings/company';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { type Conversation, conversations, type Message } from '../crm/inbox/conversations';
import { contacts } from '../crm/sales/contacts';
import { type Consumer, companies } from '../people';
import { companyAndId, isOwnerOfThread, phonesOf, platformId } from './identity';
import { companyOf, ordersOf, type PortalOrder } from './portalOrders';

/** Portal conversations from the companies' inboxes, as shown to the consumer. */

export interface Thread {
  tenantId: number;
  company: Store;
  conversation: Conversation;
}

/** Orders that a message concerns, by the message's id. */
export const orderRefs = table(() => new Map<number, { order_id: number; order_number: string }>());

/** The latest first. */
export const threadsOf = (store: Store, person: Consumer): Thread[] =>
  store
    .get(companies)
    .flatMap(({ tenant_id: tenantId }) => {
      const company = store.company(tenantId);
      return company
        .get(conversations)
        .filter((conversation) => isOwnerOfThread(store, company, conversation)(person))
        .map((conversation) => ({ tenantId, company, conversation }));
    })
    .sort((one, other) => lastTime(other).localeCompare(lastTime(one)));

/** Messages that the consumer may read: all but internal notes. */
export const publicMessages = ({ conversation }: Thread): Message[] =>
  conversation.messages.filter(({ is_internal_note }) => !is_internal_note);
const lastTime = (thread: Thread) => publicMessages(thread).at(-1)?.occurred_at ?? '';

export function threadOf(store: Store, person: Consumer, id: number): Thread {
  const wanted = companyAndId(id);
  const thread = threadsOf(store, person).find(
    ({ tenantId, conversation }) => tenantId === wanted.tenantId && conversation.id === wanted.id,
  );
  if (!thread) throw notFound('Conversation');
  return thread;
}

export const threadId = ({ tenantId, conversation }: Thread) => platformId(tenantId, conversation.id);

/** `channel_thread_uid` includes the order, so that each order has a single conversation. */
const addressOf = (person: Consumer, orderId: number | null) =>
  `consumer-${person.id}${orderId === null ? '' : `-order-${orderId}`}`;

function subjectOf(store: Store, person: Consumer, { conversation }: Thread): PortalOrder | undefined {
  const id = /-order-(\d+)$/.exec(conversation.channel_thread_uid)?.[1];
  return id === undefined ? undefined : ordersOf(store, person).find((order) => order.id === Number(id));
}

export function threadJson(store: Store, person: Consumer, thread: Thread) {
  const { name, logo_url } = companyOf(store, thread.tenantId);
  const order = subjectOf(store, person, thread);
  const last = publicMessages(thread).at(-1);
  return {
    id: threadId(thread),
    company_name: name,
    company_logo_url: logo_url || null,
    order_id: order?.id ?? null,
    order_number: order?.order_number ?? null,
    order_from_chat_enabled: companyProfile(thread.company).order_from_chat_enabled,
    last_message_body: last?.body ?? null,
    last_message_direction: last?.direction === 'in' ? 'out' : 'in',
    last_message_at: last?.occurred_at ?? null,
  };
}

/** Reverses `direction`, which is stored from the staff's point of view. */
export const messageJson = (
  { company, conversation }: Thread,
  { id, direction, body, occurred_at }: Message,
) => ({
  id,
  direction: direction === 'in' ? 'out' : 'in',
  body,
  occurred_at,
  order_ref: company.get(orderRefs).get(id) ?? null,
  read_by_agent: direction === 'in' && id <= conversation.read_to,
});

/** Finds or creates the conversation with a company, about an order or in general. */
export function findOrCreateThread(
  store: Store,
  person: Consumer,
  about: { order_id?: number | undefined; company_name: string },
): Thread {
  const orders = ordersOf(store, person);
  const order = orders.find(({ id }) => id === about.order_id);
  if (about.order_id !== undefined && !order) throw notFound('Order');
  const known = store
    .get(companies)
    .find(({ name, tenant_id }) => (order ? tenant_id === order.tenant_id : name === about.company_name));
  if (!known) throw notFound('Company');

  const { tenant_id: tenantId } = known;
  const company = store.company(tenantId);
  // Includes conversations begun by staff.
  const begun = threadsOf(store, person).find(
    (thread) => thread.tenantId === tenantId && subjectOf(store, person, thread)?.id === order?.id,
  );
  if (begun) return begun;
  const isBuyer = orders.some((one) => one.tenant_id === tenantId);
  if (!isBuyer && !companyProfile(company).orderless_messaging_enabled) {
    throw new Refusal(403, 'You can write to this company once you have ordered from it.');
  }

  const conversation: Conversation = {
    id: company.next('conversation'),
    channel: 'customer_portal',
    channel_thread_uid: addressOf(person, order?.id ?? null),
    channel_account_name: '',
    page_id: null,
    state: 'open',
    contact_id: contactIn(company, person),
    assigned_user: null,
    read_to: 0,
    messages: [],
  };
  company.get(conversations).push(conversation);
  return { tenantId, company, conversation };
}

function contactIn(company: Store, person: Consumer): number {
  const book = company.get(contacts);
  const known = phonesOf(person).flatMap((phone) => book.byPhone(phone) ?? []);
  const { full_name, phone, address } = person;
  return (
    known[0] ??
    book.create({ full_name: full_name || phone, primary_phone: phone, address, roles: ['customer'] })
  ).id;
}
