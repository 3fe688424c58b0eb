import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { create } from 'zustand';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import {
  readPersistedInput,
  registerForm,
  removePersistedInput,
} from '../../../../common/session/persistedPages';
import { useAuthStore } from '../../../frame/session';
import {
  type Draft,
  EMPTY,
  fail,
  getUnconfirmedMessages,
  hasFailed,
  isSending,
  leave,
  markArrived,
  markArrivedLate,
  noteStored,
  type Outgoing,
  revive,
  sendAgain,
  sendText,
  switchNote,
  takeBack,
  typeText,
  unsent,
} from './draft';
import { getSendMethod, type InputOf, type SendMethod } from './sendMethods';

let lastId = 0;
const newId = () => --lastId;

type Drafts = Readonly<Record<string, Draft>>;

const KEPT = 'messages';
/** Drafts that were stored when the session ended or the page was reloaded. */
function draftsBefore(): Drafts {
  const drafts = Object.entries(readPersistedInput<Drafts>(KEPT) ?? {});
  removePersistedInput(KEPT);
  return Object.fromEntries(drafts.map(([name, draft]) => [name, revive(draft, newId)]));
}

/** Global, so that drafts are kept while the user visits other pages. */
const useDrafts = create<Drafts>(draftsBefore);
registerForm(() => {
  const begun = Object.entries(useDrafts.getState()).filter(
    // Also keeps the note mode, or the next note would go to the customer.
    ([, { text, isNote, outbox }]) => text || isNote || unsent(outbox).length > 0,
  );
  return { name: KEPT, typed: begun.length > 0 ? Object.fromEntries(begun) : undefined };
});

/** Names of the drafts whose conversations are visible. */
const shown = new Set<string>();

const read = (name: string) => useDrafts.getState()[name] ?? EMPTY;
function update(name: string, change: (draft: Draft) => Draft): void {
  const draft = read(name);
  const next = change(draft);
  if (next !== draft) useDrafts.setState({ [name]: next });
}

const person = ({ claims } = useAuthStore.getState()) => `${claims?.tenant_id}/${claims?.user_id}/`;
const useDraftName = (conversation: string) => useAuthStore(person) + conversation;

/** Whether the conversation has a message that could not be sent. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  const { outbox, returned } = useDrafts((all) => all[name]) ?? EMPTY;
  return returned !== null || outbox.some(hasFailed);
}

/**
 * Messages that the conversation's data doesn't contain yet. Use it where the conversation is loaded, so that a
 * message moves there in a single render. `find` returns a message's id in the conversation.
 */
export function useOutbox(
  conversation: string,
  find: (message: Outgoing) => number | undefined,
): readonly Outgoing[] {
  const name = useDraftName(conversation);
  const draft = useDrafts((all) => all[name]) ?? EMPTY;
  useEffect(() => {
    shown.add(name);
    return () => {
      shown.delete(name);
      update(name, leave);
    };
  }, [name]);
  useEffect(() => {
    const now = read(name);
    // A new message in the conversation may be the one that is being sent.
    if (now.outbox.some(isSending)) return;
    const late = getUnconfirmedMessages(now).find(find);
    const number = late && find(late);
    if (number) update(name, () => markArrivedLate(now, late, number));
  });
  // The conversation may contain it before its response has arrived.
  return draft.outbox.filter((one) => !(isSending(one) && one.lastPress.unanswered && find(one)));
}

interface Sending<Way extends SendMethod> extends Pick<Outgoing, 'to' | 'newest' | 'onSent'> {
  input(body: string): InputOf<Way>;
  /** Whether it goes to another conversation. */
  isElsewhere?: boolean;
}

/**
 * The draft of a conversation. Sending clears the field at once. A failed message returns to the field, unless the
 * next one was started: then it stays in the outbox until the user retries or edits it.
 */
export function useDraft(conversation: string) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const name = useDraftName(conversation);
  const draft = useDrafts((all) => all[name]) ?? EMPTY;

  /** Returns its id in the conversation. */
  async function post(message: Outgoing): Promise<number> {
    const { way, input, lastPress, newest, onSent } = message;
    const { change, show } = getSendMethod(way);
    // After a lost response, only messages that are newer than `newest` can be this one.
    const { unanswered } = lastPress;
    if (unanswered) unanswered.before = Math.max(unanswered.before, newest);
    try {
      const { answer } = await change.run(input as never, { lastPress, newest, isPrivate: true });
      update(name, (now) => noteStored(now, message));
      if (show) await show(queryClient, input as never, answer);
      else await readAgain(queryClient, change, input);
      const { text, outbox } = read(name);
      if (answer && shown.has(name) && !text && unsent(outbox).length === 1) onSent?.(answer);
      return answer?.id ?? 0;
    } finally {
      // Also after a failure, as the message may have been sent.
      void readAgain(queryClient, change, input);
    }
  }

  /** Sends the messages one after the other, to keep their order. If one fails, the later ones wait with it. */
  async function start(change: (draft: Draft) => Draft) {
    const next = () => read(name).outbox.find(isSending);
    const isRunning = next() !== undefined;
    update(name, change);
    if (isRunning) return;
    for (let message = next(); message; message = next()) {
      const sent = message;
      try {
        const number = await post(sent);
        update(name, (now) => markArrived(now, sent, number, shown.has(name)));
      } catch (error) {
        update(name, (now) => fail(now, error));
        if (!shown.has(name) && name.startsWith(person()))
          showErrorToast(`${sent.to}: ${t('chat.sendFailed')}`);
      }
      // Stops if another user has signed in meanwhile.
      if (!name.startsWith(person())) return;
    }
  }

  return {
    ...draft,
    isEmpty: !draft.text.trim(),
    isSending: draft.outbox.some(isSending),
    type: (text: string, isAllNew: boolean) => update(name, (now) => typeText(now, text, isAllNew)),
    switchNote: () => update(name, switchNote),
    send<Way extends SendMethod>(way: Way, { input, isElsewhere = false, ...sending }: Sending<Way>) {
      const { text } = read(name);
      if (!text.trim()) return;
      const written = { ...sending, id: newId(), way, input: input(text), isElsewhere, lastPress: {} };
      void start((now) => sendText(now, written));
    },
    sendAgain: (message: Outgoing) => void start((now) => sendAgain(now, message)),
    takeBack: (message: Outgoing) => update(name, (now) => takeBack(now, message)),
  };
}
