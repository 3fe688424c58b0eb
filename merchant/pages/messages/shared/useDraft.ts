import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { create } from 'zustand';
import type { Change } from '../../../../common/office/calls/defineChange';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import type { Wish } from '../../../../common/sendOnce';
import { forgetTyped, typedBefore, watchForm } from '../../../../common/session/leftPage';
import { useAuthStore } from '../../../frame/session';

/** A message that has left the field and does not stand in its conversation yet. */
export interface Outgoing {
  /** Below those of the messages that the service has numbered. */
  id: number;
  body: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  /** One that goes to another conversation stays in sight as `sent` until this one is left. */
  status: 'sending' | 'failed' | 'sent';
  isElsewhere: boolean;
  /** Gives its number; `before` is that of the message before it. Does not outlive the page. */
  post?(before: number): Promise<number>;
}

interface Draft {
  text: string;
  isNote: boolean;
  /** In the order in which they were written. */
  outbox: readonly Outgoing[];
  /** Has failed and stands in the field again, unchanged so far. */
  returned: Outgoing | null;
  /** Why the last one has failed. */
  error: unknown;
}

const EMPTY: Draft = { text: '', isNote: false, outbox: [], returned: null, error: null };

const isSending = ({ status }: Outgoing) => status === 'sending';
const hasFailed = ({ status }: Outgoing) => status === 'failed';
const unsent = (outbox: readonly Outgoing[]) => outbox.filter(({ status }) => status !== 'sent');

/** A message that has failed goes back into the field, if it is the only one and nothing else has been begun there. */
function withReturned(draft: Draft): Draft {
  const [message, ...others] = unsent(draft.outbox);
  if (!message || others.length > 0 || draft.text || draft.isNote !== message.isNote) return draft;
  // A private answer to a comment stays away from the button that replies publicly.
  if (message.isElsewhere) return draft;
  const outbox = draft.outbox.filter((one) => one !== message);
  return { ...draft, text: message.body, returned: message, outbox };
}

let lastId = 0;

type Drafts = Readonly<Record<string, Draft>>;

const KEPT = 'messages';
/** What was being written when the login ended, or when the browser loaded the page anew. */
function draftsBefore(): Drafts {
  const drafts = typedBefore<Drafts>(KEPT) ?? {};
  forgetTyped(KEPT);
  const revived = (message: Outgoing): Outgoing => ({ ...message, id: --lastId, status: 'failed' });
  return Object.fromEntries(
    // An open tab may have been left by an older build, which kept only texts.
    Object.entries(drafts).map(([name, { text, isNote, outbox = [] }]) => [
      name,
      withReturned({ ...EMPTY, text, isNote, outbox: unsent(outbox).map(revived) }),
    ]),
  );
}

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Drafts>(draftsBefore);
watchForm(() => {
  const begun = Object.entries(useDrafts.getState()).filter(
    ([, { text, outbox }]) => text || unsent(outbox).length > 0,
  );
  return { name: KEPT, typed: begun.length > 0 ? Object.fromEntries(begun) : undefined };
});

/** The drafts of conversations that are on show. */
const shown = new Set<string>();

const read = (name: string) => useDrafts.getState()[name] ?? EMPTY;
const set = (name: string, changes: Partial<Draft>) =>
  useDrafts.setState({ [name]: { ...read(name), ...changes } });

const useDraftName = (conversation: string) =>
  useAuthStore(({ claims }) => `${claims?.tenant_id}/${claims?.user_id}/${conversation}`);

