import { type ChangeEvent, useRef, useState } from 'react';
import { isRefusal } from '../../calls/sendOnce';
import { nameHere } from '../../calls/whose';
import { ExplainedError } from '../../failures/failureText';
import { typedBefore } from '../../session/leftPage';
import { useKeptTyping } from '../../session/useKeptTyping';
import { useLastPress } from '../../session/useLastPress';
import { newId } from '../../values/newId';
import { ApiError } from '../calls/ApiError';
import type { Change } from '../calls/defineChange';
import { useChange } from '../calls/useChange';
import { say } from '../words';
import {
  holdDays,
  pressSave,
  recordWasRead,
  saveAnswered,
  shownValues,
  startTyping,
  type Typing,
  typeOver,
  unsavedValues,
} from './typing';
import { type Slip, useSlips } from './useSlips';

export interface FormRules<Values extends object, Input, Answer> {
  record: Values;
  /** What stands in it from the start and is still to be saved. */
  typed?: Partial<Values> | undefined;
  /** What it is about, where neither the page's address nor an id among its `input` says so. */
  name?: string | undefined;
  change: Change<Input, Answer>;
  /** What is sent: `changed` holds only what differs from the record. */
  input(changed: Partial<Values>, values: Values): Input;
  /** What is wrong, by field; texts of the service for its own fields come by themselves. */
  check?(values: Values): { [Name in keyof Values]?: string | null | undefined };
  onSaved?(answer: Answer, sent: Input): void;
  /** For a page that also tells it elsewhere. */
  onFailure?(error: unknown): void;
  /** For those who have left meanwhile: without it a notice says why it has failed. */
  onLateFailure?(error: unknown): void;
  /**
   * For a form that makes one record after the other: what the next one has of the last. A press takes the record out of
   * the form, which is the next one's from then on.
   */
  next?: readonly (keyof Values)[];
  /** What the record is known by while it waits, where its fields don't say so. */
  textOf?(values: Values): string;
  /** What is counted belongs to the day on which somebody began to type it, also when midnight passes. */
  isCount?: boolean;
}

type Given = ChangeEvent<HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement>;

/** The properties of a field: a switch is checked, everything else has a value. */
type FieldProps<Value> = Value extends boolean
  ? { checked: boolean; onChange(event: ChangeEvent<HTMLInputElement>): void; error: string | undefined }
  : {
      value: Value;
      // Fields of the kit give an event or the value itself.
      onChange(given: Given | Value | string | number | null): void;
      error: string | undefined;
    };

/** The record in the form, once it has followed another one. */
interface Turn<Values> {
  /** What it has begun with. */
  values?: Values;
  /** It has waited, and still does while it is corrected: whoever leaves the page finds it as it was. */
  slip?: Slip<Values> | undefined;
  /** What the one after it begins with, if not with what this one has: it was typed long before. */
  next?: Partial<Values> | undefined;
}

/** What of it outlives a reload. */
interface Kept<Values> {
  typing: Typing<Values>;
  slipId?: string | undefined;
}

export interface RecordForm<Values extends object> {
  values: Values;
  set(changes: Partial<Values>): void;
  field<Name extends keyof Values>(name: Name): FieldProps<Values[Name]>;
  isDirty: boolean;
  isPending: boolean;
  turn: Turn<Values>;
  slips: readonly Slip<Values>[];
  /** Takes a slip back into the form. What has been begun there, `text`, waits meanwhile. */
  edit(slip: Slip<Values>, text: string): void;
  remove(slip: Slip<Values>): void;
  /** In a form that makes one record after the other: the record waits, without being sent. */
  wait?(text: string, failure: unknown): void;
  /** Of the last attempt to save. */
  error: unknown;
  /** `text`: what its fields show, for a form that makes one record after the other. */
  submit(text?: string): void;
  /** Says what is wrong, and sends nothing. */
  tell(): void;
  /** It is on show. */
  enter(): void;
  /** It is closed. Its dialog may keep what was typed for the next time, but a reload ends that. */
  leave(): void;
}

/**
 * A form is a record and what was typed over it: untouched fields follow a new reading of the record, typed ones stay,
 * also when saving fails. When somebody else has changed a typed field since the typing began, the first press says so
 * and the second counts, as far as the page has read it: `mergeEdit` looks once more before it sends. These rules stand in
 * `typing.ts`. Give the form a `key` where another record may come into its place.
 */
