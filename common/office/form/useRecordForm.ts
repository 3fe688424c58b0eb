import { type ChangeEvent, useRef, useState } from 'react';
import { storageKeyFor } from '../../calls/owner';
import { isRefusal } from '../../calls/sendOnce';
import { ExplainedError, failureText } from '../../failures/failureText';
import { readPersistedInput } from '../../session/persistedPages';
import { useLastPress } from '../../session/useLastPress';
import { usePersistedInput } from '../../session/usePersistedInput';
import { ApiError } from '../calls/ApiError';
import type { Change } from '../calls/defineChange';
import { useChange } from '../calls/useChange';
import { localize } from '../words';
import {
  applyTyping,
  beginSave,
  finishSave,
  holdDays,
  recordWasRead,
  shownValues,
  startTyping,
  type Typing,
  unsavedValues,
} from './typing';
import { type RecordQueue, useRecordQueue } from './useRecordQueue';

export interface FormRules<Values extends object, Input, Answer> {
  record: Values;
  /** Initial values that are still to be saved. */
  typed?: Partial<Values> | undefined;
  /** Distinguishes it from other forms with the same page, fields and ids, such as draw and repay. */
  name?: string | undefined;
  change: Change<Input, Answer>;
  /**
   * What is sent: `changed` holds only what differs from the record. Without a `name` it is also called for the record
   * itself, to tell the form from others, so it must have no effects, and work for empty fields.
   */
  input(changed: Partial<Values>, values: Values): Input;
  /** Error messages by field. The service's own are added automatically. */
  check?(values: Values): { [Name in keyof Values]?: string | null | undefined };
  onSaved?(answer: Answer, sent: Input): void;
  /** For pages that also show the failure elsewhere. */
  onFailure?(error: unknown): void;
  /** For a failure after the form was closed. By default a notification gives the reason. */
  onLateFailure?(error: unknown): void;
  /**
   * For a form that creates one record after the other: the fields whose values the next one keeps. A press resets the
   * form at once, and the record is sent in the background.
   */
  keepForNext?: readonly (keyof Values)[];
  /** Label of a waiting record, if its fields' texts are not enough. */
  textOf?(values: Values): string;
  /** For counts, such as of cash: a default date stays that on which the typing began, also past midnight. */
  isCount?: boolean;
}

type Given = ChangeEvent<HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement>;

/** The properties of a field: a switch is checked, everything else has a value. */
type FieldProps<Value> = Value extends boolean
  ? { checked: boolean; onChange(event: ChangeEvent<HTMLInputElement>): void; error: string | undefined }
  : {
      value: Value;
      // Some fields pass an event, others the value itself.
      onChange(given: Given | Value | string | number | null): void;
      error: string | undefined;
    };

/** The part that is kept over a reload. */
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
  /** Only in forms with `keepForNext`. */
  queue: RecordQueue<Values> | undefined;
  /** The failure of the last attempt to save. */
  error: unknown;
  /**
   * In a form with `keepForNext`, `text` is the record's label while it waits, and `isByKeys` puts an invalid record
   * aside: people who submit by keyboard are typing the next one already.
   */
  submit(text?: string, isByKeys?: boolean): void;
  /** Shows the fields' errors without submitting. */
  showErrors(): void;
  /** Called when the form is mounted. */
  enter(): void;
  /** Called when it is unmounted. Its dialog may keep what was typed for the next time, but not over a reload. */
  leave(): void;
}

/**
 * A form's state: a record and the values typed over it. Untouched fields follow the record when it is read again;
 * typed ones stay, also when saving fails. If another user has changed a typed field meanwhile, the first press
 * reports it and the second overwrites it, as far as the page knows; `mergeEdit` checks again before it sends. The
 * rules are in `typing.ts`. Give the form a `key` if another record may take its place.
 */
