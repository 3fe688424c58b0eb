import { z } from 'zod';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import type { Person } from '../../erp/people';
import { requireEmail } from '../../erp/refusals';
import {
  findTicket,
  openTicket,
  sendMessage,
  TICKET_CATEGORIES,
  TICKET_PRIORITIES,
  TICKET_STATUSES,
  type Ticket,
  ticketRecord,
  tickets,
} from '../../erp/support';
import { erp, erpLogin } from '../../services';

/** Support tickets of signed-in users, of visitors without a login, and their handling by the platform's staff. */

const nonEmptyText = z.string().trim().min(1);
const messageBody = { body: nonEmptyText };
const status = z.enum(TICKET_STATUSES);
const priority = z.enum(TICKET_PRIORITIES);

const ownTicket = (store: Store, person: Person, id: number) =>
  findTicket(store, (ticket) => ticket.id === id && ticket.person === person);

function staffTicket(store: Store, person: Person, id: number): Ticket {
  requireStaff(person);
  return findTicket(store, (ticket) => ticket.id === id);
}

function requireStaff({ is_platform_staff }: Person): void {
  if (!is_platform_staff) throw new Refusal(403, 'Only platform staff may do this.');
}

function requireOpen(ticket: Ticket): void {
  if (ticket.status === 'closed') throw new Refusal(409, 'This conversation is closed.');
}

const ticketByToken = (store: Store, token: string, id?: number) =>
  findTicket(
    store,
    ({ chat_token, ...ticket }) => chat_token === token && (id === undefined || ticket.id === id),
  );

const withToken = (ticket: Ticket) => ({ ...ticketRecord(ticket), chat_token: ticket.chat_token });

export default [
  erpLogin.get('/support/tickets', {}, ({ store, person }) =>
    store
      .get(tickets)
      .filter((ticket) => ticket.person === person)
      .map(ticketRecord),
  ),

  erpLogin.post(
    '/support/tickets',
    {
      body: {
        subject: nonEmptyText,
        category: z.enum(TICKET_CATEGORIES),
        priority,
        description: nonEmptyText,
      },
    },
    ({ store, person, body }) => ticketRecord(openTicket(store, { ...body, person, email: person.email })),
  ),

  erpLogin.get('/support/tickets/:id/messages', {}, ({ store, person, id }) => {
    const ticket = ownTicket(store, person, id);
    ticket.seen = ticket.messages.length;
    return ticket.messages;
  }),

  erpLogin.post('/support/tickets/:id/messages', { body: messageBody }, ({ store, person, id, body }) => {
    const ticket = ownTicket(store, person, id);
    requireOpen(ticket);
    sendMessage(store, ticket, body.body, true);
  }),

  /** Unread replies to the user. For the platform's staff, tickets that wait for a reply. */
  erpLogin.get('/support/badge-count', {}, ({ store, person }) => {
    const all = store.get(tickets);
    const waiting = all.filter(
      ({ status, messages }) => status !== 'closed' && messages.at(-1)?.is_from_user,
    );
    if (person.is_platform_staff) return { count: waiting.length };
    const ownTickets = all.filter((ticket) => ticket.person === person);
    const unread = ownTickets
      .flatMap(({ messages, seen }) => messages.slice(seen))
      .filter((one) => !one.is_from_user);
    return { count: unread.length };
  }),

  erpLogin.get(
    '/support/admin/tickets',
    {
      query: {
        status: status.optional(),
        priority: priority.optional(),
        assigned_to: nonEmptyText.optional(),
      },
    },
    ({ store, person, query }) => {
      requireStaff(person);
      const filters = Object.entries(query) as [keyof Ticket, string][];
      return store
        .get(tickets)
        .filter((ticket) => filters.every(([field, value]) => ticket[field] === value))
        .map(ticketRecord);
    },
  ),

  erpLogin.patch(
    '/support/admin/tickets/:id/update',
    {
      body: {
        status: status.optional(),
        resolved_at: z.iso.datetime().optional(),
        priority: priority.optional(),
        assigned_to: nonEmptyText.nullable().optional(),
      },
    },
    ({ store, person, id, body }) => ticketRecord(Object.assign(staffTicket(store, person, id), body)),
  ),

  erpLogin.get(
    '/support/admin/tickets/:id/messages',
    {},
    ({ store, person, id }) => staffTicket(store, person, id).messages,
  ),

  erpLogin.post(
    '/support/admin/tickets/:id/messages',
    { body: messageBody },
    ({ store, person, id, body }) => {
      const ticket = staffTicket(store, person, id);
      requireOpen(ticket);
      sendMessage(store, ticket, body.body, false);
    },
  ),

  erp.open.post(
    '/support/public/chats',
    { body: { email: nonEmptyText, message: nonEmptyText, category: z.enum(TICKET_CATEGORIES), priority } },
    ({ store, body: { email, message: description, ...body } }) => {
      requireEmail(email);
      // The e-mail address isn't verified, so the ticket isn't linked to an account.
      return withToken(
        openTicket(store, { ...body, email, description, subject: description.slice(0, 60), person: null }),
      );
    },
  ),

  erp.open.post('/support/public/chats/lookup', { body: { chat_token: nonEmptyText } }, ({ store, body }) =>
    withToken(ticketByToken(store, body.chat_token)),
  ),

  erp.open.get(
    '/support/public/chats/:id/messages',
    { query: { chat_token: nonEmptyText } },
    ({ store, id, query }) => ticketByToken(store, query.chat_token, id).messages,
  ),

  erp.open.post(
    '/support/public/chats/:id/messages/send',
    { body: { chat_token: nonEmptyText, body: nonEmptyText } },
    ({ store, id, body }) => {
      const ticket = ticketByToken(store, body.chat_token, id);
      requireOpen(ticket);
      sendMessage(store, ticket, body.body, true);
    },
  ),
];
