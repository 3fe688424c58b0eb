import { useState } from 'react';
import { nameHere } from '../calls/whose';
import { differing, differs } from '../values/differing';
import { typedBefore } from './leftPage';
import { useKeptTyping } from './useKeptTyping';

/**
 * `useState` for what somebody types, which outlives a reload. As in a record's form, fields that nobody has touched show
 * what is `first` now: today's date is never yesterday's. No other in the program has the name of this `form`.
 * `isOver`: what it still shows is saved, and doesn't come back.
 */
export function useKeptState<Typed>(form: string, first: Typed, isOver = () => false) {
  const name = () => nameHere(form);
  const [start, setStart] = useState(first);
  const [typed, setTyped] = useState<Typed>(() => layOver(first, typedBefore(name())));
  if (hasFields(first) && differs(start, first)) {
    setStart(first);
    setTyped(layOver(first, touchedIn(typed, start)));
  }
  useKeptTyping(name, () => (isOver() ? undefined : touchedIn(typed, start)));
  return [typed, setTyped] as const;
}

/** Lists and single values are typed as a whole. */
const hasFields = (value: unknown) => (value as object | null)?.constructor === Object;

function touchedIn<Typed>(typed: Typed, start: Typed): Partial<Typed> | undefined {
  if (!differs(typed, start)) return undefined;
  return hasFields(start) ? differing<Typed>(typed, start) : typed;
}

const layOver = <Typed>(first: Typed, touched: Partial<Typed> | undefined) =>
  hasFields(first) ? { ...first, ...touched } : ((touched ?? first) as Typed);
