import { notifications } from '@mantine/notifications';
import i18n from 'i18next';
import { useCallback, useRef, useState } from 'react';
import { failureText } from '../../common/failureText';
import type { Wish } from '../../common/sendOnce';
import { useRestoredPage } from './useRestoredPage';

export interface Actions {
  /** Name of the action that runs. */
  busy: string | null;
  failure: string;
  /**
   * Gives whether it succeeded; a failure shows on the page until the next action. A second press while the
   * action runs does nothing; one after a failure gets the same wish.
   */
  run(name: string, work: (wish: Wish<never>) => Promise<unknown>): Promise<boolean>;
  clearFailure(): void;
}

/** What the buttons of a page ask of the service, with one place for what went wrong. */
export function useActions(firstFailure = ''): Actions {
  const [busy, setBusy] = useState<string | null>(null);
  const [failure, setFailure] = useState(firstFailure);
  const running = useRef(new Set<string>());
  const wishes = useRef(new Map<string, Wish<never>>());

  // An action that left the page never ended.
  useRestoredPage(
    useCallback(() => {
      running.current.clear();
      setBusy(null);
    }, []),
  );

  const run = useCallback(async (name: string, work: (wish: Wish<never>) => Promise<unknown>) => {
    // Asked and set in the press itself: the button that shows it is drawn later.
    if (running.current.has(name)) return false;
    running.current.add(name);
    setFailure('');
    setBusy(name);
    try {
      const wish = wishes.current.get(name) ?? {};
      wishes.current.set(name, wish);
      await work(wish);
      wishes.current.delete(name);
      if (wish.isOlder) notifications.show({ color: 'yellow', message: i18n.t('common.savedAtFirstPress') });
      return true;
    } catch (error) {
      setFailure(failureText(error));
      return false;
    } finally {
      running.current.delete(name);
      setBusy((current) => (current === name ? null : current));
    }
  }, []);

  const clearFailure = useCallback(() => setFailure(''), []);
  return { busy, failure, run, clearFailure };
}
