import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { create } from 'zustand';
import { computeAppBasePath } from '../../addresses/basePath';
import { currentOwner, onSignOut } from '../../calls/owner';
import type { LastPress } from '../../calls/sendOnce';
import { registerFormRequests } from '../../calls/unansweredRequests';
import { ExplainedError, failureText, failureWords } from '../../failures/failureText';
import {
  expiredProgram,
  readPersistedInput,
  registerForm,
  removePersistedInput,
} from '../../session/persistedPages';
import type { Failure } from '../calls/useChange';
import { openConfirmDialog } from '../openConfirmDialog';
import { showNoticeToast } from '../toasts';
import { localize } from '../words';

/** A submitted record that is not stored yet. */
export interface Slip<Content = unknown> {
  id: string;
  /** The form's values. */
  content: Content;
  /** Its label. */
  text: string;
  /** The same as long as it waits, so that it is stored once, however often it is sent. */
  lastPress: LastPress;
  /** Otherwise it waits to be edited or removed. */
  isSending: boolean;
  /** Why it waits. */
  failure?: unknown;
  /** Fields that are empty because the name typed there had no match. */
  unfound?: readonly string[] | undefined;
}

/** By the form's name. */
type Slips = Readonly<Record<string, readonly Slip[]>>;

/** CRM and ERP share one storage, and the CRM's forms are called the same in each company. */
const KEPT = `slips of ${computeAppBasePath(['/crm', '/merchant', '/erp'])}`;
const NONE: readonly never[] = [];

/** What is stored for a reload: of a failure only its message. */
function keptOf({ lastPress: { unanswered }, failure, ...slip }: Slip): Slip {
  const kept = { ...slip, isSending: false, failure: failure && failureText(failure) };
  // The next attempt finds out by itself whether it was processed.
  if (!unanswered || unanswered.isTraceable)
    return { ...kept, lastPress: { ...(unanswered && { unanswered }) } };
  return { ...kept, lastPress: {}, failure: kept.failure ?? failureWords().mayHaveArrived };
}

function slipsBefore(): Slips {
  const kept = Object.entries(readPersistedInput<Slips>(KEPT) ?? {});
  const revive = ({ failure, ...slip }: Slip): Slip =>
    failure ? { ...slip, failure: new ExplainedError(String(failure)) } : slip;
  return Object.fromEntries(kept.map(([form, slips]) => [form, slips.map(revive)]));
}

/** Global, so that they outlive their page. */
const useAll = create<Slips>(slipsBefore);
const all = () => Object.entries(useAll.getState()).filter(([, slips]) => slips.length > 0);

registerForm(() => {
  const typed = Object.fromEntries(all().map(([form, slips]) => [form, slips.map(keptOf)]));
  return { name: KEPT, typed: all().length > 0 ? typed : undefined };
});
registerFormRequests(() =>
  all().flatMap(([, slips]) => slips.map(({ lastPress }) => lastPress.unanswered?.key)),
);
onSignOut(() => {
  useAll.setState({}, true);
  // The next person may have slips here as well: in the CRM each company has a person of its own.
  queueMicrotask(() => useAll.setState(slipsBefore(), true));
});
/** No warning after an expired login, as the slips are kept, nor for another person, for whom the page is hidden. */
const isTakenAway = () => expiredProgram() !== undefined || document.body.hidden;
window.addEventListener('beforeunload', (event) => {
  if (all().length > 0 && !isTakenAway()) event.preventDefault();
});

const read = (form: string) => useAll.getState()[form] ?? NONE;

function drop(form: string, id: string): void {
  useAll.setState({ [form]: read(form).filter((slip) => slip.id !== id) });
  // Not before: on its way to sign in, a page may be left at once, and would store nothing.
  if (all().length === 0) removePersistedInput(KEPT);
}

function put(form: string, slip: Slip): void {
  const slips = read(form);
  const isKnown = slips.some(({ id }) => id === slip.id);
  useAll.setState({
    [form]: isKnown ? slips.map((one) => (one.id === slip.id ? slip : one)) : [...slips, slip],
  });
}

/** The forms that are mounted. */
const shown = new Set<string>();

/** Asks before a sign-out, which discards them. `signOut`: the button's text. */
export function confirmDiscardingSlips(leave: () => void, signOut: string): void {
  const texts = all().flatMap(([, slips]) => slips.map(({ text }) => text));
  if (texts.length === 0) leave();
  else openConfirmDialog(texts.join(' | '), leave, { title: localize('notSavedYet'), confirm: signOut });
}

/** For failures after the form was closed. */
const toastFailedSlip = ({ text, failure }: Slip) =>
  notifications.show({
    color: 'red',
    title: text,
    message: failure ? failureText(failure) : localize('notSavedYet'),
  });

/** Slips are sent one at a time, in the order of their presses. */
let lastSent = Promise.resolve();

/** A form's submitted records, which are sent while the next one is typed. */
export function useSlips<Content>(form: string, onLateFailure: (slip: Slip) => void = toastFailedSlip) {
  useEffect(() => {
    shown.add(form);
    return () => {
      shown.delete(form);
    };
  }, [form]);
  return {
    all: useAll((slips) => slips[form] ?? NONE) as readonly Slip<Content>[],
    put: (slip: Slip<Content>) => put(form, slip),
    drop: (id: string) => drop(form, id),
    /** Removes it on request, with a notice if it may have been stored nevertheless. */
    remove({ id, text, lastPress }: Slip<Content>) {
      drop(form, id);
      if (lastPress.unanswered) showNoticeToast(`${text}: ${failureWords().mayHaveArrived}`);
    },
    /** `store` resolves to the failure, if any. */
    send(slip: Omit<Slip<Content>, 'isSending' | 'failure'>, store: () => Promise<Failure | undefined>) {
      const owner = currentOwner();
      const wait = (failure?: unknown) => {
        // At a sign-out the slips are dropped, and after an expired login the failure needs no mention.
        if (!read(form).some(({ id }) => id === slip.id)) return;
        const waiting = { ...slip, isSending: false, failure: expiredProgram() ? undefined : failure };
        put(form, waiting);
        if (!shown.has(form) && !expiredProgram()) onLateFailure(waiting);
      };
      put(form, { ...slip, isSending: true });
      lastSent = lastSent.finally(async () => {
        // Another company was opened meanwhile, and the record would go there.
        if (currentOwner() !== owner) return wait();
        let failure: Failure | undefined;
        try {
          failure = await store();
        } finally {
          if (failure) wait(failure.error);
          else drop(form, slip.id);
        }
      });
    },
  };
}
