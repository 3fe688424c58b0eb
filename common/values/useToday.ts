import { useState, useSyncExternalStore } from 'react';
import { type Day, today } from './days';

/** The business's current day. Renders again at midnight, for pages that stay open overnight. */
export const useToday = (): Day => useSyncExternalStore(watch, today);

/** The date of a report: today unless another one is chosen; clearing the field means today again. */
export function useChosenDay(first: Day = '') {
  const now = useToday();
  const [chosen, choose] = useState(first);
  return [chosen || now, choose] as const;
}

const listeners = new Set<() => void>();
let isWatching = false;

/** One shared timer, as a list may use the hook in each of its rows. */
function watch(listener: () => void) {
  listeners.add(listener);
  if (!isWatching) {
    isWatching = true;
    const notifyAll = () => {
      for (const notify of listeners) notify();
    };
    setInterval(notifyAll, 15_000);
    // Sleeping devices stop their timers.
    document.addEventListener('visibilitychange', notifyAll);
  }
  return () => listeners.delete(listener);
}
