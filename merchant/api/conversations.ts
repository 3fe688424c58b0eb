import { createIdempotentCall } from '../../common/office/calls/idempotency';
import { buildQuery, flag, whenNotNull, whenSet } from '../../common/office/calls/query';
import { del, get, post } from './request';

/** The inbox with the customers' conversations of every channel, staff chat, and the channels' own settings. */

export type ConversationState = 'open' | 'resolved' | 'archived';

export interface ConversationMessage {
  id: number;
  /** `in` from the customer; everything else went out. */
  direction: string;
  body?: string | null;
  occurred_at: string | null;
  delivery_status?: string;
  sent_by_name?: string;
  is_internal_note?: boolean;
  is_mock?: boolean;
  /** As the channel sent them, each in a form of its own. */
  attachments?: unknown[] | null;
}

export interface Conversation {
  id: number;
  channel: string;
  /** The channel's own key of the thread. */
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
  assigned?: string | null;
  /** A connected Facebook page. */
  page?: string | null;
  q?: string;
  limit?: number;
  offset?: number;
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

/** A reply may open a Messenger thread with the person who commented. */
interface SentMessage {
  messenger_thread?: { id: number } | null;
}

const conversationPath = (id: number) => `/api/v1/conversations/${id}/`;

export const listConversations = (filters: ConversationFilters = {}) =>
  get<Conversation[]>(
    `/api/v1/conversations/${buildQuery({
      state: whenSet(filters.state),
      channel: whenSet(filters.channel),
      group: whenNotNull(filters.group),
      followup: flag(filters.followup),
      assigned: whenSet(filters.assigned),
      page: whenSet(filters.page),
      q: whenSet(filters.q),
      limit: whenNotNull(filters.limit),
      offset: whenNotNull(filters.offset),
    })}`,
  );
export const getConversation = (id: number, { allMessages = false } = {}) =>
  get<ConversationDetail>(`${conversationPath(id)}${buildQuery({ messages_all: flag(allMessages) })}`);
export const startConversation = (contactId: number) =>
  post<Conversation>('/api/v1/conversations/start/', { contact_id: contactId });

export const sendConversationMessage = (
  id: number,
  message: { body: string; adapter_code: string; is_internal_note: boolean },
) => post<SentMessage>(`${conversationPath(id)}messages/`, message);
export const sendPrivateReply = (id: number, reply: { body: string; adapter_code: string }) =>
  post<SentMessage>(`${conversationPath(id)}private-reply/`, reply);
export const applyCommentAction = (
  id: number,
  action:
    | { action: 'reply'; body: string; adapter_code: string }
    | { action: 'hide' | 'delete'; adapter_code: string },
) => post(`${conversationPath(id)}comment-action/`, action);

export const markConversationRead = (id: number) => post(`${conversationPath(id)}read/`);
export const setConversationState = (id: number, state: ConversationState) =>
  post(`${conversationPath(id)}state/`, { state });
export const assignConversation = (id: number, userId: number | null) =>
  post(`${conversationPath(id)}assign/`, { user_id: userId });

const placeOrder = createIdempotentCall(() => String(Date.now()));
export const createConversationOrder = (id: number, order: ConversationOrder) =>
  placeOrder({ id, order }, (key) =>
    post<{ id: number }>(`${conversationPath(id)}orders/`, {
      ...order,
      idempotency_key: `inbox-${id}-${key}`,
    }),
  );

export const listConversationGroups = () => get<ConversationGroup[]>('/api/v1/conversation-groups/');
export const createConversationGroup = (name: string) =>
  post<ConversationGroup>('/api/v1/conversation-groups/', { name });
export const deleteConversationGroup = (id: number) => del(`/api/v1/conversation-groups/${id}/`);
export const addConversationToGroup = (id: number, groupId: number) =>
  post(`${conversationPath(id)}groups/${groupId}/`);
export const removeConversationFromGroup = (id: number, groupId: number) =>
  del(`${conversationPath(id)}groups/${groupId}/`);
export const searchInboxContacts = (text: string) =>
  get<{ results: InboxContact[] }>(`/api/v1/contact-search/?q=${encodeURIComponent(text)}`);

export const inboxKeys = {
  all: ['inbox'],
  lists: () => ['inbox', 'list'],
  list: (filters: ConversationFilters) => ['inbox', 'list', filters],
  groups: () => ['inbox', 'groups'],
  detail: (id: number) => ['inbox', 'detail', id],
  orders: (id: number) => ['inbox', 'orders', id],
  /** The open conversations, from which the header counts the unread ones. */
  headerUnread: () => ['inbox', 'header-unread'],
};
export const contactSearchKey = (text: string) => ['contact-search', text];

const ADAPTERS: Record<string, string> = {
  whatsapp: 'mock_whatsapp',
  customer_portal: 'customer_portal',
  sms: 'mock_sms',
};
/** What a message of that channel is sent through; comments are moderated through that of `fb_comment`. */
export const channelAdapterCode = (channel: string) => ADAPTERS[channel] ?? 'mock_facebook';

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
  offset?: number;
}