/** Whether something could not be sent there. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  const { outbox, returned } = useDrafts((all) => all[name]) ?? EMPTY;
  return returned !== null || outbox.some(hasFailed);
}

/** Belongs where the conversation's messages are read, so that one drawing moves a new one over to them. */
export function useOutbox(conversation: string): readonly Outgoing[] {
  const name = useDraftName(conversation);
  useEffect(() => {
    shown.add(name);
    return () => {
      shown.delete(name);
      const { outbox } = read(name);
      if (outbox.length > 0) set(name, { outbox: unsent(outbox) });
    };
  }, [name]);
  return useDrafts((all) => all[name]?.outbox) ?? EMPTY.outbox;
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

/**
 * What is being written in one conversation. A message leaves the field at once. One that fails comes back there, unless
 * the next has been begun: then it waits among the messages until somebody sends it again or takes it back.
 */
export function useDraft(conversation: string) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const name = useDraftName(conversation);
  const draft = useDrafts((all) => all[name]) ?? EMPTY;

  function send<Input extends { body: string }, Answer extends { id?: number }>(
    change: Change<Input, Answer>,
    sending: Sending<Input, Answer>,
  ) {
    const { text: body, isNote, outbox, returned } = read(name);
    if (!body.trim()) return;
    const { isElsewhere = false } = sending;
    const input = sending.input(body);
    const wish: Wish<Input> = {};

    async function post(before: number) {
      wish.seen = Math.max(before, sending.newest);
      try {
        const answer = await change.run(input, wish);
        const { text, outbox } = read(name);
        if (shown.has(name) && !text && unsent(outbox).length === 1) sending.onSent?.(answer);
        if (sending.show) sending.show(answer, input);
        else await readAgain(queryClient, change, input);
        return answer?.id ?? before;
      } catch (error) {
        if (!shown.has(name)) showErrorToast(`${sending.to}: ${t('chat.sendFailed')}`);
        throw error;
      } finally {
        void readAgain(queryClient, change, input);
      }
    }

    // What came back is still the same message, and arrives once.
    const again = isElsewhere ? undefined : returned?.post;
    const message = { id: --lastId, body, isNote, isElsewhere, post: again ?? post };
    set(name, { text: '', returned: null });
    void sendAll([...outbox, { ...message, status: 'sending' }]);
  }

  /** One after the other: short lines arrive in their order, and wait together when one of them fails. */
  async function sendAll(messages: readonly Outgoing[]) {
    const next = () => read(name).outbox.find(isSending);
    const isRunning = next() !== undefined;
    set(name, { outbox: messages, error: null });
    if (isRunning) return;
    let last = 0;
    for (let message = next(); message?.post; message = next()) {
      try {
        last = await message.post(last);
        const { outbox } = read(name);
        const place = outbox.indexOf(message);
        const staysInSight = message.isElsewhere && shown.has(name);
        const sent = { ...message, status: 'sent' } as const;
        set(name, { outbox: staysInSight ? outbox.with(place, sent) : outbox.toSpliced(place, 1) });
      } catch (error) {
        const now = read(name);
        const outbox = now.outbox.map(
          (one): Outgoing => (isSending(one) ? { ...one, status: 'failed' } : one),
        );
        set(name, withReturned({ ...now, outbox, error }));
      }
    }
  }

  /** With those behind it, which have waited for it. */
  function sendAgain({ id }: Outgoing) {
    const isMeant = (one: Outgoing) => hasFailed(one) && one.id <= id;
    void sendAll(read(name).outbox.map((one) => (isMeant(one) ? { ...one, status: 'sending' } : one)));
  }

  /** Into the field, to be corrected or deleted. */
  function takeBack(message: Outgoing) {
    const { body: text, isNote } = message;
    set(name, { text, isNote, error: null, outbox: read(name).outbox.filter((one) => one !== message) });
  }

  /** Makes room in the field: what came back stays what it was, and waits among the messages. */
  function putAside() {
    const { returned, outbox } = read(name);
    if (returned) set(name, { text: '', returned: null, outbox: [...outbox, returned] });
  }

  /** `isAllNew`: nothing is left of what stood there. */
  function type(text: string, isAllNew: boolean) {
    if (isAllNew) putAside();
    set(name, { text, returned: null });
  }

  function switchNote() {
    putAside();
    set(name, { isNote: !draft.isNote });
  }

  return {
    ...draft,
    isEmpty: !draft.text.trim(),
    isSending: draft.outbox.some(isSending),
    type,
    switchNote,
    send,
    sendAgain,
    takeBack,
  };
}
