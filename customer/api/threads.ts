import { queryOptions } from '@tanstack/react-query';
import { ApiError } from '../frame/client';
import { get, getResults, post } from './request';

/** A conversation with one merchant, about one order or none. */
export interface MessageThread {
  id: number;
  company_name: string;
  company_logo_url: string | null;
  order_id: number | null;
  order_number: string | null;
  /** The merchant takes orders from this chat. */
  order_from_chat_enabled: boolean;
  last_message_body: string | null;
  last_message_direction: Direction;
  last_message_at: string | null;
}

/** `in` from the merchant, `out` from the consumer. */
export type Direction = 'in' | 'out';

export interface ThreadMessage {
  id: number;
  direction: Direction;
  body: string;
  occurred_at: string;
  /** The order that the message concerns. */
  order_ref?: { order_id: number; order_number: string } | null;
  /** Of the consumer's own messages: the merchant's staff have seen it. */
  read_by_agent: boolean;
}

export interface CatalogItem {
  id: number;
  name_en: string | null;
  name_bn: string;
  sell_price: string | number;
}

/** The `ship_` fields are left out when empty. */
export interface ChatOrder {
  items: { product_id: number; qty: string }[];
  ship_name?: string;
  ship_phone?: string;
  ship_address?: string;
  ship_district?: string;
}

export const listThreads = () => getResults<MessageThread>('/api/v1/messages/threads/');
/** The messages come oldest first. */
export const getThread = (id: number) =>
  get<{ thread: MessageThread; messages: ThreadMessage[] }>(`/api/v1/messages/threads/${id}/`);

interface NewMessage {
  orderId?: number | undefined;
  companyName: string;
  body: string;
}

const RECENT_MS = 10 * 60_000;
/** Messages without an answer: nobody knows whether they have arrived. */
const unanswered = new Set<string>();

/**
 * Answers the conversation that received the message, new or existing. After an attempt without an answer the same
 * message first looks whether it stands there already.
 */
export async function sendThreadMessage(message: NewMessage): Promise<{ thread_id: number }> {
  const { orderId, companyName, body } = message;
  const name = JSON.stringify(message);
  const arrived = unanswered.has(name) ? await findArrived(message) : undefined;
  unanswered.add(name);
  try {
    const answer =
      arrived ??
      (await post<{ thread_id: number }>('/api/v1/messages/threads/', {
        order_id: orderId,
        company_name: companyName,
        body,
      }));
    unanswered.delete(name);
    return answer;
  } catch (error) {
    if (isRefusal(error)) unanswered.delete(name);
    throw error;
  }
}

async function findArrived({ orderId, companyName, body }: NewMessage) {
  const thread = (await listThreads()).find(
    ({ order_id, company_name }) => order_id === (orderId ?? null) && company_name === companyName,
  );
  const isThere =
    thread?.last_message_direction === 'out' &&
    thread.last_message_body === body &&
    Date.now() - Date.parse(thread.last_message_at ?? '') < RECENT_MS;
  return isThere ? { thread_id: thread.id } : undefined;
}

/** The service itself has said no; a gateway's page, or none at all, leaves open what it did. */
export const isRefusal = (error: unknown) => error instanceof ApiError && error.isExplained;

export const getThreadCatalog = (id: number) =>
  getResults<CatalogItem>(`/api/v1/messages/threads/${id}/catalog/`);

/** Answers the new order's number. */
export const placeOrderFromThread = (id: number, { items, ...delivery }: ChatOrder) =>
  post<{ invoice_no: string }>(`/api/v1/messages/threads/${id}/order/`, {
    items,
    ...Object.fromEntries(
      Object.entries(delivery)
        .map(([name, value]) => [name, value.trim()])
        .filter(([, value]) => value),
    ),
  });

export const threadKeys = {
  list: ['threads'],
  detail: (id: number) => ['thread', id],
  catalog: (id: number) => ['thread-catalog', id],
};

export const threadQueries = {
  list: () => queryOptions({ queryKey: threadKeys.list, queryFn: listThreads }),
  detail: (id: number) => queryOptions({ queryKey: threadKeys.detail(id), queryFn: () => getThread(id) }),
  catalog: (id: number) =>
    queryOptions({ queryKey: threadKeys.catalog(id), queryFn: () => getThreadCatalog(id) }),
};
