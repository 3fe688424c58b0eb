import { type RefObject, useEffect, useRef, useState } from 'react';
import { holdPresses } from '../calls/pressesInDoubt';
import type { Attempt, LastPress } from '../calls/sendOnce';
import { nameHere } from '../calls/whose';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/**
 * A form's press without an answer. It outlives a reload as what was typed there does, so that the next press finds out
 * whether it has counted.
 */
export function useLastPress(form: () => string): RefObject<LastPress> {
  const name = () => form() && nameHere(`press of ${form()}`);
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
