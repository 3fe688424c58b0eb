import { type RefObject, useEffect, useRef, useState } from 'react';
import { storageKeyFor } from '../calls/owner';
import { holdPresses } from '../calls/pressesInDoubt';
import type { Attempt, LastPress } from '../calls/sendOnce';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/**
 * A form's request without a response. It is kept over a reload like the typed values, so that the next press can find
 * out whether it was processed.
 */
export function useLastPress(form: () => string): RefObject<LastPress> {
  const name = () => form() && storageKeyFor(`press of ${form()}`);
  const [first] = useState<LastPress>(() => {
    const unanswered = typedBefore<Attempt>(name());
    return unanswered ? { unanswered: { ...unanswered, isRevived: true } } : {};
  });
  const lastPress = useRef(first);
  useEffect(() => holdPresses(() => [lastPress.current.unanswered?.key]), []);
  useKeptTyping(name, () => {
    const { unanswered } = lastPress.current;
    return unanswered?.isTraceable ? unanswered : undefined;
  });
  return lastPress;
}
