import { useQueryClient } from '@tanstack/react-query';
import { type RefObject, useEffect, useRef, useState, useTransition } from 'react';
import { isRefusal, type LastPress, type Stored } from '../../calls/sendOnce';
import { ExplainedError, failureText } from '../../failures/failureText';
import { showNoticeToast, toastFailure, withoutSuccessToasts } from '../toasts';
import { localize } from '../words';
import type { Change } from './defineChange';
import { sendChange } from './sendChange';

export interface Failure {
  error: unknown;
}

interface Pressed extends Pick<Stored<unknown>, 'by'> {
  /** Resolves when the page shows the change, if it doesn't yet. */
  reading: Promise<unknown> | undefined;
}

interface Effects<Input, Answer> {
  /** Called at once, also after the component has unmounted: for notifications. */
  onAnswer?(answer: Answer, input: Input, by: Stored<Answer>['by']): void;
  /** Called when the page's data has been read again, or after a moment if that takes long. Not after unmounting. */
  onDone?(answer: Answer, input: Input, how: Pressed): void;
  onFailure?(error: unknown, input: Input): void;
  /** For a failure after unmounting. By default a notification gives the reason. */
  onLateFailure?(error: unknown, input: Input): void;
  /**
   * Whether the page's data shows that the change was made. After a lost response its failure is then hidden: the
   * button may mean the next step by now.
   */
  isDone?(input: Input): boolean | undefined;
  /** In a form, a second press with corrected fields means the same record; elsewhere it is another request. */
  isForm?: boolean;
  /** The form's own, if it is kept over a reload. */
  lastPress?: RefObject<LastPress>;
}

export interface PressableChange<Input> {
  press(input: Input): void;
  /**
   * For one of several queued records, each with its own `lastPress`. Resolves to the failure, if any, which the
   * caller has to show. `name` is the record's, as people may be typing the next one by then.
   */
  send(input: Input, lastPress: LastPress, name: string): Promise<Failure | undefined>;
  /**
   * Call it when the form closes, maybe while it saves. What is filled in next is a new request, unless it is exactly
   * the same.
   */
  leave(): void;
  isPending: boolean;
  /** The input that is being sent. */
  pending: Input | undefined;
  /** The same until the page's data has been read again: for a field that shows the new choice at once. */
  shown: Input | undefined;
  /** Error message of the last press. */
  failure: string | null;
  error: unknown;
  /**
   * The input that failed. Without a response it may have been processed all the same: the page's data, read again,
   * shows it.
   */
  failed: Input | undefined;
}

/** How long `onDone` waits for the page's data at most; reading it goes on. */
const MAX_WAIT_MS = 1000;
const endsWithin = (time: number, work: Promise<unknown>) =>
  Promise.race([work.then(() => true), new Promise<false>((end) => setTimeout(end, time, false))]);

const AT_REST = {
  isPending: false,
  error: null as unknown,
  pending: undefined,
  shown: undefined,
  failed: undefined,
};

/** A mutation for one button. Pressing it again before the next render sends no second request. */
export function useChange<Input, Answer>(
  change: Change<Input, Answer>,
  effects: Effects<Input, Answer> = {},
): PressableChange<Input> {
  const queryClient = useQueryClient();
  const [state, setState] =
    useState<Omit<PressableChange<Input>, 'press' | 'send' | 'leave' | 'failure'>>(AT_REST);
  /** The next page is loading, and this one still visible. */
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

  async function send(
    input: Input,
    lastPress: LastPress,
    name = '',
    maxWait?: number,
  ): Promise<Failure | undefined> {
    /** Restored after a reload: the form may hold the next record by now. */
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
    if (maxWait && (await endsWithin(maxWait, reading))) reading = undefined;
    const { answer, by } = stored;
    latest.current.onAnswer?.(answer, input, by);
    if (isShown.current && isRevived && by === 'earlierPressWithOtherContent')
      return fail(new ExplainedError(localize('savedAtFirstPress')));
    isRunning.current = false;
    if (by !== 'thisPress') showNoticeToast([name, localize('savedAtFirstPress')].filter(Boolean).join(': '));
    if (!isShown.current) return undefined;
    setState({ ...AT_REST, shown: reading && input });
    void reading?.then(() => setState((now) => (now.shown === input && !now.isPending ? AT_REST : now)));
    const { href } = window.location;
    const follow = () => latest.current.onDone?.(answer, input, { by, reading });
    if (by === 'thisPress') follow();
    else withoutSuccessToasts(follow);
    // `onDone` has navigated: this transition ends together with the router's, when the next page has loaded.
    if (window.location.href !== href) startLeaving(() => undefined);
    return undefined;
  }

  async function press(input: Input): Promise<void> {
    const failure = await send(input, effects.isForm ? formPress.current : {}, '', MAX_WAIT_MS);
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
      // A ref, as the next render may be half a second away.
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
