import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { showErrorToast } from '../toasts';
import type { Change } from './defineChange';
import { errorText } from './errorText';
import { sendChange } from './sendChange';

interface Effects<Input, Answer> {
  /** When the page has been read again. Not for those who have left meanwhile. */
  onDone?(answer: Answer, input: Input): void;
  onFailure?(error: unknown, input: Input): void;
}

export interface PressableChange<Input> {
  press(input: Input): void;
  isPending: boolean;
  /** What is on its way, for a screen that shows it already. */
  pending: Input | undefined;
  /** What went wrong at the last press, in words. */
  failure: string | null;
  error: unknown;
  /**
   * What failed. Without an answer it may have been done all the same: the page, read again, shows whether anything is
   * left to try again.
   */
  failed: Input | undefined;
}

const AT_REST = { isPending: false, error: null as unknown, pending: undefined, failed: undefined };

/** One button's way to change something: one request per press, whatever the rendering does meanwhile. */
export function useChange<Input, Answer>(
  change: Change<Input, Answer>,
  effects: Effects<Input, Answer> = {},
): PressableChange<Input> {
  const queryClient = useQueryClient();
  const [state, setState] = useState<Omit<PressableChange<Input>, 'press' | 'failure'>>(AT_REST);
  const isRunning = useRef(false);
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

  async function run(input: Input) {
    let answer: Answer;
    try {
      answer = await sendChange(queryClient, change, input);
    } catch (error) {
      isRunning.current = false;
      if (!isShown.current) return showErrorToast(errorText(error));
      setState({ ...AT_REST, error, failed: input });
      latest.current.onFailure?.(error, input);
      return;
    }
    isRunning.current = false;
    if (!isShown.current) return;
    setState(AT_REST);
    latest.current.onDone?.(answer, input);
  }

  return {
    press(input) {
      // Asked and set in the press itself: the next drawing may be half a second away.
      if (isRunning.current) return;
      isRunning.current = true;
      setState({ ...AT_REST, isPending: true, pending: input });
      void run(input);
    },
    ...state,
    failure: state.error === null ? null : errorText(state.error),
  };
}