export function useRecordForm<Values extends object, Input, Answer>(
  rules: FormRules<Values, Input, Answer>,
): RecordForm<Values> {
  const { record, change, input, check, keepForNext, onSaved } = rules;
  const storageName = () => storageNameOf(rules);
  const [kept] = useState(() => readPersistedInput<Kept<Values>>(storageName()));
  const [typing, setTyping] = useState<Typing<Values>>({
    ...startTyping<Values>(rules.typed ?? {}),
    // An older build may have stored fewer members.
    ...kept?.typing,
  });
  /** Errors show from the first attempt to save. */
  const [isTried, setIsTried] = useState(false);
  const values = shownValues(typing, record);
  const unsaved = unsavedValues(typing, record);
  const isDirty = Object.keys(unsaved).length > 0;
  const disputed = typing.disputed.filter((name) => name in unsaved);
  const lastPress = useLastPress(storageName);
  const records = useRecordQueue<Values>({
    name: keepForNext ? storageName() : '',
    record,
    values,
    unsaved,
    lastPress,
    keepForNext: keepForNext ?? [],
    textOf: rules.textOf,
    onLateFailure: rules.onLateFailure && (({ failure }) => rules.onLateFailure?.(failure)),
    slipId: kept?.slipId,
    restart(typed, showsErrors) {
      setTyping(startTyping(typed));
      setIsTried(showsErrors);
    },
  });
  const queue = keepForNext && records;
  const isClosed = useRef(false);
  usePersistedInput(storageName, () =>
    isDirty && !isClosed.current
      ? ({ typing: recordWasRead(typing), slipId: records.editedId } satisfies Kept<Values>)
      : undefined,
  );

  const save = useChange(change, {
    isForm: true,
    lastPress,
    onDone(answer, sent, { reading = Promise.resolve() }) {
      if (!queue) {
        setIsTried(false);
        setTyping(finishSave);
        void reading.then(() => setTyping(recordWasRead));
      }
      onSaved?.(answer, sent);
    },
    onFailure(error) {
      // Nothing was stored, so default dates follow the calendar again.
      if (isRefusal(error) && !rules.isCount) setTyping((now) => ({ ...now, heldDays: {} }));
      rules.onFailure?.(error);
    },
    ...(rules.onLateFailure && { onLateFailure: rules.onLateFailure }),
  });
  const isPending = save.isPending || typing.saved !== null;
  const failure = queue ? queue.failure : save.error;
  const errors = isTried ? (check?.(values) ?? {}) : {};
  const refusal = failure instanceof ApiError ? failure : undefined;
  const refused = refusal?.fields ?? {};
  /** Conflicts that were reported already. */
  const reported = refusal?.code === 'changed_meanwhile' ? Object.keys(refused) : [];

  const set = (changes: Partial<Values>) =>
    setTyping((now) => {
      const next = applyTyping(now, changes, record, isPending);
      if (!rules.isCount) return next;
      const isBegun = Object.keys(next.typed).length > 0;
      return isBegun ? holdDays(next, record) : { ...next, heldDays: {} };
    });

  return {
    values,
    set,
    field(name) {
      const value = values[name];
      const error =
        (errors as Record<keyof Values, string | undefined>)[name] ??
        refused[String(name)] ??
        // Otherwise an optional field would look as if it was left empty on purpose.
        (queue?.unfound.includes(String(name)) ? failureText(failure) : undefined) ??
        (disputed.includes(name) ? localize('changedMeanwhile') : undefined);
      const onChange = (given: unknown) => set({ [name]: readGiven(given, value) } as Partial<Values>);
      return {
        ...(typeof value === 'boolean' ? { checked: value } : { value }),
        onChange,
        error,
        ...(queue && {
          'data-field': name,
          'data-usual': !(name in unsaved) || undefined,
          'data-kept': queue.isKept(name) || undefined,
        }),
      } as FieldProps<Values[typeof name]>;
    },
    isDirty,
    isPending,
    queue,
    // Beside the button as well, as not every field can show its error.
    error: disputed.length > 0 ? new ExplainedError(localize('changedMeanwhile')) : failure,
    enter() {
      isClosed.current = false;
    },
    leave() {
      isClosed.current = true;
      // A dialog that is opened again while the data is still being read would begin with the last record.
      setTyping(recordWasRead);
      save.leave();
    },
    showErrors: () => setIsTried(true),
    submit(text = '', isByKeys = false) {
      if (isPending) return;
      setIsTried(true);
      const firstError = Object.values(check?.(values) ?? {}).find(Boolean);
      if (firstError && isByKeys) queue?.putAside(text, { reason: String(firstError), unfound: [] });
      if (firstError) return;
      if (queue) {
        const filledIn = input(unsaved, values);
        return queue.send(text, (slip) => save.send(filledIn, slip.lastPress, slip.text));
      }
      const sent = beginSave(typing, record, reported);
      // Keeps what the page has set in the same moment.
      setTyping(({ typed }) => ({ ...sent, typed }));
      if (sent.disputed.length === 0) save.press(input(unsaved, values));
    },
  };
}

/**
 * The key under which typed values are stored: the page, the fields' names, and what `input` returns besides the
 * fields, such as the record's id. Not the record's values, which may change.
 */
function storageNameOf<Values extends object>({
  name,
  record,
  input,
}: Pick<FormRules<Values, unknown, unknown>, 'name' | 'record' | 'input'>): string {
  const isOther = (field: string) => !(field in record || field === 'opened' || field === 'edited');
  const others = () => Object.entries(Object(input({}, record))).filter(([field]) => isOther(field));
  try {
    return storageKeyFor([window.location.pathname, Object.keys(record), name ?? others()]);
  } catch (error) {
    // Without a key nothing is stored, and the waiting records of two such forms would mix.
    console.error('A form whose input fails for empty fields needs a name.', error);
    return '';
  }
}

function readGiven(given: unknown, last: unknown): unknown {
  const target = (given as Given | null)?.currentTarget;
  if (target) return typeof last === 'boolean' ? (target as HTMLInputElement).checked : target.value;
  return given ?? (typeof last === 'string' ? '' : given);
}
