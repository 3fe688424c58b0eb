import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { int, text } from '../../../core/fields';
import { notFound } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { type Member, members } from '../../../people';
import { crm } from '../../../services';

/** Direct messages between two members of staff. */

interface ChatMessage {
  id: number;
  sender_id: number;
  body: string;
  created_at: string;
}

interface Thread {
  id: number;
  state: 'open' | 'resolved';
  members: [number, number];
  /** Time up to which each member has read, by user id. */
  read_at: Record<number, string>;
  messages: ChatMessage[];
}

const threads = sampleTable((company): Thread[] => {
  const thread = (
    people: [number, number],
    lines: [minutes: number, sender: number, body: string][],
    more: Partial<Thread> = {},
  ): Thread => ({
    id: company.next('chat-thread'),
    state: 'open',
    members: people,
    read_at: {},
    messages: lines.map(([minutes, sender_id, body]) => ({
      id: company.next('chat-message'),
      sender_id,
      body,
      created_at: minutesAgo(minutes),
    })),
    ...more,
  });
  return [
    thread(
      [1, 3],
      [
        [95, 1, 'Arif, please call the customers on hold before noon.'],
        [90, 3, 'On it. Six of nine are done.'],
        [15, 3, 'All nine called, two cancelled.'],
      ],
      { read_at: { 1: minutesAgo(80), 3: minutesAgo(15) } },
    ),
    thread([1, 4], [[240, 4, 'We are out of large boxes.']]),
    thread([1, 5], [[4300, 5, 'The courier statement is in your mail.']], {
      state: 'resolved',
      read_at: { 1: minutesAgo(4200) },
    }),
  ];
});

const peerOf = (thread: Thread, userId: number) => thread.members.find((id) => id !== userId) ?? userId;
const isUnread = ({ messages, read_at }: Thread, userId: number) =>
  messages.some(({ sender_id, created_at }) => sender_id !== userId && created_at > (read_at[userId] ?? ''));

function threadJson(company: Store, thread: Thread, userId: number) {
  const staff = company.get(members);
  const person = (id: number) => staff.find(({ user_id }) => user_id === id);
  const last = thread.messages.at(-1);
  const peerId = peerOf(thread, userId);
  return {
    id: thread.id,
    state: thread.state,
    peer: { user_id: peerId, full_name: person(peerId)?.full_name ?? '' },
    participants: thread.members.map((id) => ({
      user_id: id,
      full_name: person(id)?.full_name ?? '',
      is_self: id === userId,
    })),
    unread: isUnread(thread, userId),
    last_msg_at: last?.created_at ?? null,
    last_preview: last?.body.slice(0, 80) ?? '',
    peer_last_read_at: thread.read_at[peerId] ?? null,
  };
}

const threadsOf = (company: Store, { user_id }: Member) =>
  company.get(threads).filter((thread) => thread.members.includes(user_id));

function ownThread(company: Store, user: Member, id: number): Thread {
  const thread = threadsOf(company, user).find((one) => one.id === id);
  if (!thread) throw notFound('Chat');
  return thread;
}

export default [
  crm.get(
    '/api/v1/chat/threads/',
    {
      query: {
        state: z.enum(['open', 'resolved']).optional(),
        limit: int.default(50),
        offset: int.default(0),
      },
    },
    ({ company, user, query }) =>
      threadsOf(company, user)
        .filter(({ state }) => !query.state || state === query.state)
        .map((thread) => threadJson(company, thread, user.user_id))
        .sort((one, other) => (other.last_msg_at ?? '').localeCompare(one.last_msg_at ?? ''))
        .slice(query.offset, query.offset + query.limit),
  ),

  crm.post(
    '/api/v1/chat/threads/',
    { body: { peer_user_id: z.number().int() } },
    ({ company, user, body: { peer_user_id } }) => {
      if (!company.get(members).some((one) => one.user_id === peer_user_id)) throw notFound('Colleague');
      let thread = threadsOf(company, user).find((one) => peerOf(one, user.user_id) === peer_user_id);
      if (!thread) {
        thread = {
          id: company.next('chat-thread'),
          state: 'open',
          members: [user.user_id, peer_user_id],
          read_at: {},
          messages: [],
        };
        company.get(threads).push(thread);
      }
      return threadJson(company, thread, user.user_id);
    },
  ),

  crm.get(
    '/api/v1/chat/threads/:id/messages/',
    {},
    ({ company, user, id }) => ownThread(company, user, id).messages,
  ),

  crm.post('/api/v1/chat/threads/:id/messages/', { body: { body: text } }, ({ company, user, id, body }) => {
    const sent = {
      id: company.next('chat-message'),
      sender_id: user.user_id,
      body: body.body,
      created_at: new Date().toISOString(),
    };
    ownThread(company, user, id).messages.push(sent);
    return sent;
  }),

  crm.post('/api/v1/chat/threads/:id/read/', {}, ({ company, user, id }) => {
    ownThread(company, user, id).read_at[user.user_id] = new Date().toISOString();
    return {};
  }),

  crm.post(
    '/api/v1/chat/threads/:id/state/',
    { body: { state: z.enum(['open', 'resolved']) } },
    ({ company, user, id, body }) =>
      threadJson(company, Object.assign(ownThread(company, user, id), body), user.user_id),
  ),

  crm.get('/api/v1/chat/unread/', {}, ({ company, user }) => ({
    unread_threads: threadsOf(company, user).filter((thread) => isUnread(thread, user.user_id)).length,
  })),

  crm.get('/api/v1/chat/directory/', {}, ({ company, user }) =>
    company
      .get(members)
      .filter(({ user_id }) => user_id !== user.user_id)
      .map(({ user_id, full_name, email }) => ({ user_id, full_name, email })),
  ),
];