export const listChatThreads = ({ state, limit, offset }: ChatFilters = {}) =>
  get<ChatThread[]>(
    `/api/v1/chat/threads/${buildQuery({
      state: whenSet(state),
      limit: whenNotNull(limit),
      offset: whenNotNull(offset),
    })}`,
  );
/** The thread with that colleague; a new one when there is none. */
export const openChatThread = (peerUserId: number) =>
  post<ChatThread>('/api/v1/chat/threads/', { peer_user_id: peerUserId });
export const listChatMessages = (threadId: number) =>
  get<ChatMessage[]>(`/api/v1/chat/threads/${threadId}/messages/`);
export const sendChatMessage = (threadId: number, body: string) =>
  post<ChatMessage>(`/api/v1/chat/threads/${threadId}/messages/`, { body });
export const markChatThreadRead = (threadId: number) => post(`/api/v1/chat/threads/${threadId}/read/`);
export const setChatThreadState = (threadId: number, state: ChatThread['state']) =>
  post(`/api/v1/chat/threads/${threadId}/state/`, { state });
export const getChatUnread = () => get<{ unread_threads?: number }>('/api/v1/chat/unread/');
export const listChatDirectory = () => get<ChatColleague[]>('/api/v1/chat/directory/');

export const chatKeys = {
  all: ['chat'],
  lists: () => ['chat', 'list'],
  list: (filters: ChatFilters) => ['chat', 'list', filters],
  messages: (threadId: number) => ['chat', 'messages', threadId],
  unread: () => ['chat', 'unread'],
  directory: () => ['chat', 'directory'],
};

export interface FacebookPageConnection {
  id: number;
  page_id: string;
  display_name: string;
  page_access_token_last4: string;
  /** Facebook no longer accepts the stored token. */
  needs_reconnect: boolean;
  private_reply_body: string;
  instagram_account_id: string;
}

export interface WhatsappChannelStatus {
  connected: boolean;
  phone_number_id: string;
  waba_id: string;
  access_token_last4: string;
}

type FacebookSettings =
  | { page_id: string; page_access_token?: string; display_name?: string }
  | { page_id: string; private_reply_body: string; instagram_account_id: string };

type FacebookSignIn =
  | { code: string; state: string; redirect_uri: string }
  | { state: string; oauth_ticket: string; page_id: string };

interface FacebookSignInAnswer {
  /** The account manages several pages; one has to be picked with the ticket. */
  needs_page?: boolean;
  pages?: { id: string; name: string }[];
  oauth_ticket?: string;
  /** The page that is connected now. */
  page_id?: string;
}

const FACEBOOK_CHANNEL = '/api/v1/facebook-channel/';
const WHATSAPP_CHANNEL = '/api/v1/whatsapp-channel/';
export const FACEBOOK_CHANNEL_KEY = ['facebook-channel'];
export const WHATSAPP_CHANNEL_KEY = ['whatsapp-channel'];

export const getFacebookChannel = () => get<{ pages: FacebookPageConnection[] }>(FACEBOOK_CHANNEL);
export const saveFacebookChannel = (settings: FacebookSettings) => post(FACEBOOK_CHANNEL, settings);
/** Without a page, all of them. */
export const disconnectFacebookChannel = (pageId?: string) =>
  del(pageId ? `${FACEBOOK_CHANNEL}?page_id=${encodeURIComponent(pageId)}` : FACEBOOK_CHANNEL);
export const startFacebookOAuth = (redirectUri: string) =>
  get<{ authorize_url: string }>(
    `${FACEBOOK_CHANNEL}oauth-start/?redirect_uri=${encodeURIComponent(redirectUri)}`,
  );
export const completeFacebookOAuth = (signIn: FacebookSignIn) =>
  post<FacebookSignInAnswer>(`${FACEBOOK_CHANNEL}oauth/`, signIn);

export const getWhatsappChannel = () => get<WhatsappChannelStatus>(WHATSAPP_CHANNEL);
export const saveWhatsappChannel = (settings: {
  phone_number_id: string;
  access_token?: string;
  waba_id?: string;
}) => post(WHATSAPP_CHANNEL, settings);
export const disconnectWhatsappChannel = () => del(WHATSAPP_CHANNEL);
