import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { create } from 'zustand';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import { forgetTyped, typedBefore, watchForm } from '../../../../common/session/leftPage';
import { useAuthStore } from '../../../frame/session';
import {
  arrivedLate,
  type Draft,
  EMPTY,
  fail,
  hasArrived,
  hasFailed,
  inDoubt,
  isSending,
  leave,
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
import { type InputOf, type WayOut, wayOut } from './waysOut';

let lastId = 0;
const newId = () => --lastId;

type Drafts = Readonly<Record<string, Draft>>;

const KEPT = 'messages';
/** What was being written when the login ended, or when the browser loaded the page anew. */
function draftsBefore(): Drafts {
  const drafts = Object.entries(typedBefore<Drafts>(KEPT) ?? {});
  forgetTyped(KEPT);
  return Object.fromEntries(drafts.map(([name, draft]) => [name, revive(draft, newId)]));
}

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Drafts>(draftsBefore);
watchForm(() => {
  const begun = Object.entries(useDrafts.getState()).filter(
    // Who writes notes goes on with notes: the next one is not for the customer.
    ([, { text, isNote, outbox }]) => text || isNote || unsent(outbox).length > 0,
  );
  return { name: KEPT, typed: begun.length > 0 ? Object.fromEntries(begun) : undefined };
});

/** The drafts of conversations that are on show. */
const shown = new Set<string>();

const read = (name: string) => useDrafts.getState()[name] ?? EMPTY;
function update(name: string, change: (draft: Draft) => Draft): void {
  const draft = read(name);
  const next = change(draft);
  if (next !== draft) useDrafts.setState({ [name]: next });
}

const person = ({ claims } = useAuthStore.getState()) => `${claims?.tenant_id}/${claims?.user_id}/`;
const useDraftName = (conversation: string) => useAuthStore(person) + conversation;

/** Whether something could not be sent there. */
export function useIsUnsent(conversation: string): boolean {
  const name = useDraftName(conversation);
  const { outbox, returned } = useDrafts((all) => all[name]) ?? EMPTY;
  return returned !== null || outbox.some(hasFailed);
}

/**
 * The messages that do not stand in the talk yet. Call it in the component that reads the talk, so that a message leaves
 * here in the same drawing in which it shows there. `find` gives the number under which the talk has a message.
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
    // What is new in the talk may be the one that is on its way.
    if (now.outbox.some(isSending)) return;
    const late = inDoubt(now).find(find);
    const number = late && find(late);
    if (number) update(name, () => arrivedLate(now, late, number));
  });
  // The talk may show it before its answer has come.
  return draft.outbox.filter((one) => !(isSending(one) && one.lastPress.unanswered && find(one)));
}

interface Sending<Way extends WayOut> extends Pick<Outgoing, 'to' | 'newest' | 'onSent'> {
  input(body: string): InputOf<Way>;
  /** It arrives in another conversation. */
  isElsewhere?: boolean;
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

  /** Gives its number in the talk. */
  async function post(message: Outgoing): Promise<number> {
    const { way, input, lastPress, newest, onSent } = message;
    const { change, show } = wayOut(way);
    // It is only looked for behind what was already there.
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
      // After a failure as well: it may have arrived.
      void readAgain(queryClient, change, input);
    }
  }

  /** One after the other: short lines arrive in their order, and wait together when one of them fails. */
  async function start(change: (draft: Draft) => Draft) {
    const next = () => read(name).outbox.find(isSending);
    const isRunning = next() !== undefined;
    update(name, change);
    if (isRunning) return;
    for (let message = next(); message; message = next()) {
      const sent = message;
      try {
        const number = await post(sent);
        update(name, (now) => hasArrived(now, sent, number, shown.has(name)));
      } catch (error) {
        update(name, (now) => fail(now, error));
        if (!shown.has(name) && name.startsWith(person()))
          showErrorToast(`${sent.to}: ${t('chat.sendFailed')}`);
      }
      // The next person at this counter neither sends nor hears anything of it.
      if (!name.startsWith(person())) return;
    }
  }

  return {
    ...draft,
    isEmpty: !draft.text.trim(),
    isSending: draft.outbox.some(isSending),
    type: (text: string, isAllNew: boolean) => update(name, (now) => typeText(now, text, isAllNew)),
    switchNote: () => update(name, switchNote),
    send<Way extends WayOut>(way: Way, { input, isElsewhere = false, ...sending }: Sending<Way>) {
      const { text } = read(name);
      if (!text.trim()) return;
      const written = { ...sending, id: newId(), way, input: input(text), isElsewhere, lastPress: {} };
      void start((now) => sendText(now, written));
    },
    sendAgain: (message: Outgoing) => void start((now) => sendAgain(now, message)),
    takeBack: (message: Outgoing) => update(name, (now) => takeBack(now, message)),
  };
}
