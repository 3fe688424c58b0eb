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

/** A message that got no answer yet. */
interface Attempt {
  change: unknown;
  /** What the conversation showed then. */
  newest: number;
  wish: Wish<{ body: string }>;
}

interface Draft {
  text: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  error: unknown;
  attempt: Attempt | null;
  isSending: boolean;
  /** Stands in front of the text until the service has taken it, unless somebody has deleted it meanwhile. */
  going: string;
  /** Enter was pressed behind it: so much of the text follows as soon as that has arrived. */
  next: { text: string; send(body: string, newest: number): void } | null;
}

const AT_REST = { isSending: false, going: '', next: null };
const EMPTY: Draft = { text: '', isNote: false, error: null, attempt: null, ...AT_REST };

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
  const texts = Object.entries(useDrafts.getState()).map(([name, { text, isNote }]) => [
    name,
    { text, isNote },
  ]);
  return { name: KEPT, typed: Object.fromEntries(texts) };
});

const useDraftName = (conversation: string) =>
  useAuthStore(({ claims }) => `${claims?.tenant_id}/${claims?.user_id}/${conversation}`);

/** Whether something could not be sent there. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  return useDrafts((all) => Boolean(all[name]?.error && all[name].text));
}

/** What is left of a text when its beginning, maybe a line of its own, has gone. */
const after = (beginning: string, text: string) =>
  beginning ? text.slice(beginning.length).replace(/^\n/, '') : text;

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

/** What is being written in one conversation. It stays until the service has taken it. */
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
    const { going, next } = read();
    set({
      text,
      going: text.startsWith(going) ? going : '',
      next: next && text.startsWith(next.text) ? next : null,
    });
  }

  async function send<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
    body = read().text,
  ) {
    const { isNote, isSending, going } = read();
    if (!body.slice(going.length).trim()) return;
    if (isSending) {
      // Whoever writes in short lines does not wait for each of them.
      const text = `${body}\n`;
      const rest = (body: string, newest: number) => void send(change, { ...sending, newest }, body);
      return set({ text, next: { text, send: rest } });
    }

    const input = sending.input(body);
    const attempt = attemptFor(change, input, sending.newest);
    const { wish } = attempt;
    const earlier = wish.unanswered?.input.body ?? '';
    set({ isSending: true, going: body, error: null, attempt });
    try {
      const answer = await change.run(input, wish as Wish<Input>);
      if (wish.isOther) return keepAfter(earlier);
      sending.show?.(answer, input);
      const { going, next, ...now } = read();
      const text = after(going, now.text);
      set({ ...AT_REST, text, attempt: null });
      next?.send(after(going, next.text).trimEnd(), answer?.id ?? sending.newest);
      if (isShown.current && !text) sending.onSent?.(answer);
    } catch (error) {
      const { going, ...now } = read();
      const typed = after(going, now.text);
      const text = going && typed ? `${going}\n${typed}` : now.text;
      // What was meant for colleagues stays so, whatever was pressed meanwhile.
      set({ ...AT_REST, text, error, isNote: isNote || now.isNote });
      if (!isShown.current) showErrorToast(`${sending.to}: ${errorText(error)}`);
    } finally {
      void readAgain(queryClient, change, input);
    }
  }

  /** A corrected text is the same message, unless the conversation has shown since what became of the first. */
  function attemptFor(change: unknown, { body }: { body: string }, newest: number): Attempt {
    const { attempt } = read();
    const last = attempt?.wish.unanswered;
    const isSame = last?.input.body === body || attempt?.newest === newest;
    return attempt && last && attempt.change === change && isSame
      ? attempt
      : { change, newest, wish: { seen: newest } };
  }

  /** The text from before a correction has arrived. Whether the rest is to follow it, people decide. */
  function keepAfter(arrived: string) {
    const { text } = read();
    set({
      ...AT_REST,
      text: text.startsWith(`${arrived}\n`) ? after(arrived, text) : text,
      error: new ExplainedError(say('savedAtFirstPress')),
      attempt: null,
    });
  }

  return { ...draft, set, type, send, isEmpty: !draft.text.trim() };
}
