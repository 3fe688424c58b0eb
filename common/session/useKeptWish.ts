import { type RefObject, useEffect, useRef, useState } from 'react';
import { knowPresses } from '../calls/pressesInDoubt';
import { type Attempt, nameHere, type Wish } from '../calls/sendOnce';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/**
 * A form's press without an answer. It outlives a reload as what was typed there does, so that the next press finds out
 * whether it has counted.
 */
export function useKeptWish<Input>(form: () => string): RefObject<Wish<Input>> {
  const name = () => form() && nameHere(`press of ${form()}`);
  const [first] = useState<Wish<Input>>(() => {
    const unanswered = typedBefore<Attempt<Input>>(name());
    // By now the form may hold the next record.
    return unanswered ? { unanswered, isToldInForm: true } : {};
  });
  const wish = useRef(first);
  useEffect(() => knowPresses(() => [wish.current.unanswered?.key]), []);
  useKeptTyping(name, () => {
    const { unanswered } = wish.current;
    return unanswered?.isTraceable ? unanswered : undefined;
  });
  return wish;
}
