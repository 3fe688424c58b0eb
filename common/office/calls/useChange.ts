import { useQueryClient } from '@tanstack/react-query';
import { type RefObject, useEffect, useRef, useState, useTransition } from 'react';
import { isRefusal, type Wish, whose } from '../../calls/sendOnce';
import { ExplainedError, failureText } from '../../failures/failureText';
import { toastFailure, withoutSuccess } from '../toasts';
import { say } from '../words';
import type { Change } from './defineChange';
import { sendChange } from './sendChange';

interface Effects<Input, Answer> {
  /** As soon as it is known, also for those who have left meanwhile: for news that reaches them anywhere. */
  onAnswer?(answer: Answer, input: Input): void;
  /**
   * When the page has been read again. Where that takes long, people are told before, and `reading` ends when the page
   * shows it. With `isOlder` people have been told that it may be an earlier press's. Not for those who have left meanwhile.
   */
  onDone?(answer: Answer, input: Input, wish: Wish<Input>): void;
  onFailure?(error: unknown, input: Input, wish: Wish<Input>): void;
  /** For those who have left meanwhile. Without it a notice says why it has failed. */
  onLateFailure?(error: unknown, input: Input): void;
  /**
   * Whether the page shows by now that it has been done. Where only the answer was lost, nobody is told to try again: the
   * button may mean the next step by then.
   */
  isDone?(input: Input): boolean | undefined;
  /**
   * In a form, a second press with corrected fields means the same record; elsewhere it is another request. A form that
   * stays open may hold the next record by then, as any may after a reload: it keeps that, and a second press adds it.
   */
  isForm?: boolean | 'staysOpen';
  /** The form's own, where that outlives a reload. */
  wish?: RefObject<Wish<Input>>;
}

export interface PressableChange<Input> {
  press(input: Input): void;
  /** For one of several records that go out one after the other, each with a `wish` of its own. */
  pressInTurn(input: Input, wish: Wish<Input>): void;
  /**
   * Call it when the form closes, maybe while it saves. What is filled in next is a new request, unless it is exactly
   * the same.
   */
  leave(): void;
  isPending: boolean;
  /** What is on its way. */
  pending: Input | undefined;
  /** The same until the page has been read again: for a field that shows already what was chosen in it. */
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
    useState<Omit<PressableChange<Input>, 'press' | 'pressInTurn' | 'leave' | 'failure'>>(AT_REST);
  /** The next page is on its way, and this one still in sight. */
  const [isLeaving, startLeaving] = useTransition();
  const isRunning = useRef(false);
  const line = useRef(Promise.resolve());
  const ownWish = useRef<Wish<Input>>({});
  const formWish = effects.wish ?? ownWish;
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

  async function run(input: Input, wish: Wish<Input> = effects.isForm ? formWish.current : {}) {
    if (effects.isForm === 'staysOpen') wish.isToldInForm = true;
    let answer: Answer;
    try {
      answer = await sendChange(queryClient, change, input, wish);
    } catch (error) {
      isRunning.current = false;
      if (!isShown.current) {
        const tell = latest.current.onLateFailure ?? toastFailure;
        return tell(error, input);
      }
      setState({ ...AT_REST, error, failed: input });
      latest.current.onFailure?.(error, input, wish);
      return;
    }
    isRunning.current = false;
    latest.current.onAnswer?.(answer, input);
    if (!isShown.current) return;
    if (wish.isToldInForm && wish.isOther) {
      const error = new ExplainedError(say('savedAtFirstPress'));
      setState({ ...AT_REST, error, failed: input });
      latest.current.onFailure?.(error, input, wish);
      return;
    }
    const { reading } = wish;
    setState({ ...AT_REST, shown: reading && input });
    void reading?.then(() => setState((now) => (now.shown === input && !now.isPending ? AT_REST : now)));
    const { href } = window.location;
    const follow = () => latest.current.onDone?.(answer, input, wish);
    if (wish.isOlder) withoutSuccess(follow);
    else follow();
    // `onDone` leads to another page: this transition ends together with the router's, when that page has loaded.
    if (window.location.href !== href) startLeaving(() => undefined);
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
      void run(input);
    },
    pressInTurn(input, wish) {
      wish.pressedFor = whose();
      line.current = line.current.finally(() => run(input, wish));
    },
    leave() {
      formWish.current = {};
    },
    ...shown,
    isPending: shown.isPending || isLeaving,
    failure: shown.error === null ? null : failureText(shown.error),
  };
}
