import { useState, useSyncExternalStore } from 'react';
import { type Day, today } from './days';

/** The business's day. What is drawn from it follows midnight, also on a page that stays open overnight. */
export const useToday = (): Day => useSyncExternalStore(watch, today);

/** The day of a report: today, until somebody chooses another one; an emptied field means today again. */
export function useChosenDay(first: Day = '') {
  const now = useToday();
  const [chosen, choose] = useState(first);
  return [chosen || now, choose] as const;
}

function watch(look: () => void) {
  const timer = setInterval(look, 15_000);
  // Sleeping devices stop their timers.
  document.addEventListener('visibilitychange', look);
  return () => {
    clearInterval(timer);
    document.removeEventListener('visibilitychange', look);
  };
}
