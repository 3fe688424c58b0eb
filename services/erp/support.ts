import { randomUUID } from 'node:crypto';
import { isoTime } from '../core/days';
import { liveSockets } from '../core/live';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { type Person, people } from './people';

/** Support tickets, also from people who can't sign in. */

export const TICKET_STATUSES = ['open', 'in_progress', 'resolved', 'closed'] as const;
export const TICKET_PRIORITIES = ['low', 'medium', 'high', 'urgent'] as const;
export const TICKET_CATEGORIES = ['bug', 'feature', 'billing', 'account', 'other'] as const;

interface Message {
  id: number;
  body: string;
  is_from_user: boolean;
  created_at: string;
}

export interface Ticket {
  id: number;
  subject: string;
  description: string;
  category: (typeof TICKET_CATEGORIES)[number];
  status: (typeof TICKET_STATUSES)[number];
  priority: (typeof TICKET_PRIORITIES)[number];
  assigned_to: string | null;
  resolved_at: string | null;
  /** The person who opened the ticket; null if they weren't signed in. */
  person: Person | null;
  email: string;
  /** Gives access to this ticket without signing in. */
  chat_token: string | null;
  messages: Message[];
  /** Number of messages that the customer has seen. */
  seen: number;
}

type NewTicket = Pick<Ticket, 'subject' | 'description' | 'category' | 'priority' | 'person' | 'email'>;

export const tickets = table((store): Ticket[] => {
  const owner = store.get(people)[0] as Person;
  const open = newTicket(store, {
    subject: 'How do I close a month that has draft entries?',
    description: 'Two entries of last month are still drafts. Can I close the books all the same?',
    category: 'other',
    priority: 'medium',
    person: owner,
    email: owner.email,
  });
  open.status = 'in_progress';
  open.assigned_to = 'Farhan';
  addMessage(store, open, 'Yes. Drafts are not in the books yet; post them into the new month.', false);
  const solved = newTicket(store, {
    subject: 'The invoice shows our old address',
    description: 'We have moved to Mirpur 10. Where do I change the address on invoices?',
    category: 'account',
    priority: 'low',
    person: owner,
    email: owner.email,
  });
  addMessage(store, solved, 'In the company settings, in the field “Address”.', false);
  Object.assign(solved, { status: 'closed', seen: solved.messages.length });
  return [open, solved];
});

function newTicket(store: Store, fields: NewTicket): Ticket {
  const ticket: Ticket = {
    id: store.next('support-ticket'),
    status: 'open',
    assigned_to: null,
    resolved_at: null,
    chat_token: null,
    messages: [],
    seen: 0,
    ...fields,
  };
  addMessage(store, ticket, fields.description, true);
  return ticket;
}

export function openTicket(store: Store, fields: NewTicket): Ticket {
  const all = store.get(tickets);
  const ticket = newTicket(store, fields);
  if (!fields.person) ticket.chat_token = randomUUID();
  all.unshift(ticket);
  return ticket;
}

export function findTicket(store: Store, match: (ticket: Ticket) => boolean): Ticket {
  const ticket = store.get(tickets).find(match);
  if (!ticket) throw notFound('Ticket');
  return ticket;
}

function addMessage(store: Store, ticket: Ticket, body: string, is_from_user: boolean): Message {
  const message = { id: store.next('support-message'), body, is_from_user, created_at: isoTime(Date.now()) };
  ticket.messages.push(message);
  if (is_from_user) ticket.seen = ticket.messages.length;
  return message;
}

/** Adds a message and sends it to everyone who has the ticket open. */
export function sendMessage(store: Store, ticket: Ticket, body: string, is_from_user: boolean): void {
  const message = addMessage(store, ticket, body, is_from_user);
  if (!is_from_user && ticket.status === 'open') ticket.status = 'in_progress';
  store.get(liveSockets).send('erp', { type: 'message', message }, (claims, topic) => {
    if (topic !== ticket.id) return false;
    if (claims.chat_token) return claims.chat_token === ticket.chat_token;
    const reader = store.get(people).find(({ id }) => id === claims.person_id);
    return reader === ticket.person || reader?.is_platform_staff === true;
  });
}

export const ticketRecord = ({
  person,
  email,
  messages: _,
  seen: __,
  chat_token: ___,
  ...ticket
}: Ticket) => ({
  ...ticket,
  customer_name: person?.full_name ?? null,
  customer_email: email,
});
