import { useRef } from 'react';
import type { Wish } from '../../common/calls/sendOnce';

/**
 * What somebody wants of a message's button: the same until the service has answered, but another text is another
 * message. `seen` is the newest record that the page shows.
 */
export function useWish() {
  const last = useRef<{ text: string; wish: Wish<never> } | null>(null);
  return (text: string, seen?: number): Wish<never> => {
    if (last.current?.text !== text) last.current = { text, wish: { ...(seen !== undefined && { seen }) } };
    return last.current.wish;
  };
}
