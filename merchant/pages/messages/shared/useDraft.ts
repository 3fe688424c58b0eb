import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { create } from 'zustand';
import { ExplainedError } from '../../../../common/failureText';
import type { Change } from '../../../../common/office/calls/defineChange';
import { errorText } from '../../../../common/office/calls/errorText';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import { say } from '../../../../common/office/words';
import type { Wish } from '../../../../common/sendOnce';
import { forgetTyped, typedBefore, watchForm } from '../../../../common/session/leftPage';
import { useAuthStore } from '../../../frame/session';

/** A message between its Enter and its arrival. */
interface Outgoing {
  /** Below those of the messages that the service has numbered. */
  id: number;
  body: string;
  isNote: boolean;
  /** Knows until the service has answered that it may have arrived. */
  wish: Wish<{ body: string }>;
  /** Gives its number; `before` is that of the message before it. Does not outlive the page. */
  post?(message: Outgoing, before: number): Promise<number>;
}

interface Draft {
  text: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  /** The messages that came back, each a line of its own where the text begins. */
  returned: readonly Outgoing[];
  /** In the order in which they were written. When one fails, those of its kind wait with it. */
  outbox: readonly Outgoing[];
  /** What has arrived in another conversation, for as long as this one is on show. */
  gone: readonly Outgoing[];
  isSending: boolean;
  error: unknown;
}

const EMPTY: Draft = {
  text: '',
  isNote: false,
  returned: [],
  outbox: [],
  gone: [],
  isSending: false,
  error: null,
};

let lastId = 0;

type Drafts = Readonly<Record<string, Draft>>;

const KEPT = 'messages';
/** What was being written when the login ended. */
function draftsBefore(): Drafts {
  const drafts = typedBefore<Record<string, ReturnType<typeof lasting>>>(KEPT) ?? {};
  forgetTyped(KEPT);
  // An open tab may have been left by an older build, which kept only texts.
  const revived = (messages: readonly Facts[] = []) =>
    messages.map((message) => ({ ...message, id: --lastId, wish: {} }));
  return Object.fromEntries(
    Object.entries(drafts).map(([name, { text, isNote, returned, outbox }]) => [
      name,
      { ...EMPTY, text, isNote, returned: revived(returned), outbox: revived(outbox) },
    ]),
  );
}

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Drafts>(draftsBefore);
watchForm(() => {
  const drafts = Object.entries(useDrafts.getState()).map(([name, draft]) => [name, lasting(draft)]);
  return { name: KEPT, typed: Object.fromEntries(drafts) };
});

/**
 * Puts what has not arrived before what is being written. Only messages of the field's kind: a reply never turns into a
 * note, nor a note into a reply.
 */
function withReturned(draft: Draft): Draft {
  const isOwn = ({ isNote }: Outgoing) => isNote === draft.isNote;
  const own = draft.outbox.filter(isOwn);
  return {
    ...draft,
    text: own.map(({ body }) => `${body}\n`).join('') + draft.text,
    returned: [...own, ...draft.returned],
    outbox: draft.outbox.filter((message) => !isOwn(message)),
  };
}

type Facts = ReturnType<typeof factsOf>;
const factsOf = ({ id, body, isNote }: Outgoing) => ({ id, body, isNote });

/** What outlives the page of a draft. */
function lasting(draft: Draft) {
  const { text, isNote, returned, outbox } = withReturned(draft);
  return { text, isNote, returned: returned.map(factsOf), outbox: outbox.map(factsOf) };
}

const useDraftName = (conversation: string) =>
  useAuthStore(({ claims }) => `${claims?.tenant_id}/${claims?.user_id}/${conversation}`);

/** Whether something could not be sent there. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  return useDrafts((all) => {
    const { text, outbox, isSending, error } = all[name] ?? EMPTY;
    return !isSending && (outbox.length > 0 || Boolean(error && text));
  });
}

/**
 * What has left the field and does not stand among the messages yet. Belongs where those are read, so that one drawing
 * moves it over.
 */
export function useOutbox(conversation: string) {
  const name = useDraftName(conversation);
  const gone = useDrafts((all) => all[name]?.gone) ?? EMPTY.gone;
  const outbox = useDrafts((all) => all[name]?.outbox) ?? EMPTY.outbox;
  const status = useDrafts((all) => all[name]?.isSending) ? 'sending' : 'failed';
  return [
    ...gone.map((message) => ({ ...factsOf(message), status: 'sent' })),
    ...outbox.map((message) => ({ ...factsOf(message), status })),
  ];
}

interface Sending<Input extends { body: string }, Answer> {
  /** The person, for when it fails after one has left. */
  to: string;
  /** The newest message that the conversation shows. */
  newest: number;
  input(body: string): Input;
  /** It arrives in another conversation. */
  isElsewhere?: boolean;
  /** Shows it before the conversation has been read again. */
  show?(answer: Answer, sent: Input): void;
  /** Not for those who have gone to another conversation meanwhile, or write on. */
  onSent?(answer: Answer): void;
}

