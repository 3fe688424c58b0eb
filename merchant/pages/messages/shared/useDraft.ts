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
  /** Gives its number; `newest` is that of the message before it. */
  post(newest: number): Promise<number>;
}

interface Draft {
  text: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  /** In the order in which they were written. When one fails, those behind it wait with it. */
  outbox: readonly Outgoing[];
  isSending: boolean;
  error: unknown;
  /** Of the message that was sent last, as long as nobody knows whether it has arrived. */
  wish: Wish<{ body: string }>;
}

const EMPTY: Draft = { text: '', isNote: false, outbox: [], isSending: false, error: null, wish: {} };

type Drafts = Readonly<Record<string, Draft>>;

const KEPT = 'messages';
/** What was being written when the login ended. */
function draftsBefore(): Drafts {
  const texts = typedBefore<Record<string, Pick<Draft, 'text' | 'isNote'>>>(KEPT) ?? {};
  forgetTyped(KEPT);
  return Object.fromEntries(Object.entries(texts).map(([name, typed]) => [name, { ...EMPTY, ...typed }]));
}

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Drafts>(draftsBefore);
watchForm(() => {
  const texts = Object.entries(useDrafts.getState()).map(([name, draft]) => [name, allIn(draft)]);
  return { name: KEPT, typed: Object.fromEntries(texts) };
});

/** What has not arrived and what is being written, each on a line of its own. */
const allIn = ({ outbox, text, isNote }: Draft) => ({
  text: [...outbox.map(({ body }) => body), text].join('\n'),
  // What was meant for colleagues stays so, whatever was pressed meanwhile.
  isNote: isNote || outbox.some((message) => message.isNote),
});

const useDraftName = (conversation: string) =>
  useAuthStore(({ claims }) => `${claims?.tenant_id}/${claims?.user_id}/${conversation}`);

/** Whether something could not be sent there. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  return useDrafts((all) => Boolean(all[name]?.error && all[name].text));
}

/**
 * What has left the field and does not stand among the messages yet. Belongs where those are read, so that one drawing
 * moves it over.
 */
export function useOutbox(conversation: string) {
  const name = useDraftName(conversation);
  const outbox = useDrafts((all) => all[name]?.outbox) ?? EMPTY.outbox;
  const status = useDrafts((all) => all[name]?.isSending) ? 'sending' : 'failed';
  return outbox.map(({ id, body, isNote }) => ({ id, body, isNote, status }));
}

let lastId = 0;

interface Sending<Input extends { body: string }, Answer> {
  /** The person, for when it fails after one has left. */
  to: string;
  /** The newest message that the conversation shows. */
  newest: number;
  input(body: string): Input;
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
    };
  }, []);

  const read = () => useDrafts.getState()[name] ?? EMPTY;
  const set = (changes: Partial<Draft>) => useDrafts.setState({ [name]: { ...read(), ...changes } });

  function type(text: string) {
    set({ text });
    takeBack();
  }

  /** What could not be sent is written again once the field is free. Its line ends: many type on without looking. */
  function takeBack() {
    const now = read();
    if (now.text.trim() || now.isSending || !now.outbox.length) return;
    set({ ...allIn({ ...now, text: '' }), outbox: [] });
  }

  function send<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
  ) {
    const { text, isNote, outbox, isSending, wish } = read();
    const typed = text.replace(/\n$/, '');
    // What came back and was left as it was is a message of its own, not the beginning of the next.
    const last = wish.unanswered?.input.body;
    const bodies = last && typed.startsWith(`${last}\n`) ? [last, typed.slice(last.length + 1)] : [typed];
    const messages = bodies
      .filter((body) => body.trim())
      .map((body) => ({
        id: --lastId,
        body,
        isNote,
        post: (newest: number) => post(change, sending, body, newest),
      }));
    if (!messages.length) return;
    set({ text: '', outbox: [...outbox, ...messages] });
    if (!isSending) void sendAll(sending.to);
  }

  /** One after the other: short lines arrive in their order. */
  async function sendAll(to: string) {
    set({ isSending: true, error: null });
    try {
      let newest = 0;
      for (let [first] = read().outbox; first; [first] = read().outbox) newest = await first.post(newest);
      set({ isSending: false });
    } catch (error) {
      set({ isSending: false, error });
      takeBack();
      if (!isShown.current) showErrorToast(`${to}: ${errorText(error)}`);
    }
  }

  async function post<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
    body: string,
    before: number,
  ) {
    const input = sending.input(body);
    const seen = Math.max(before, sending.newest);
    // A corrected text is the same message, unless the conversation has shown since what became of the first.
    const wish = read().wish.seen === seen ? read().wish : { seen };
    set({ wish });
    try {
      const answer = await change.run(input, wish as Wish<Input>);
      if (wish.isOther) throw new ExplainedError(say('savedAtFirstPress'));
      const { text, outbox } = read();
      if (isShown.current && !text && outbox.length === 1) sending.onSent?.(answer);
      if (!sending.show) await readAgain(queryClient, change, input);
      sending.show?.(answer, input);
      set({ outbox: read().outbox.slice(1) });
      return answer?.id ?? seen;
    } finally {
      void readAgain(queryClient, change, input);
    }
  }

  return { ...draft, set, type, send, isEmpty: !draft.text.trim() };
}
