import { queryOptions } from '@tanstack/react-query';
import { newestOf, type Rules } from '../../common/calls/retry';
import { sendOnce } from '../../common/calls/sendOnce';
import { withTimeout } from '../../common/calls/withTimeout';
import { getOrder, type PortalOrder } from './orders';
import { get, getFresh, getResults, post } from './request';

/** A conversation with a merchant, optionally about an order. */
export interface MessageThread {
  id: number;
  company_name: string;
  company_logo_url: string | null;
  order_id: number | null;
  order_number: string | null;
  /** Whether the merchant accepts orders from this chat. */
  order_from_chat_enabled: boolean;
  last_message_body: string | null;
  last_message_direction: Direction;
  last_message_at: string | null;
}

/** `in`: from the merchant, `out`: from the consumer. */
export type Direction = 'in' | 'out';

export interface ThreadMessage {
  id: number;
  direction: Direction;
  body: string;
  occurred_at: string;
  /** The order that the message concerns. */
  order_ref?: { order_id: number; order_number: string } | null;
  /** For the consumer's own messages: whether the merchant's staff have seen it. */
  read_by_agent: boolean;
}

export interface CatalogItem {
  id: number;
  name_en: string | null;
  name_bn: string;
  sell_price: string | number;
}

/** Empty `ship_` fields are not sent. */
export interface ChatOrder {
  items: { product_id: number; qty: string }[];
  ship_name?: string;
  ship_phone?: string;
  ship_address?: string;
  ship_district?: string;
}

export const listThreads = (read = get) => getResults<MessageThread>('/api/v1/messages/threads/', read);
/** The messages come oldest first. */
export const getThread = (id: number, read = get) =>
  read<{ thread: MessageThread; messages: ThreadMessage[] }>(`/api/v1/messages/threads/${id}/`);

interface NewMessage {
  orderId?: number | undefined;
  companyName: string;
  body: string;
}

const findThread = async ({ orderId, companyName }: NewMessage) =>
  (await listThreads(getFresh)).find(
    ({ order_id, company_name }) => order_id === (orderId ?? null) && company_name === companyName,
  );

/** Time of the last message, to detect new ones. */
export const lastMessageTime = (thread: MessageThread | undefined) =>
  Date.parse(thread?.last_message_at ?? '') || 0;

/** Resolves to the conversation that received the message, new or existing. */
export const sendThreadMessage = sendOnce(
  ({ orderId, companyName, body }: NewMessage) =>
    post<{ thread_id: number }>('/api/v1/messages/threads/', {
      order_id: orderId,
      company_name: companyName,
      body,
    }),
  {
    before: async (message) => lastMessageTime(await findThread(message)),
    async find(message, before) {
      const thread = await findThread(message);
      if (!thread || lastMessageTime(thread) <= before) return undefined;
      // The newer message may also be the merchant's.
      const { messages } = await getThread(thread.id, getFresh);
      const isSentMessage = ({ direction, body, occurred_at }: ThreadMessage) =>
        direction === 'out' && body === message.body && Date.parse(occurred_at) > before;
      return messages.some(isSentMessage) ? { thread_id: thread.id } : undefined;
    },
  },
);

export const getThreadCatalog = (id: number) =>
  getResults<CatalogItem>(`/api/v1/messages/threads/${id}/catalog/`);

interface PlacedOrder {
  threadId: number;
  order: ChatOrder;
}

/** The dialog can't be closed while the order is being sent, so the requests time out early. */
const ORDER_TIMEOUT_MS = 20_000;
const withOrderTimeout = <Answer>(work: Promise<Answer>) =>
  withTimeout(work, ORDER_TIMEOUT_MS, 'connection timeout');

/** The orders that the conversation's messages refer to. */
async function listChatOrders({ threadId }: PlacedOrder) {
  const { messages } = await withOrderTimeout(getThread(threadId, getFresh));
  return messages.flatMap(({ id, direction, order_ref }) =>
    direction === 'out' && order_ref
      ? [{ id, invoice_no: order_ref.order_number, order_id: order_ref.order_id }]
      : [],
  );
}

/** Order lines only have product names. A name that is not in the catalogue any more matches every product. */
function isSameOrder({ items }: ChatOrder, lines: PortalOrder['line_items'], products: CatalogItem[]) {
  const isOrdered = ({ name, qty }: PortalOrder['line_items'][number]) => {
    const named = products.filter(({ name_en, name_bn }) => name === name_bn || name === name_en);
    return items.some(
      (item) =>
        Number(item.qty) === Number(qty) &&
        (named.length === 0 || named.some(({ id }) => id === item.product_id)),
    );
  };
  return lines.length === items.length && lines.every(isOrdered);
}

const newChatOrder: Rules<PlacedOrder, { invoice_no: string }> = {
  before: async (placed) => newestOf(await listChatOrders(placed)),
  /** Compares the contents, since another order may have been placed from this chat on another device. */
  async find(placed, before, { count }) {
    const added = (await listChatOrders(placed)).filter(({ id }) => id > before);
    if (added.length === 0) return undefined;
    const orders = await withOrderTimeout(Promise.all(added.map(({ order_id }) => getOrder(order_id))));
    const products = await withOrderTimeout(getThreadCatalog(placed.threadId));
    const same = orders.map(({ line_items }) => isSameOrder(placed.order, line_items, products));
    return added.filter((_, place) => same[place])[count];
  },
};

/** Resolves to the new order's invoice number. */
export const placeOrderFromThread = sendOnce(
  ({ threadId, order: { items, ...delivery } }: PlacedOrder) =>
    withOrderTimeout(
      post<{ invoice_no: string }>(`/api/v1/messages/threads/${threadId}/order/`, {
        items,
        ...Object.fromEntries(
          Object.entries(delivery)
            .map(([name, value]) => [name, value.trim()])
            .filter(([, value]) => value),
        ),
      }),
    ),
  newChatOrder,
);

export const threadKeys = {
  list: ['threads'],
  detail: (id: number) => ['thread', id],
  catalog: (id: number) => ['thread-catalog', id],
};

export const threadQueries = {
  list: () => queryOptions({ queryKey: threadKeys.list, queryFn: () => listThreads() }),
  detail: (id: number) => queryOptions({ queryKey: threadKeys.detail(id), queryFn: () => getThread(id) }),
  catalog: (id: number) =>
    queryOptions({ queryKey: threadKeys.catalog(id), queryFn: () => getThreadCatalog(id) }),
};
