import { useState } from 'react';
import { storageKeyFor } from '../calls/owner';
import { differing, differs } from '../values/differing';
import { readPersistedInput } from './persistedPages';
import { usePersistedInput } from './usePersistedInput';

/**
 * `useState` for typed values, kept over a reload. As in a record's form, untouched fields follow `first`: a default
 * date is always today's. `form`: a name that is unique in the program. `isOver`: the values are saved, and no longer
 * kept.
 */
export function usePersistedState<Typed>(form: string, first: Typed, isOver = () => false) {
  const name = () => storageKeyFor(form);
  const [start, setStart] = useState(first);
  const [typed, setTyped] = useState<Typed>(() => withTouched(first, readPersistedInput(name())));
  if (hasFields(first) && differs(start, first)) {
    setStart(first);
    setTyped(withTouched(first, touchedIn(typed, start)));
  }
  usePersistedInput(name, () => (isOver() ? undefined : touchedIn(typed, start)));
  return [typed, setTyped] as const;
}

/** Only plain objects are compared by field. */
const hasFields = (value: unknown) => (value as object | null)?.constructor === Object;

function touchedIn<Typed>(typed: Typed, start: Typed): Partial<Typed> | undefined {
  if (!differs(typed, start)) return undefined;
  return hasFields(start) ? differing<Typed>(typed, start) : typed;
}

const withTouched = <Typed>(first: Typed, touched: Partial<Typed> | undefined) =>
  hasFields(first) ? { ...first, ...touched } : ((touched ?? first) as Typed);