export function useRecordForm<Values extends object, Input, Answer>(
  rules: FormRules<Values, Input, Answer>,
): RecordForm<Values> {
  const { record, change, input, check, next, onSaved } = rules;
  const name = () => nameOfForm(rules);
  const [kept] = useState(() => typedBefore<Kept<Values>>(name()));
  const [typing, setTyping] = useState<Typing<Values>>({
    ...startTyping<Values>(rules.typed ?? {}),
    // An older build may have kept less of it.
    ...kept?.typing,
  });
  /** Mistakes are told from the first attempt to save on. */
  const [isTried, setIsTried] = useState(false);
  const values = shownValues(typing, record);
  const unsaved = unsavedValues(typing, record);
  const isDirty = Object.keys(unsaved).length > 0;
  const disputed = typing.disputed.filter((name) => name in unsaved);
  const lastPress = useLastPress(name);
  const slips = useSlips<Values>(
    next ? name() : '',
    rules.onLateFailure && (({ failure }) => rules.onLateFailure?.(failure)),
  );
  const [turn, setTurn] = useState<Turn<Values>>({ slip: slips.all.find(({ id }) => id === kept?.slipId) });
  const isClosed = useRef(false);
  useKeptTyping(name, () =>
    isDirty && !isClosed.current
      ? ({ typing: recordWasRead(typing), slipId: turn.slip?.id } satisfies Kept<Values>)
      : undefined,
  );

  const save = useChange(change, {
    isForm: true,
    lastPress,
    onDone(answer, sent, { reading = Promise.resolve() }) {
      if (!next) {
        setIsTried(false);
        setTyping(saveAnswered);
        void reading.then(() => setTyping(recordWasRead));
      }
      onSaved?.(answer, sent);
    },
    onFailure(error) {
      // Nothing has been stored, so the next press is about its own day.
      if (isRefusal(error) && !rules.isCount) setTyping((now) => ({ ...now, heldDays: {} }));
      rules.onFailure?.(error);
    },
    ...(rules.onLateFailure && { onLateFailure: rules.onLateFailure }),
  });
  const isPending = save.isPending || typing.saved !== null;
  const failure = next ? turn.slip?.failure : save.error;
  const mistakes = isTried ? (check?.(values) ?? {}) : {};
  const refusal = failure instanceof ApiError ? failure : undefined;
  const refused = refusal?.fields ?? {};
  /** Of a colleague's change that the service found, people know already. */
  const told = refusal?.code === 'changed_meanwhile' ? Object.keys(refused) : [];

  const set = (changes: Partial<Values>) =>
    setTyping((now) => {
      const then = typeOver(now, changes, record, isPending);
      if (!rules.isCount) return then;
      const isBegun = Object.keys(then.typed).length > 0;
      return isBegun ? holdDays(then, record) : { ...then, heldDays: {} };
    });

  /** The record leaves the form. */
  const slipOf = (text: string) => ({
    id: turn.slip?.id ?? newId(),
    content: values,
    text: rules.textOf?.(values) || text,
    lastPress: lastPress.current,
  });

  function begin(typed: Partial<Values>, { slip, next }: Turn<Values> = {}) {
    setTurn({ values: { ...record, ...typed }, slip, next });
    setTyping(startTyping(typed));
    setIsTried(false);
  }

  /** The form is the next record's. */
  function goOn() {
    lastPress.current = {};
    begin(forNext());
  }
  const isForNext = (field: string) => next?.includes(field as keyof Values) ?? false;
  const forNext = () =>
    turn.next ??
    (Object.fromEntries(Object.entries(unsaved).filter(([field]) => isForNext(field))) as Partial<Values>);

  return {
    values,
    set,
    field(name) {
      const value = values[name];
      const error =
        (mistakes as Record<keyof Values, string | undefined>)[name] ??
        refused[String(name)] ??
        (disputed.includes(name) ? say('changedMeanwhile') : undefined);
      const onChange = (given: unknown) => set({ [name]: readGiven(given, value) } as Partial<Values>);
      return (
        typeof value === 'boolean' ? { checked: value, onChange, error } : { value, onChange, error }
      ) as FieldProps<Values[typeof name]>;
    },
    isDirty,
    isPending,
    turn,
    slips: slips.all.filter(({ id }) => id !== turn.slip?.id),
    edit(slip, text) {
      const isBegun = Object.keys(unsaved).some((field) => !isForNext(field));
      if (isBegun || turn.slip) slips.put({ ...turn.slip, ...slipOf(text), isSending: false });
      lastPress.current = slip.lastPress;
      // One that was only put aside is the last one typed itself.
      begin(slip.content, { slip, next: slip.failure ? forNext() : undefined });
    },
    remove: ({ id }) => slips.drop(id),
    ...(next && {
      wait(text: string, failure: unknown) {
        slips.put({ ...slipOf(text), isSending: false, failure });
        goOn();
      },
    }),
    // A field without a place for its text would leave the press without an answer.
    error: disputed.length > 0 ? new ExplainedError(say('changedMeanwhile')) : failure,
    enter() {
      isClosed.current = false;
    },
    leave() {
      isClosed.current = true;
      // Opened again while the page is still being read, a form for new records would begin with the last one.
      setTyping(recordWasRead);
      save.leave();
    },
    tell: () => setIsTried(true),
    submit(text = '') {
      if (isPending) return;
      setIsTried(true);
      if (Object.values(check?.(values) ?? {}).some(Boolean)) return;
      if (next) {
        const [slip, sent] = [slipOf(text), input(unsaved, values)];
        slips.send(slip, () => save.send(sent, slip.lastPress));
        return goOn();
      }
      const sent = pressSave(typing, record, told);
      // A page may have set a field in the same moment, which is still to be saved.
      setTyping(({ typed }) => ({ ...sent, typed }));
      if (sent.disputed.length === 0) save.press(input(unsaved, values));
    },
  };
}

/**
 * By this a form finds after a reload what was typed there: by its page, its fields, and what it sends besides them, such
 * as the record's id. What the record holds stays out of it, since that may have changed meanwhile.
 */
function nameOfForm<Values extends object>({
  name,
  record,
  input,
}: Pick<FormRules<Values, unknown, unknown>, 'name' | 'record' | 'input'>): string {
  const isOther = (field: string) => !(field in record || field === 'opened' || field === 'edited');
  const others = () => Object.entries(Object(input({}, record))).filter(([field]) => isOther(field));
  try {
    return nameHere([window.location.pathname, Object.keys(record), name ?? others()]);
  } catch {
    // Some inputs cannot be made of empty fields. For which record they are nobody knows, so nothing is kept.
    return '';
  }
}

function readGiven(given: unknown, last: unknown): unknown {
  const target = (given as Given | null)?.currentTarget;
  if (target) return typeof last === 'boolean' ? (target as HTMLInputElement).checked : target.value;
  return given ?? (typeof last === 'string' ? '' : given);
}
