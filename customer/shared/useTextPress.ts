import { useRef } from 'react';
import type { PressOptions } from '../../common/calls/sendOnce';

/**
 * A message's button knows its last press until the service has answered, but another text is another message. `newest` is
 * the newest record that the page shows.
 */
export function useTextPress() {
  const last = useRef<{ text: string; options: PressOptions }>(undefined);
  return (text: string, newest?: number): PressOptions => {
    if (last.current?.text !== text) last.current = { text, options: { lastPress: {}, newest } };
    return last.current.options;
  };
}
