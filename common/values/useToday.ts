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

const places = new Set<() => void>();
let isWatching = false;

/** One timer serves all places that show the day: a list may do so in each of its rows. */
function watch(look: () => void) {
  places.add(look);
  if (!isWatching) {
    isWatching = true;
    const lookAll = () => {
      for (const each of places) each();
    };
    setInterval(lookAll, 15_000);
    // Sleeping devices stop their timers.
    document.addEventListener('visibilitychange', lookAll);
  }
  return () => places.delete(look);
}
