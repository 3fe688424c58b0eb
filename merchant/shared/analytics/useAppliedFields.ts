import { useState } from 'react';
import { typedDay } from '../typedDay';

type Texts = Readonly<Record<string, string>>;

export interface AppliedFields<Fields extends Texts> {
  /** What the fields show. */
  typed: Fields;
  /** What the reports on the page are of; an empty text leaves the choice to the service. */
  applied: Fields;
  set(changes: Partial<Fields>): void;
  apply(): void;
  /** Whether the fields say something else than what is on show. */
  isChanged: boolean;
}

const readable = <Fields extends Texts>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, typedDay(value)])) as Fields;

/** Fields that change the page only when their button is pressed. */
export function useAppliedFields<Fields extends Texts>(start: Fields): AppliedFields<Fields> {
  const [typed, setTyped] = useState(start);
  const [applied, setApplied] = useState(start);
  const next = readable(typed);
  return {
    typed,
    applied,
    set: (changes) => setTyped((fields) => ({ ...fields, ...changes })),
    apply() {
      setApplied(next);
      // The fields show how they were understood.
      setTyped(next);
    },
    isChanged: Object.entries(next).some(([name, value]) => value !== applied[name]),
  };
}

/** Days as `YYYY-MM-DD`. */
export const NO_RANGE = { from: '', to: '' };
