import { useState } from 'react';
import { nameHere, nameOf } from '../sendOnce';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/** `useState` for what somebody types, which outlives a reload. No other in the program has the name of this `form`. */
export function useKeptState<Typed>(form: string, first: Typed) {
  const name = () => nameHere(form);
  const [start] = useState(first);
  const [typed, setTyped] = useState<Typed>(() => typedBefore<Typed>(name()) ?? start);
  useKeptTyping(name, () => (nameOf(typed) === nameOf(start) ? undefined : typed));
  return [typed, setTyped] as const;
}
