import { notifications } from '@mantine/notifications';
import { useCallback, useEffect, useRef, useState } from 'react';
import type { LastPress, Send } from '../../common/calls/sendOnce';
import { useRestoredPage } from '../../common/device/useRestoredPage';
import { failureText } from '../../common/failures/failureText';
import { textOf } from '../frame/i18n';

/** Sends a request that must take effect only once, also if the response to an earlier click got lost. */
export type SendOnce = <Input, Answer>(send: Send<Input, Answer>, input: Input) => Promise<Answer>;

export interface Actions {
  /** Name of the running action. */
  busy: string | null;
  failure: string;
  /**
   * Resolves to whether it succeeded. A failure is shown on the page until the next action, or as a notification if
   * the page or dialog was left. Does nothing while the same action is running.
   */
  run(name: string, work: (once: SendOnce) => Promise<unknown>): Promise<boolean>;
  clearFailure(): void;
}

interface Options {
  /**
   * Reloads the data that the actions change, also after a failure: it may be outdated, or the request may have been
   * processed. `inBackground`: the page already shows a failure, so that a second one need not be shown.
   */
  reload?: ((inBackground: boolean) => Promise<unknown>) | undefined;
  /** A failure to show before the first action. */
  firstFailure?: string | undefined;
  /** Whether the dialog with the buttons is open. After it was closed, the same action counts as a new request. */
  opened?: boolean;
}

/** Runs the requests of a page's buttons, with shared busy and failure states. */
export function useActions({ reload, firstFailure = '', opened = true }: Options = {}): Actions {
  const [busy, setBusy] = useState<string | null>(null);
  const [failure, setFailure] = useState(firstFailure);
  const running = useRef(new Set<string>());
  const lastPresses = useRef(new Map<string, LastPress>());
  const latest = useRef(reload);
  useEffect(() => {
    latest.current = reload;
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

  // An action that left the page is still marked as running after Back.
  useRestoredPage(
    useCallback(() => {
      running.current.clear();
      setBusy(null);
    }, []),
  );

  const run = useCallback(async (name: string, work: (once: SendOnce) => Promise<unknown>) => {
    // Checked synchronously: the button is only disabled after the next render.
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
    // Stays busy until the new data is shown. After a failure the buttons are enabled at once.
    if (isDone) await reading;
    running.current.delete(name);
    setBusy((current) => (current === name ? null : current));
    return isDone;
  }, []);

  const clearFailure = useCallback(() => setFailure(''), []);
  return { busy, failure, run, clearFailure };
}
