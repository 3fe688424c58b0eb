import { type QueryClient, queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { getOwnUserId } from '../../frame/session';
import { get, post } from '../request';
import { postMessage } from './postMessage';

/** One-to-one chat between members of staff. */

export interface ChatThread {
  id: number;
  state: 'open' | 'resolved';
  peer?: { full_name: string } | null;
  participants: { is_self: boolean; full_name: string }[];
  unread: boolean;
  last_msg_at: string | null;
  last_preview: string;
  peer_last_read_at: string | null;
}

export interface ChatMessage {
  id: number;
  sender_id: number;
  body: string;
  created_at: string | null;
}

export interface ChatColleague {
  user_id: number;
  full_name: string;
  email: string;
}

export interface ChatFilters {
  state?: ChatThread['state'];
  limit?: number;
}

const THREADS = '/api/v1/chat/threads/';

export const listChatThreads = ({ state, limit }: ChatFilters = {}) =>
  get<ChatThread[]>(`${THREADS}${buildQuery({ state: whenSet(state), limit: whenNotNull(limit) })}`);
export const listChatMessages = (threadId: number) => get<ChatMessage[]>(`${THREADS}${threadId}/messages/`);
export const getChatUnread = () => get<{ unread_threads?: number }>('/api/v1/chat/unread/');
export const listChatDirectory = () => get<ChatColleague[]>('/api/v1/chat/directory/');

const chatKeys = {
  lists: () => ['chat', 'list'],
  messages: (threadId: number) => ['chat', 'messages', threadId],
  unread: () => ['chat', 'unread'],
};

/** Staff chat has no push channel, so it is polled. */
export const CHAT_POLL_MS = 8000;

export const chatQueries = {
  threads: (filters: ChatFilters) =>
    queryOptions({
      queryKey: [...chatKeys.lists(), filters],
      queryFn: () => listChatThreads(filters),
      refetchInterval: CHAT_POLL_MS,
    }),
  messages: (threadId: number) =>
    queryOptions({
      queryKey: chatKeys.messages(threadId),
      queryFn: () => listChatMessages(threadId),
      refetchInterval: CHAT_POLL_MS,
    }),
  unread: () =>
    queryOptions({
      queryKey: chatKeys.unread(),
      queryFn: getChatUnread,
      refetchInterval: 60_000,
      staleTime: 30_000,
    }),
  directory: () =>
    queryOptions({ queryKey: ['chat', 'directory'], queryFn: listChatDirectory, staleTime: 60_000 }),
};

const touchedByThread = () => [chatKeys.lists(), chatKeys.unread()];

interface OwnMessage {
  threadId: number;
  body: string;
}

/** Adds a sent message to the cached thread until it is refetched. */
export const cacheChatMessage = (
  queryClient: QueryClient,
  { threadId }: OwnMessage,
  sent: ChatMessage | undefined,
) =>
  queryClient.setQueryData<ChatMessage[]>(chatKeys.messages(threadId), (shown) =>
    shown && sent?.id ? [...shown.filter(({ id }) => id !== sent.id), sent] : shown,
  );

export const chatChanges = {
  /** Opens the thread with a colleague, or creates it. */
  open: defineChange({
    send: (colleagueId: number) => post<ChatThread>(THREADS, { peer_user_id: colleagueId }),
    invalidates: () => [chatKeys.lists()],
    retry: 'idempotent',
  }),
  markRead: defineChange({
    send: (threadId: number) => post(`${THREADS}${threadId}/read/`),
    invalidates: touchedByThread,
    retry: 'idempotent',
  }),
  setState: defineChange({
    send: ({ id, state }: Pick<ChatThread, 'id' | 'state'>) => post(`${THREADS}${id}/state/`, { state }),
    invalidates: touchedByThread,
    retry: 'idempotent',
  }),
  send: defineChange({
    send: ({ threadId, body }: OwnMessage) =>
      postMessage<ChatMessage>(`${THREADS}${threadId}/messages/`, { body }),
    invalidates: ({ threadId }) => [chatKeys.messages(threadId), ...touchedByThread()],
    retry: newIn(
      ({ threadId }) => listChatMessages(threadId),
      (message, { body }) => containsValues(message, { body, sender_id: getOwnUserId() }),
    ),
  }),
};

export function chatThreadTitle({ peer, participants }: ChatThread, fallback: string): string {
  const others = participants.filter((one) => !one.is_self).map(({ full_name }) => full_name);
  return peer?.full_name || others.join(', ') || fallback;
}
