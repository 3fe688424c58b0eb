import { notifications } from '@mantine/notifications';
import { useCallback, useEffect, useRef, useState } from 'react';
import type { LastPress, Send } from '../../common/calls/sendOnce';
import { useRestoredPage } from '../../common/device/useRestoredPage';
import { failureText } from '../../common/failures/failureText';
import { textOf } from '../frame/i18n';

/** Sends what the button is for. It counts once, also where the answer to an earlier press got lost. */
export type Once = <Input, Answer>(send: Send<Input, Answer>, input: Input) => Promise<Answer>;

export interface Actions {
  /** Name of the action that runs. */
  busy: string | null;
  failure: string;
  /**
   * Gives whether it succeeded; a failure shows on the page until the next action, or as a notification where people have
   * left. A second press while the action runs does nothing.
   */
  run(name: string, work: (once: Once) => Promise<unknown>): Promise<boolean>;
  clearFailure(): void;
}

interface Options {
  /**
   * Reads again what the page shows of the things that its actions touch. A refusal mostly means that somebody else has
   * changed them, and what got no answer may have counted. `isAside`: the page has a failure to tell already.
   */
  readAgain?: ((isAside: boolean) => Promise<unknown>) | undefined;
  /** What is wrong before anything was pressed. */
  firstFailure?: string | undefined;
  /** Of the dialog that holds the buttons. What is pressed after it was closed is another thing. */
  opened?: boolean;
}

/** What the buttons of a page ask of the service, with one place for what went wrong. */
export function useActions({ readAgain, firstFailure = '', opened = true }: Options = {}): Actions {
  const [busy, setBusy] = useState<string | null>(null);
  const [failure, setFailure] = useState(firstFailure);
  const running = useRef(new Set<string>());
  const lastPresses = useRef(new Map<string, LastPress>());
  const latest = useRef(readAgain);
  useEffect(() => {
    latest.current = readAgain;
  });
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = opened;
    if (!opened) {
      lastPresses.current.clear();
      setFailure('');
    }
    return () => {
      isShown.current = false;
    };
  }, [opened]);

  // An action that left the page never ended.
  useRestoredPage(
    useCallback(() => {
      running.current.clear();
      setBusy(null);
    }, []),
  );

  const run = useCallback(async (name: string, work: (once: Once) => Promise<unknown>) => {
    // Asked and set in the press itself: the button that shows it is drawn later.
    if (running.current.has(name)) return false;
    running.current.add(name);
    setFailure('');
    setBusy(name);
    let isDone = false;
    try {
      const lastPress = lastPresses.current.get(name) ?? {};
      lastPresses.current.set(name, lastPress);
      let isEarlier = false;
      await work(async (send, input) => {
        const { answer, by } = await send(input, { lastPress });
        isEarlier = by !== 'thisPress';
        return answer;
      });
      lastPresses.current.delete(name);
      if (isEarlier) notifications.show({ color: 'yellow', message: textOf('common.savedAtFirstPress') });
      isDone = true;
    } catch (error) {
      if (isShown.current) setFailure(failureText(error));
      else notifications.show({ color: 'red', message: failureText(error) });
    }
    const reading = latest.current?.(!isDone);
    // Until then the buttons are those of how things were; after a failure they are needed at once.
    if (isDone) await reading;
    running.current.delete(name);
    setBusy((current) => (current === name ? null : current));
    return isDone;
  }, []);

  const clearFailure = useCallback(() => setFailure(''), []);
  return { busy, failure, run, clearFailure };
}
