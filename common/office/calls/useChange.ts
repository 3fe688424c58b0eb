import { useQueryClient } from '@tanstack/react-query';
import { type RefObject, useEffect, useRef, useState, useTransition } from 'react';
import { isRefusal, type LastPress, type Stored } from '../../calls/sendOnce';
import { ExplainedError, failureText } from '../../failures/failureText';
import { showNoticeToast, toastFailure, withoutSuccess } from '../toasts';
import { say } from '../words';
import type { Change } from './defineChange';
import { sendChange } from './sendChange';

export interface Failure {
  error: unknown;
}

/** What a page may want to know of a success besides its answer. */
interface Pressed extends Pick<Stored<unknown>, 'by'> {
  /** Ends when the page shows it, where that takes long. */
  reading: Promise<unknown> | undefined;
}

interface Effects<Input, Answer> {
  /** As soon as it is known, also for those who have left meanwhile: for news that reaches them anywhere. */
  onAnswer?(answer: Answer, input: Input, by: Stored<Answer>['by']): void;
  /**
   * When the page has been read again, or after a moment where that takes long. Not for those who have left meanwhile.
   */
  onDone?(answer: Answer, input: Input, how: Pressed): void;
  onFailure?(error: unknown, input: Input): void;
  /** For those who have left meanwhile. Without it a notice says why it has failed. */
  onLateFailure?(error: unknown, input: Input): void;
  /**
   * Whether the page shows by now that it has been done. Where only the answer was lost, nobody is told to try retry: the
   * button may mean the next step by then.
   */
  isDone?(input: Input): boolean | undefined;
  /** In a form, a second press with corrected fields means the same record; elsewhere it is another request. */
  isForm?: boolean;
  /** The form's own, where that outlives a reload. */
  lastPress?: RefObject<LastPress>;
}

export interface PressableChange<Input> {
  press(input: Input): void;
  /**
   * For one of several records that wait for their turn, each with a `lastPress` of its own. Gives why it failed, if it
   * did, which its caller tells.
   */
  send(input: Input, lastPress: LastPress): Promise<Failure | undefined>;
  /**
   * Call it when the form closes, maybe while it saves. What is filled in next is a new request, unless it is exactly
   * the same.
   */
  leave(): void;
  isPending: boolean;
  /** What is on its way. */
  pending: Input | undefined;
  /** The same until the page has been read retry: for a field that shows already what was chosen in it. */
  shown: Input | undefined;
  /** What went wrong at the last press, in words. */
  failure: string | null;
  error: unknown;
  /**
   * What failed. Without an answer it may have been done all the same: the page, read again, shows whether anything is
   * left to try again.
   */
  failed: Input | undefined;
}

/** So long a success waits for the page to show it; on a slow line it is told before, and the reading goes on. */
const PATIENCE_MS = 1000;
const endsWithin = (time: number, work: Promise<unknown>) =>
  Promise.race([work.then(() => true), new Promise<false>((end) => setTimeout(end, time, false))]);

const AT_REST = {
  isPending: false,
  error: null as unknown,
  pending: undefined,
  shown: undefined,
  failed: undefined,
};

/** One button's way to change something: one request per press, whatever the rendering does meanwhile. */
export function useChange<Input, Answer>(
  change: Change<Input, Answer>,
  effects: Effects<Input, Answer> = {},
): PressableChange<Input> {
  const queryClient = useQueryClient();
  const [state, setState] =
    useState<Omit<PressableChange<Input>, 'press' | 'send' | 'leave' | 'failure'>>(AT_REST);
  /** The next page is on its way, and this one still in sight. */
  const [isLeaving, startLeaving] = useTransition();
  const isRunning = useRef(false);
  const ownPress = useRef<LastPress>({});
  const formPress = effects.lastPress ?? ownPress;
  const isShown = useRef(true);
  const latest = useRef(effects);
  useEffect(() => {
    latest.current = effects;
  });
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  async function send(input: Input, lastPress: LastPress, patience?: number): Promise<Failure | undefined> {
    /** By now the form may hold the next record. */
    const isRevived = lastPress.unanswered?.isRevived;
    const fail = (error: unknown) => {
      isRunning.current = false;
      if (isShown.current) latest.current.onFailure?.(error, input);
      return { error };
    };
    let stored: Stored<Answer>;
    let reading: Promise<unknown> | undefined;
    try {
      ({ reading, ...stored } = await sendChange(queryClient, change, input, lastPress));
    } catch (error) {
      return fail(error);
    }
    if (patience && (await endsWithin(patience, reading))) reading = undefined;
    const { answer, by } = stored;
    latest.current.onAnswer?.(answer, input, by);
    if (isShown.current && isRevived && by === 'earlierPressWithOtherContent')
      return fail(new ExplainedError(say('savedAtFirstPress')));
    isRunning.current = false;
    if (by !== 'thisPress') showNoticeToast(say('savedAtFirstPress'));
    if (!isShown.current) return undefined;
    setState({ ...AT_REST, shown: reading && input });
    void reading?.then(() => setState((now) => (now.shown === input && !now.isPending ? AT_REST : now)));
    const { href } = window.location;
    const follow = () => latest.current.onDone?.(answer, input, { by, reading });
    if (by === 'thisPress') follow();
    else withoutSuccess(follow);
    // `onDone` leads to another page: this transition ends together with the router's, when that page has loaded.
    if (window.location.href !== href) startLeaving(() => undefined);
    return undefined;
  }

  async function press(input: Input): Promise<void> {
    const failure = await send(input, effects.isForm ? formPress.current : {}, PATIENCE_MS);
    if (!failure) return;
    const { error } = failure;
    if (isShown.current) setState({ ...AT_REST, error, failed: input });
    else (latest.current.onLateFailure ?? toastFailure)(error, input);
  }

  const isDone =
    state.failed !== undefined && !isRefusal(state.error) && effects.isDone?.(state.failed) === true;
  const shown = isDone ? AT_REST : state;
  return {
    press(input) {
      // Asked and set in the press itself: the next drawing may be half a second away.
      if (isRunning.current) return;
      isRunning.current = true;
      setState({ ...AT_REST, isPending: true, pending: input, shown: input });
      void press(input);
    },
    send,
    leave() {
      formPress.current = {};
    },
    ...shown,
    isPending: shown.isPending || isLeaving,
    failure: shown.error === null ? null : failureText(shown.error),
  };
}
