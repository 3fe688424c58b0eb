import { useState } from 'react';
import { nameOf } from '../../common/sendOnce';
import { typedBefore } from '../../common/session/leftPage';
import { useKeptTyping } from '../../common/session/useKeptTyping';

/** What is typed into a form, by field. It waits when the login ends meanwhile; `name` is the form's own in the hub. */
export function useKeptState<Typed extends object>(name: string, first: Typed) {
  const [typed, setTyped] = useState<Typed>(() => ({ ...first, ...typedBefore<Typed>(name) }));
  useKeptTyping(
    () => name,
    () => (nameOf(typed) === nameOf(first) ? undefined : typed),
  );
  return [typed, setTyped] as const;
}
