import { useEffect, useRef, useState } from 'react';
import { holdPresses } from '../../calls/pressesInDoubt';
import type { LastPress } from '../../calls/sendOnce';
import { ExplainedError, failureText, failureWords } from '../../failures/failureText';
import { leftProgram, typedBefore } from '../../session/leftPage';
import { useKeptTyping } from '../../session/useKeptTyping';

/** A record that has left its form, and is not stored yet. */
export interface Slip<Values = object> {
  values: Values;
  /** What its fields showed. */
  text: string;
  /** The same as long as it waits: it is stored once, however often it is sent. */
  lastPress: LastPress;
  /** Otherwise it waits for somebody to look at it. */
  isSending: boolean;
  /** Why it was refused. */
  failure?: unknown;
}

/** What a reload leaves of it. */
function keptOf<Values>({ lastPress: { unanswered }, failure, ...slip }: Slip<Values>): Slip<Values> {
  const reason = failure ? failureText(failure) : unanswered && failureWords().mayHaveArrived;
  const lastPress = unanswered?.isTraceable ? { unanswered } : {};
  return { ...slip, isSending: false, failure: reason, lastPress };
}

const revive = <Values>({ failure, ...slip }: Slip<Values>): Slip<Values> => ({
  ...slip,
  failure: failure && new ExplainedError(String(failure)),
});

/** The records that have left a form, by which it can make the next one at once. */
export function useSlips<Values>(form: () => string) {
  const name = () => form() && `slips of ${form()}`;
  const [slips, setSlips] = useState(() => (typedBefore<Slip<Values>[]>(name()) ?? []).map(revive));
  const latest = useRef(slips);
  useEffect(() => {
    latest.current = slips;
    if (!slips.some(({ isSending }) => isSending)) return;
    // Whoever only has to sign in again finds them.
    const ask = (event: Event) => leftProgram() ?? event.preventDefault();
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  }, [slips]);
  useEffect(() => holdPresses(() => latest.current.map(({ lastPress }) => lastPress.unanswered?.key)), []);
  useKeptTyping(name, () => (slips.length > 0 ? slips.map(keptOf) : undefined));
  return {
    all: slips,
    add: (slip: Slip<Values>) => setSlips((now) => [...now, slip]),
    drop: (lastPress: LastPress) => setSlips((now) => now.filter((slip) => slip.lastPress !== lastPress)),
    refuse: (lastPress: LastPress, failure: unknown) =>
      setSlips((now) =>
        now.map((slip) => (slip.lastPress === lastPress ? { ...slip, isSending: false, failure } : slip)),
      ),
  };
}
