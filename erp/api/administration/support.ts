import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { publicApiRequest } from '../../frame/publicClient';
import { get, patch, post } from '../request';

/** Support tickets, including those of visitors who can't sign in. */

export const TICKET_STATUSES = ['open', 'in_progress', 'resolved', 'closed'] as const;
export const TICKET_PRIORITIES = ['low', 'medium', 'high', 'urgent'] as const;
export const TICKET_CATEGORIES = ['bug', 'feature', 'billing', 'account', 'other'] as const;
export type TicketStatus = (typeof TICKET_STATUSES)[number];
export type TicketPriority = (typeof TICKET_PRIORITIES)[number];
export type TicketCategory = (typeof TICKET_CATEGORIES)[number];

export interface SupportTicket {
  id: number;
  subject: string;
  description: string;
  status: TicketStatus;
  priority: TicketPriority;
  assigned_to: string | null;
  customer_name?: string | null;
  customer_email?: string | null;
  /** Gives a visitor access to this one conversation without a login. */
  chat_token?: string | null;
}
export interface SupportMessage {
  id: number;
  body: string;
  /** Written by the customer, not by the support. */
  is_from_user: boolean;
  created_at: string;
}

/** Who reads and writes a conversation: its owner, the platform's staff, or a visitor with its token. */
export type Reader = 'owner' | 'staff' | { token: string };

const threadPath = (id: number, reader: Reader) =>
  reader === 'staff' ? `/support/admin/tickets/${id}/messages` : `/support/tickets/${id}/messages`;

const listTickets = () => get<SupportTicket[]>('/support/tickets');
const listMessages = (id: number, reader: Reader) =>
  typeof reader === 'string'
    ? get<SupportMessage[]>(threadPath(id, reader))
    : publicApiRequest<SupportMessage[]>(
        `/support/public/chats/${id}/messages${buildQuery({ chat_token: reader.token })}`,
      );
const publicPost = <Answer>(path: string, body: object) =>
  publicApiRequest<Answer>(`/support/public/chats${path}`, { method: 'POST', body: JSON.stringify(body) });

interface TicketFilter {
  status: TicketStatus | null;
  priority: TicketPriority | null;
}

export const supportQueries = {
  /** Number of unread replies. For the platform's staff, the tickets that are waiting for a reply. */
  badge: () =>
    queryOptions({
      queryKey: ['support-badge-count'],
      queryFn: () => get<{ count?: number }>('/support/badge-count'),
      retry: false,
    }),
  tickets: () => queryOptions({ queryKey: ['support-tickets'], queryFn: listTickets, retry: false }),
  inbox: (filter: TicketFilter) =>
    queryOptions({
      queryKey: ['support-admin-tickets', filter],
      queryFn: () =>
        get<SupportTicket[]>(
          `/support/admin/tickets${buildQuery({ status: whenSet(filter.status), priority: whenSet(filter.priority) })}`,
        ),
      retry: false,
    }),
  messages: (id: number, reader: Reader) =>
    queryOptions({
      queryKey: ['support-messages', id, reader],
      queryFn: () => listMessages(id, reader),
      retry: false,
    }),
  /** The conversation that a visitor started on this device. */
  visitorChat: (chat_token: string) =>
    queryOptions({
      queryKey: ['support-visitor-chat', chat_token],
      queryFn: () => publicPost<SupportTicket>('/lookup', { chat_token }),
      retry: false,
    }),
};

export const TOUCHED_BY_MESSAGE = [
  ['support-messages'],
  ['support-badge-count'],
  ['support-tickets'],
  ['support-admin-tickets'],
];

export const supportChanges = {
  createTicket: defineChange({
    send: (ticket: {
      subject: string;
      category: TicketCategory;
      priority: TicketPriority;
      description: string;
    }) => post<SupportTicket>('/support/tickets', ticket),
    invalidates: () => [['support-tickets'], ['support-badge-count']],
    retry: newIn(listTickets, containsValues),
  }),
  sendMessage: defineChange({
    send: ({ id, reader, body }: { id: number; reader: Reader; body: string }): Promise<unknown> =>
      typeof reader === 'string'
        ? post(threadPath(id, reader), { body })
        : publicPost(`/${id}/messages/send`, { chat_token: reader.token, body }),
    invalidates: () => TOUCHED_BY_MESSAGE,
    retry: newIn(
      ({ id, reader }) => listMessages(id, reader),
      (message, { reader, body }) => message.body === body && message.is_from_user === (reader !== 'staff'),
    ),
  }),
  updateTicket: defineChange({
    send: ({
      id,
      ...changes
    }: Partial<Pick<SupportTicket, 'status' | 'priority' | 'assigned_to'>> & { id: number }) =>
      patch<SupportTicket>(`/support/admin/tickets/${id}/update`, {
        ...changes,
        ...(changes.status === 'resolved' && { resolved_at: new Date().toISOString() }),
      }),
    invalidates: () => [['support-admin-tickets'], ['support-badge-count']],
    retry: 'idempotent',
  }),
  startVisitorChat: defineChange({
    send: (chat: { email: string; message: string }) =>
      publicPost<SupportTicket>('', { ...chat, category: 'other', priority: 'medium' }),
    invalidates: () => [],
    retry: 'idempotent',
  }),
};
