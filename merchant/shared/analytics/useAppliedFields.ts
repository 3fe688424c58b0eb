import { useState } from 'react';
import { normalizeTypedDate } from '../normalizeTypedDate';

type Texts = Readonly<Record<string, string>>;

export interface AppliedFields<Fields extends Texts> {
  /** The current values of the fields. */
  typed: Fields;
  /** The values that the shown reports were loaded with. An empty string leaves the choice to the service. */
  applied: Fields;
  set(changes: Partial<Fields>): void;
  apply(): void;
  /** Whether the fields differ from the applied values. */
  isChanged: boolean;
}

const readable = <Fields extends Texts>(fields: Fields) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, normalizeTypedDate(value)]),
  ) as Fields;

/** Fields that only take effect when their button is clicked. */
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
      // Shows the parsed dates in the fields.
      setTyped(next);
    },
    isChanged: Object.entries(next).some(([name, value]) => value !== applied[name]),
  };
}

/** Days as `YYYY-MM-DD`. */
export const NO_RANGE = { from: '', to: '' };
