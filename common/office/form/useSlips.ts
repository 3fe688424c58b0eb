import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { create } from 'zustand';
import { holdPresses } from '../../calls/pressesInDoubt';
import type { LastPress } from '../../calls/sendOnce';
import { onSignOut, whose } from '../../calls/whose';
import { ExplainedError, failureText, failureWords } from '../../failures/failureText';
import { forgetTyped, leftProgram, typedBefore, watchForm } from '../../session/leftPage';
import type { Failure } from '../calls/useChange';
import { openConfirmDialog } from '../openConfirmDialog';
import { say } from '../words';

/** A record that has left its form, and is not stored yet. */
export interface Slip<Content = unknown> {
  id: string;
  /** The form as it was left. */
  content: Content;
  /** What people know it by. */
  text: string;
  /** The same as long as it waits: it is stored once, however often it is sent. */
  lastPress: LastPress;
  /** Otherwise it waits for somebody to look at it. */
  isSending: boolean;
  /** Why it waits. */
  failure?: unknown;
}

/** By the names of the forms. */
type Slips = Readonly<Record<string, readonly Slip[]>>;

const KEPT = 'slips';
const NONE: readonly never[] = [];

/** What a reload leaves of it: of a failure only the words. */
function keptOf({ lastPress: { unanswered }, failure, ...slip }: Slip): Slip {
  const kept = { ...slip, isSending: false, failure: failure && failureText(failure) };
  // The next press finds out by itself whether it has counted.
  if (!unanswered || unanswered.isTraceable)
    return { ...kept, lastPress: { ...(unanswered && { unanswered }) } };
  return { ...kept, lastPress: {}, failure: kept.failure ?? failureWords().mayHaveArrived };
}

function slipsBefore(): Slips {
  const kept = Object.entries(typedBefore<Slips>(KEPT) ?? {});
  forgetTyped(KEPT);
  const revive = ({ failure, ...slip }: Slip): Slip =>
    failure ? { ...slip, failure: new ExplainedError(String(failure)) } : slip;
  return Object.fromEntries(kept.map(([form, slips]) => [form, slips.map(revive)]));
}

/** They outlive their page: who looks something up meanwhile finds them as they were. */
const useAll = create<Slips>(slipsBefore);
const all = () => Object.entries(useAll.getState()).filter(([, slips]) => slips.length > 0);

watchForm(() => {
  const typed = Object.fromEntries(all().map(([form, slips]) => [form, slips.map(keptOf)]));
  return { name: KEPT, typed: all().length > 0 ? typed : undefined };
});
holdPresses(() => all().flatMap(([, slips]) => slips.map(({ lastPress }) => lastPress.unanswered?.key)));
onSignOut(() => useAll.setState({}, true));
/** Whoever only has to sign in again finds them. The page hides what comes for somebody else. */
const isTakenAway = () => leftProgram() !== undefined || document.body.hidden;
window.addEventListener('beforeunload', (event) => {
  if (all().length > 0 && !isTakenAway()) event.preventDefault();
});

const read = (form: string) => useAll.getState()[form] ?? NONE;
const drop = (form: string, id: string) =>
  useAll.setState({ [form]: read(form).filter((slip) => slip.id !== id) });

function put(form: string, slip: Slip): void {
  const slips = read(form);
  const isKnown = slips.some(({ id }) => id === slip.id);
  useAll.setState({
    [form]: isKnown ? slips.map((one) => (one.id === slip.id ? slip : one)) : [...slips, slip],
  });
}

/** The forms that are on show. */
const shown = new Set<string>();

/** Signing out gives them up, about which people are asked. `signOut`: the button that does. */
export function leaveSlips(leave: () => void, signOut: string): void {
  const texts = all().flatMap(([, slips]) => slips.map(({ text }) => text));
  if (texts.length === 0) leave();
  else openConfirmDialog(texts.join(' | '), leave, { title: say('notSavedYet'), confirm: signOut });
}

/** For those who have left meanwhile. */
const tellFailed = ({ text, failure }: Slip) =>
  notifications.show({
    color: 'red',
    title: text,
    message: failure ? failureText(failure) : say('notSavedYet'),
  });

/** Slips go out one after the other, in the order in which they were pressed. */
let line = Promise.resolve();

/** The records that have left a form, by which it can make the next one at once. */
export function useSlips<Content>(form: string, tellLate: (slip: Slip) => void = tellFailed) {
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
    /** `store` gives why it failed, if it did. */
    send(slip: Omit<Slip<Content>, 'isSending' | 'failure'>, store: () => Promise<Failure | undefined>) {
      const owner = whose();
      const wait = (failure?: unknown) => {
        // The next person at this counter hears nothing of it, and whoever signs in again needs no reason.
        if (!read(form).some(({ id }) => id === slip.id)) return;
        const waiting = { ...slip, isSending: false, failure: leftProgram() ? undefined : failure };
        put(form, waiting);
        if (!shown.has(form) && !leftProgram()) tellLate(waiting);
      };
      put(form, { ...slip, isSending: true });
      line = line.finally(async () => {
        // It would get into the company that is open by now.
        if (whose() !== owner) return wait();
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
