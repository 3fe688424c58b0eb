import { useState } from 'react';
import { nameOf } from '../sendOnce';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/**
 * `useState` for what somebody types, which outlives a reload. No other in the program has its `name`; where the same ids
 * stand for other records in another company, that is made by `nameHere`.
 */
export function useKeptState<Typed>(name: string, first: Typed) {
  const [start] = useState(first);
  const [typed, setTyped] = useState<Typed>(() => typedBefore<Typed>(name) ?? start);
  useKeptTyping(
    () => name,
    () => (nameOf(typed) === nameOf(start) ? undefined : typed),
  );
  return [typed, setTyped] as const;
}
