import { type RefObject, useState } from 'react';
import type { LastPress } from '../../calls/sendOnce';
import { ExplainedError } from '../../failures/failureText';
import { fingerprint } from '../../values/fingerprint';
import { newId } from '../../values/newId';
import type { Failure } from '../calls/useChange';
import type { InvalidFields } from './useFieldValidity';
import { type Slip, useSlips } from './useSlips';

/** The part of the form that the queue uses. */
interface QueuedForm<Values> {
  /** The form's own, under which its slips are stored. */
  name: string;
  record: Values;
  values: Values;
  unsaved: Partial<Values>;
  lastPress: RefObject<LastPress>;
  /** The fields whose values the next record keeps. */
  keepForNext: readonly (keyof Values)[];
  textOf?: ((values: Values) => string) | undefined;
  onLateFailure?: ((slip: Slip) => void) | undefined;
  /** The slip that was being edited before a reload. */
  slipId: string | undefined;
  /** Empties the form, but for the `typed` values. */
  restart(typed: Partial<Values>, showsErrors: boolean): void;
}

/** The record in the form. */
interface Current<Values> {
  /** Undefined for the first one. */
  id?: string;
  /** The values it began with. */
  initial?: Values;
  /** Set while a waiting record is edited. It stays in the list of slips, so that leaving the page doesn't lose it. */
  slip?: Slip<Values> | undefined;
  /** Id of the record whose values it has kept. */
  previousId?: string | undefined;
  /** What the next record keeps, if not this one's values: set while one is edited that was typed earlier. */
  keptForNext?: Partial<Values> | undefined;
}

/** The records of a form with `keepForNext`: one is typed, while others are sent or wait below the form. */
export interface RecordQueue<Values> {
  /** Changes with each record in the form; undefined for the first. */
  recordId: string | undefined;
  /** The slip that is being edited. */
  editedId: string | undefined;
  /** Why the edited record was waiting. */
  failure: unknown;
  /** Its fields that are still empty because the name typed there had no match. */
  unfound: readonly string[];
  slips: readonly Slip<Values>[];
  isKept(field: keyof Values): boolean;
  /** Empties the form for the next record, while `store` sends this one. `text`: its label until it is stored. */
  send(text: string, store: (slip: Pick<Slip, 'lastPress' | 'text'>) => Promise<Failure | undefined>): void;
  /** Empties the form for the next record, while this one waits below. */
  putAside(text: string, invalid: InvalidFields): void;
  /** Puts a slip back into the form. A record that was begun there waits meanwhile, with what is wrong in it. */
  edit(slip: Slip<Values>, text: string, invalid: InvalidFields): void;
  remove(slip: Slip<Values>): void;
}

export function useRecordQueue<Values extends object>(form: QueuedForm<Values>): RecordQueue<Values> {
  const { record, values, unsaved, lastPress } = form;
  const slips = useSlips<Values>(form.name, form.onLateFailure);
  const [current, setCurrent] = useState<Current<Values>>({
    slip: slips.all.find(({ id }) => id === form.slipId),
  });
  const isKept = (field: string) => form.keepForNext.includes(field as keyof Values);
  const isBegun = Object.keys(unsaved).some((field) => !isKept(field));

  /** The record as it leaves the form. */
  const slipOf = (text: string) => ({
    id: current.slip?.id ?? newId(),
    content: values,
    text: form.textOf?.(values) || text,
    lastPress: lastPress.current,
  });

  /** Puts the form's record into the list, and returns its id. */
  function putInList(text: string, { reason, unfound }: InvalidFields): string {
    const last = current.slip;
    // Once it was corrected, the reason for the refusal no longer holds.
    const isUnchanged = !reason && fingerprint(last?.content) === fingerprint(values);
    // Their values are still those of the last match. A list of several names holds only matches, and stays.
    const outdated = (unfound as (keyof Values)[]).filter((field) => !Array.isArray(values[field]));
    const slip = {
      ...slipOf(text),
      content: { ...values, ...Object.fromEntries(outdated.map((field) => [field, record[field]])) },
      isSending: false,
      failure: isUnchanged ? last?.failure : reason && new ExplainedError(reason),
      unfound: isUnchanged ? last?.unfound : unfound,
    };
    slips.put(slip);
    return slip.id;
  }

  function begin(typed: Partial<Values>, others: Omit<Current<Values>, 'id' | 'initial'>) {
    setCurrent({ id: newId(), initial: { ...record, ...typed }, ...others });
    // A record that was waiting shows its errors at once.
    form.restart(typed, others.slip !== undefined);
  }

  function valuesForNext(unfound: readonly string[]): Partial<Values> {
    const kept = Object.entries(current.keptForNext ?? unsaved).filter(
      ([field]) => isKept(field) && !unfound.includes(field),
    );
    return Object.fromEntries(kept) as Partial<Values>;
  }

  function beginNext(previousId: string, unfound: readonly string[] = []) {
    lastPress.current = {};
    begin(valuesForNext(unfound), { previousId: current.keptForNext ? undefined : previousId });
  }

  return {
    recordId: current.id,
    editedId: current.slip?.id,
    failure: current.slip?.failure,
    // Only while nothing else is chosen there.
    unfound: (current.slip?.unfound ?? []).filter(
      (field) => values[field as keyof Values] === current.slip?.content[field as keyof Values],
    ),
    slips: slips.all.filter(({ id }) => id !== current.slip?.id),
    isKept: (field) => isKept(String(field)),
    send(text, store) {
      const slip = slipOf(text);
      slips.send(slip, () => store(slip));
      beginNext(slip.id);
    },
    putAside(text, invalid) {
      if (isBegun || invalid.unfound.length > 0) beginNext(putInList(text, invalid), invalid.unfound);
    },
    edit(slip, text, invalid) {
      const { unfound } = invalid;
      if (isBegun || unfound.length > 0 || current.slip) putInList(text, invalid);
      lastPress.current = slip.lastPress;
      // Nothing was typed after it: if its day was wrong, the next record has to keep the corrected one.
      const isTypedLast =
        slip.id === current.previousId &&
        unfound.length === 0 &&
        fingerprint(values) === fingerprint(current.initial);
      // Without a failure it was only interrupted, to edit another one, and goes on as if it had never left the form.
      const isContinued = isTypedLast || !slip.failure;
      begin(slip.content, { slip, keptForNext: isContinued ? undefined : valuesForNext(unfound) });
    },
    remove: slips.remove,
  };
}
