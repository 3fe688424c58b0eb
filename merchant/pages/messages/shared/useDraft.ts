import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { create } from 'zustand';
import { invalidateChanged } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import {
  readPersistedInput,
  registerForm,
  removePersistedInput,
} from '../../../../common/session/persistedPages';
import { useAuthStore } from '../../../frame/session';
import {
  changeText,
  type Draft,
  EMPTY_DRAFT,
  getUnconfirmedMessages,
  hasFailed,
  isSending,
  markFailed,
  markFailedAsSent,
  markSent,
  markStored,
  moveToField,
  moveToOutbox,
  type OutgoingMessage,
  removeSent,
  restoreDraft,
  retryMessage,
  toggleNoteMode,
  unsentMessages,
} from './draft';
import { getSendMethod, type SendInput, type SendMethod } from './sendMethods';

let lastId = 0;
const newId = () => --lastId;

type Drafts = Readonly<Record<string, Draft>>;

const FORM_NAME = 'messages';
/** Drafts that were stored when the session ended or the page was reloaded. */
function restoreDrafts(): Drafts {
  const drafts = Object.entries(readPersistedInput<Drafts>(FORM_NAME) ?? {});
  removePersistedInput(FORM_NAME);
  return Object.fromEntries(drafts.map(([name, draft]) => [name, restoreDraft(draft, newId)]));
}

/** Global, so that drafts are kept while the user visits other pages. */
const useDrafts = create<Drafts>(restoreDrafts);
registerForm(() => {
  const nonEmpty = Object.entries(useDrafts.getState()).filter(
    // Also keeps the note mode, or the next note would go to the customer.
    ([, { text, isNote, outbox }]) => text || isNote || unsentMessages(outbox).length > 0,
  );
  return { name: FORM_NAME, typed: nonEmpty.length > 0 ? Object.fromEntries(nonEmpty) : undefined };
});

/** Names of the drafts whose conversations are visible. */
const visibleDrafts = new Set<string>();

const getDraft = (name: string) => useDrafts.getState()[name] ?? EMPTY_DRAFT;
function updateDraft(name: string, change: (draft: Draft) => Draft): void {
  const draft = getDraft(name);
  const next = change(draft);
  if (next !== draft) useDrafts.setState({ [name]: next });
}

const userPrefix = ({ claims } = useAuthStore.getState()) => `${claims?.tenant_id}/${claims?.user_id}/`;
const useDraftName = (conversation: string) => useAuthStore(userPrefix) + conversation;

/** Whether the conversation has a message that could not be sent. */
export function useHasFailedMessage(conversation: string): boolean {
  const name = useDraftName(conversation);
  const { outbox, returned } = useDrafts((all) => all[name]) ?? EMPTY_DRAFT;
  return returned !== null || outbox.some(hasFailed);
}

/**
 * Messages that the conversation's data doesn't contain yet. Use it where the conversation is loaded, so that a
 * message moves there in a single render. `find` returns a message's id in the conversation.
 */
export function useOutbox(
  conversation: string,
  find: (message: OutgoingMessage) => number | undefined,
): readonly OutgoingMessage[] {
  const name = useDraftName(conversation);
  const draft = useDrafts((all) => all[name]) ?? EMPTY_DRAFT;
  useEffect(() => {
    visibleDrafts.add(name);
    return () => {
      visibleDrafts.delete(name);
      updateDraft(name, removeSent);
    };
  }, [name]);
  useEffect(() => {
    const now = getDraft(name);
    // A new message in the conversation may be the one that is being sent.
    if (now.outbox.some(isSending)) return;
    const late = getUnconfirmedMessages(now).find(find);
    const number = late && find(late);
    if (number) updateDraft(name, () => markFailedAsSent(now, late, number));
  });
  // The conversation may contain it before its response has arrived.
  return draft.outbox.filter((one) => !(isSending(one) && one.lastPress.unanswered && find(one)));
}

interface SendOptions<Way extends SendMethod> extends Pick<OutgoingMessage, 'to' | 'newest' | 'onSent'> {
  input(body: string): SendInput<Way>;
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
  const draft = useDrafts((all) => all[name]) ?? EMPTY_DRAFT;

  /** Returns its id in the conversation. */
  async function post(message: OutgoingMessage): Promise<number> {
    const { way, input, lastPress, newest, onSent } = message;
    const { change, show } = getSendMethod(way);
    // After a lost response, only messages that are newer than `newest` can be this one.
    const { unanswered } = lastPress;
    if (unanswered) unanswered.before = Math.max(unanswered.before, newest);
    try {
      const { answer } = await change.run(input as never, { lastPress, newest, isPrivate: true });
      updateDraft(name, (now) => markStored(now, message));
      if (show) await show(queryClient, input as never, answer);
      else await invalidateChanged(queryClient, change, input);
      const { text, outbox } = getDraft(name);
      if (answer && visibleDrafts.has(name) && !text && unsentMessages(outbox).length === 1) onSent?.(answer);
      return answer?.id ?? 0;
    } finally {
      // Also after a failure, as the message may have been sent.
      void invalidateChanged(queryClient, change, input);
    }
  }

  /** Sends the messages one after the other, to keep their order. If one fails, the later ones wait with it. */
  async function updateAndSend(change: (draft: Draft) => Draft) {
    const next = () => getDraft(name).outbox.find(isSending);
    const isRunning = next() !== undefined;
    updateDraft(name, change);
    if (isRunning) return;
    for (let message = next(); message; message = next()) {
      const sent = message;
      try {
        const number = await post(sent);
        updateDraft(name, (now) => markSent(now, sent, number, visibleDrafts.has(name)));
      } catch (error) {
        updateDraft(name, (now) => markFailed(now, error));
        if (!visibleDrafts.has(name) && name.startsWith(userPrefix()))
          showErrorToast(`${sent.to}: ${t('chat.sendFailed')}`);
      }
      // Stops if another user has signed in meanwhile.
      if (!name.startsWith(userPrefix())) return;
    }
  }

  return {
    ...draft,
    isEmpty: !draft.text.trim(),
    isSending: draft.outbox.some(isSending),
    type: (text: string, isReplaced: boolean) =>
      updateDraft(name, (now) => changeText(now, text, isReplaced)),
    toggleNoteMode: () => updateDraft(name, toggleNoteMode),
    send<Way extends SendMethod>(way: Way, { input, isElsewhere = false, ...sending }: SendOptions<Way>) {
      const { text } = getDraft(name);
      if (!text.trim()) return;
      const written = { ...sending, id: newId(), way, input: input(text), isElsewhere, lastPress: {} };
      void updateAndSend((now) => moveToOutbox(now, written));
    },
    retry: (message: OutgoingMessage) => void updateAndSend((now) => retryMessage(now, message)),
    edit: (message: OutgoingMessage) => updateDraft(name, (now) => moveToField(now, message)),
  };
}