/** What is being written in one conversation. No answer ever changes a field that somebody is typing in. */
export function useDraft(conversation: string) {
  const queryClient = useQueryClient();
  const name = useDraftName(conversation);
  const draft = useDrafts((all) => all[name]) ?? EMPTY;
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
      const left = useDrafts.getState()[name];
      if (left?.gone.length) useDrafts.setState({ [name]: { ...left, gone: [] } });
    };
  }, [name]);

  const read = () => useDrafts.getState()[name] ?? EMPTY;
  const set = (changes: Partial<Draft>) => useDrafts.setState({ [name]: { ...read(), ...changes } });

  function type(text: string) {
    set({ text });
    takeBack();
  }

  /** What could not be sent is written again once the field is free. Its line ends: many type on without looking. */
  function takeBack() {
    const now = read();
    if (now.text.trim() || now.isSending || !now.outbox.some(({ isNote }) => isNote === now.isNote)) return;
    set(withReturned({ ...now, text: '', returned: [] }));
  }

  /** What is being written goes along. What came back stays what it was, and waits among the messages. */
  function switchNote() {
    const { isNote, outbox, ...now } = read();
    const { whole, rest } = linesOf(now);
    set({ text: rest, isNote: !isNote, returned: [], outbox: [...outbox, ...whole] });
    takeBack();
  }

  function send<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
  ) {
    const { isNote, outbox, isSending, ...now } = read();
    const { whole, rest, wish: last } = linesOf(now);
    const written: Partial<Outgoing> & { body: string } = { body: rest.replace(/\n$/, ''), wish: last };
    const messages = [...whole, written].map(
      ({ body, wish, post: ownWay }): Outgoing => ({
        id: --lastId,
        body,
        isNote,
        // A corrected text is the same message, unless the conversation has shown since what became of the first.
        wish: wish?.seen === sending.newest ? wish : {},
        // What came back from Messenger does not go under the comment because of a public answer written below it.
        post: (rest.trim() && ownWay) || ((message, before) => post(change, sending, message, before)),
      }),
    );
    set({ text: '', returned: [], outbox: [...outbox, ...messages.filter(({ body }) => body.trim())] });
    if (!isSending && read().outbox.length) void sendAll(sending);
  }

  /** One after the other: short lines arrive in their order. A note doesn't wait behind a reply that has failed. */
  async function sendAll({ to, newest }: Pick<Sending<never, unknown>, 'to' | 'newest'>) {
    set({ isSending: true, error: null });
    const failures = new Map<boolean, unknown>();
    const next = () => read().outbox.find(({ isNote, post }) => post && !failures.has(isNote));
    let last = newest;
    for (let message = next(); message?.post; message = next()) {
      try {
        last = await message.post(message, last);
      } catch (failure) {
        failures.set(message.isNote, failure);
      }
    }
    const [error = null] = failures.values();
    set({ isSending: false, error });
    takeBack();
    if (error && !isShown.current) showErrorToast(`${to}: ${errorText(error)}`);
  }

  async function post<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
    message: Outgoing,
    before: number,
  ) {
    const { body, wish } = message;
    const input = sending.input(body);
    const seen = Math.max(before, sending.newest);
    if (!wish.unanswered) wish.seen = seen;
    try {
      const answer = await change.run(input, wish as Wish<Input>);
      if (wish.isOther) throw new ExplainedError(say('savedAtFirstPress'));
      const { text, outbox } = read();
      if (isShown.current && !text && outbox.length === 1) sending.onSent?.(answer);
      if (!sending.show) await readAgain(queryClient, change, input);
      sending.show?.(answer, input);
      const { gone, outbox: all } = read();
      set({
        outbox: all.filter((one) => one !== message),
        gone: sending.isElsewhere && isShown.current ? [...gone, message] : gone,
      });
      return answer?.id ?? seen;
    } finally {
      void readAgain(queryClient, change, input);
    }
  }

  return { ...draft, type, switchNote, send, isEmpty: !draft.text.trim() };
}

/** What came back is a message of its own each, also when another was corrected or deleted; `rest` is being written. */
function linesOf({ text, returned }: Pick<Draft, 'text' | 'returned'>) {
  const whole: Outgoing[] = [];
  let rest = text;
  let corrected: Outgoing | undefined;
  for (const message of returned) {
    const place = `\n${rest}`.indexOf(`\n${message.body}\n`);
    if (place < 0) {
      corrected ??= message;
      continue;
    }
    const body = rest.slice(0, Math.max(0, place - 1));
    if (body.trim()) whole.push({ ...(corrected ?? { ...message, id: --lastId, wish: {} }), body });
    whole.push(message);
    rest = rest.slice(place + message.body.length + 1);
    corrected = undefined;
  }
  return { whole, rest, wish: corrected?.wish };
}
