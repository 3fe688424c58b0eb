import { type RefObject, useEffect, useRef, useState } from 'react';
import { storageKeyFor } from '../calls/owner';
import type { Attempt, LastPress } from '../calls/sendOnce';
import { registerFormRequests } from '../calls/unansweredRequests';
import { readPersistedInput } from './persistedPages';
import { usePersistedInput } from './usePersistedInput';

/**
 * A form's request without a response. It is kept over a reload like the typed values, so that the next press can find
 * out whether it was processed.
 */
export function useLastPress(form: () => string): RefObject<LastPress> {
  const name = () => form() && storageKeyFor(`press of ${form()}`);
  const [first] = useState<LastPress>(() => {
    const unanswered = readPersistedInput<Attempt>(name());
    return unanswered ? { unanswered: { ...unanswered, isRevived: true } } : {};
  });
  const lastPress = useRef(first);
  useEffect(() => registerFormRequests(() => [lastPress.current.unanswered?.key]), []);
  usePersistedInput(name, () => {
    const { unanswered } = lastPress.current;
    return unanswered?.isTraceable ? unanswered : undefined;
  });
  return lastPress;
}
