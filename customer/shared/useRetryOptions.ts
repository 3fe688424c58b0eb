import { useRef } from 'react';
import type { PressOptions } from '../../common/calls/sendOnce';

/**
 * Options for `sendOnce` that treat the same text as a retry of the last request, and another text as a new message.
 * `newest` identifies the newest record that the page shows.
 */
export function useRetryOptions() {
  const last = useRef<{ text: string; options: PressOptions }>(undefined);
  return (text: string, newest?: number): PressOptions => {
    if (last.current?.text !== text) last.current = { text, options: { lastPress: {}, newest } };
    return last.current.options;
  };
}
