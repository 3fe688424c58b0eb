import { type QueryClient, queryOptions } from '@tanstack/react-query';
import { goneFrom, newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, flag, searchTerm, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { orderKeys } from '../orders/orders';
import { del, get, post } from '../request';
import {
  COMPANY_PROFILE_KEY,
  companyProfileQuery,
  setOrderFromChatEnabled,
  setOrderlessMessagingEnabled,
} from '../settings/company';
import { findPairedThread } from './findPairedThread';
import { postMessage } from './postMessage';

/** The inbox: what customers write on every channel, and what staff answer. */

export type ConversationState = 'open' | 'resolved' | 'archived';

export interface ConversationMessage {
  id: number;
  /** `in` for messages from the customer; anything else is outgoing. */
  direction: string;
  body?: string | null;
  occurred_at: string | null;
  delivery_status?: string;
  sent_by_name?: string;
  is_internal_note?: boolean;
  is_mock?: boolean;
  /** In the format of the channel, which differs between channels. */
  attachments?: unknown[] | null;
}

export interface Conversation {
  id: number;
  channel: string;
  /** The thread's id at the channel. */
  channel_thread_uid: string;
  channel_account_name?: string | null;
  state: ConversationState;
  contact_id: number | null;
  assigned_user: number | null;
  unread: boolean;
  last_msg_at: string | null;
  last_preview: string;
  group_ids: number[];
}

export interface ConversationDetail extends Conversation {
  has_more_messages: boolean;
  messages: ConversationMessage[];
}

export interface ConversationFilters {
  state?: ConversationState | 'all';
  channel?: string | null;
  group?: number | null;
  followup?: boolean;
  /** A connected Facebook page. */
  page?: string | null;
  q?: string;
  limit?: number;
}

export interface ConversationGroup {
  id: number;
  name: string;
  member_count: number;
}

export interface InboxContact {
  id: number;
  full_name: string;
  photo_url?: string | null;
  primary_phone: string;
  has_orders: boolean;
}

export interface ConversationOrder {
  items: { product_id: number; qty: string }[];
  ship_name?: string;
  ship_phone?: string;
  ship_address?: string;
  ship_district?: string;
}

/** Replying to a comment may open a Messenger thread with its author. */
export interface SentMessage extends Partial<ConversationMessage> {
  messenger_thread?: { id: number } | null;
}

const CONVERSATIONS = '/api/v1/conversations/';
const GROUPS = '/api/v1/conversation-groups/';
const conversationPath = (id: number) => `${CONVERSATIONS}${id}/`;

export const listConversations = (filters: ConversationFilters = {}) =>
  get<Conversation[]>(
    `${CONVERSATIONS}${buildQuery({
      state: whenSet(filters.state),
      channel: whenSet(filters.channel),
      group: whenNotNull(filters.group),
      followup: flag(filters.followup),
      page: whenSet(filters.page),
      q: searchTerm(filters.q),
      limit: whenNotNull(filters.limit),
    })}`,
  );
export const getConversation = (id: number, { allMessages = false } = {}) =>
  get<ConversationDetail>(`${conversationPath(id)}${buildQuery({ messages_all: flag(allMessages) })}`);
export const listConversationGroups = () => get<ConversationGroup[]>(GROUPS);
export const searchInboxContacts = (text: string) =>
  get<{ results: InboxContact[] }>(`/api/v1/contact-search/${buildQuery({ q: searchTerm(text) })}`);

export const inboxKeys = {
  all: ['inbox'],
  lists: () => ['inbox', 'list'],
  list: (filters: ConversationFilters) => ['inbox', 'list', filters],
  groups: () => ['inbox', 'groups'],
  detail: (id: number) => ['inbox', 'detail', id],
  /** The open conversations, from which the header counts the unread ones. */
  headerUnread: () => ['inbox', 'header-unread'],
};

/** While the service restarts, a gateway responds with an HTML page. */
export const isRestarting = (error: unknown) =>
  error instanceof Error && error.message === 'unexpected_response';

/** The inbox stays open all day, so it retries for longer than other pages. */
const LONG_RETRY = {
  retry: (failures: number, error: Error) => failures < (isRestarting(error) ? 8 : 2),
  retryDelay: (retry: number) => Math.min(1000 * 2 ** retry, 10_000),
};

const ALL_CONVERSATIONS: ConversationFilters = { state: 'all', limit: 200 };

export const conversationQueries = {
  list: (filters: ConversationFilters) =>
    queryOptions({
      queryKey: inboxKeys.list(filters),
      queryFn: () => listConversations(filters),
      ...LONG_RETRY,
    }),
  /** The unfiltered list, in which `findPairedThread` looks for the counterpart of a conversation. */
  whole: () => conversationQueries.list(ALL_CONVERSATIONS),
  detail: (id: number, { allMessages = false } = {}) =>
    queryOptions({
      queryKey: [...inboxKeys.detail(id), { allMessages }],
      queryFn: () => getConversation(id, { allMessages }),
      ...LONG_RETRY,
    }),
  headerUnread: () =>
    queryOptions({
      queryKey: inboxKeys.headerUnread(),
      queryFn: () => listConversations({ state: 'open' }),
      refetchInterval: 60_000,
      staleTime: 30_000,
    }),
  groups: () => queryOptions({ queryKey: inboxKeys.groups(), queryFn: listConversationGroups }),
  contacts: (text: string) =>
    queryOptions({ queryKey: ['contact-search', text], queryFn: () => searchInboxContacts(text) }),
};

interface Reply {
  id: number;
  body: string;
  adapter_code: string;
}

/** Adds a sent message to the cached conversation until it is refetched. */
export function cacheSentMessage(
  queryClient: QueryClient,
  reply: Reply,
  sent: SentMessage | undefined,
): void {
  const id = sent?.id;
  if (!id) return;
  const message = { direction: 'out', body: reply.body, occurred_at: new Date().toISOString(), ...sent, id };
  queryClient.setQueriesData<ConversationDetail>(
    { queryKey: inboxKeys.detail(reply.id) },
    (shown) => shown && { ...shown, messages: [...shown.messages.filter((one) => one.id !== id), message] },
  );
}

/** Marks a conversation as read in the cached lists, which saves refetching them. */
export function cacheReadStatus(
  queryClient: QueryClient,
  { id, last_msg_at, last_preview }: Pick<Conversation, 'id' | 'last_msg_at' | 'last_preview'>,
): void {
  for (const queryKey of [inboxKeys.lists(), inboxKeys.headerUnread()]) {
    queryClient.setQueriesData<Conversation[]>({ queryKey }, (rows) =>
      rows?.map((row) => (row.id === id ? { ...row, last_msg_at, last_preview, unread: false } : row)),
    );
    // A response that is already on its way may still have it as unread.
    void queryClient.invalidateQueries({
      queryKey,
      predicate: ({ state }) => state.fetchStatus === 'fetching',
    });
  }
}

/** Whether a message of the conversation is this reply or note. */
export const isSameReply = (message: ConversationMessage, { body }: Pick<Reply, 'body'>, isNote = false) =>
  message.direction !== 'in' &&
  Boolean(message.is_internal_note) === isNote &&
  message.body?.trim() === body.trim();

const listMessages = async ({ id }: Pick<Reply, 'id'>) => (await getConversation(id)).messages;

const touchedByReply = ({ id }: { id: number }) => [inboxKeys.detail(id)];
const touchedByGrouping = () => [inboxKeys.lists(), inboxKeys.groups()];

export const messageChanges = {
  send: defineChange({
    send: ({ id, ...message }: Reply & { is_internal_note: boolean }) =>
      postMessage<SentMessage>(`${conversationPath(id)}messages/`, message),
    invalidates: touchedByReply,
    retry: newIn(
      (reply) => listMessages(reply),
      (message, reply) => isSameReply(message, reply, reply.is_internal_note),
    ),
  }),
  /** Replies to a comment with a private message to its author. */
  replyPrivately: defineChange({
    send: ({ id, ...reply }: Reply) =>
      postMessage<SentMessage>(`${conversationPath(id)}private-reply/`, reply),
    invalidates: touchedByReply,
    retry: {
      before: async (reply) => newestOf(await listMessages(reply)),
      async find(reply, newest) {
        const [comment, allConversations] = await Promise.all([
          getConversation(reply.id),
          listConversations(ALL_CONVERSATIONS),
        ]);
        const thread = findPairedThread(allConversations, comment);
        const messages = thread ? await listMessages(thread) : [];
        const sent = messages.find((message) => message.id > newest && isSameReply(message, reply));
        return sent && { ...sent, messenger_thread: thread };
      },
    },
  }),
  replyPublicly: defineChange({
    send: ({ id, ...reply }: Reply) =>
      postMessage<SentMessage>(`${conversationPath(id)}comment-action/`, { action: 'reply', ...reply }),
    invalidates: touchedByReply,
    retry: newIn(
      (reply) => listMessages(reply),
      (message, reply) => isSameReply(message, reply),
    ),
  }),
  moderate: defineChange({
    send: ({ id, ...action }: { id: number; action: 'hide' | 'delete'; adapter_code: string }) =>
      post(`${conversationPath(id)}comment-action/`, action),
    invalidates: () => [inboxKeys.all],
    retry: 'idempotent',
  }),
};

export const conversationChanges = {
  start: defineChange({
    send: (contactId: number) => post<Conversation>(`${CONVERSATIONS}start/`, { contact_id: contactId }),
    invalidates: touchedByGrouping,
    retry: 'idempotent',
  }),
  markRead: defineChange({
    send: (id: number) => post(`${conversationPath(id)}read/`),
    // `cacheReadStatus` updates the lists.
    invalidates: () => [],
    retry: 'idempotent',
  }),
  setState: defineChange({
    send: ({ id, state }: { id: number; state: ConversationState }) =>
      post(`${conversationPath(id)}state/`, { state }),
    invalidates: () => [inboxKeys.all],
    retry: 'idempotent',
  }),
  assign: defineChange({
    send: ({ id, userId }: { id: number; userId: number | null }) =>
      post(`${conversationPath(id)}assign/`, { user_id: userId }),
    invalidates: () => [inboxKeys.all],
    retry: 'idempotent',
  }),
  placeOrder: defineChange({
    send: ({ id, ...order }: ConversationOrder & { id: number }, _key, pressedAt) =>
      post<{ id: number }>(`${conversationPath(id)}orders/`, {
        ...order,
        idempotency_key: `inbox-${id}-${pressedAt}`,
      }),
    invalidates: ({ id }) => [inboxKeys.detail(id), orderKeys.all],
    retry: 'keyed',
  }),
};

export const groupChanges = {
  create: defineChange({
    send: (name: string) => post<ConversationGroup>(GROUPS, { name }),
    invalidates: touchedByGrouping,
    retry: newIn(listConversationGroups, (group, name) => group.name === name),
  }),
  remove: defineChange({
    send: (id: number) => del(`${GROUPS}${id}/`),
    invalidates: touchedByGrouping,
    retry: goneFrom(listConversationGroups, (group, id) => group.id === id),
  }),
  setMember: defineChange({
    send: ({ id, groupId, isMember }: { id: number; groupId: number; isMember: boolean }) =>
      (isMember ? post : del)(`${conversationPath(id)}groups/${groupId}/`),
    invalidates: ({ id }) => [...touchedByGrouping(), inboxKeys.detail(id)],
    retry: 'idempotent',
  }),
};

const touchedBySwitch = () => [COMPANY_PROFILE_KEY, companyProfileQuery().queryKey];

/** Company-wide settings of the inbox. */
export const inboxSwitches = {
  orderFromChat: defineChange({
    send: setOrderFromChatEnabled,
    invalidates: touchedBySwitch,
    retry: 'idempotent',
  }),
  orderlessMessaging: defineChange({
    send: setOrderlessMessagingEnabled,
    invalidates: touchedBySwitch,
    retry: 'idempotent',
  }),
};

const ADAPTERS: Record<string, string> = {
  whatsapp: 'mock_whatsapp',
  customer_portal: 'customer_portal',
  sms: 'mock_sms',
};
/** The adapter that sends the messages of a channel. */
export const channelAdapterCode = (channel: string) => ADAPTERS[channel] ?? 'mock_facebook';
