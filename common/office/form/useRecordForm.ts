import { type ChangeEvent, useRef, useState } from 'react';
import { nameOf } from '../../sendOnce';
import { typedBefore } from '../../session/leftPage';
import { useKeptTyping } from '../../session/useKeptTyping';
import { ApiError } from '../calls/ApiError';
import type { Change } from '../calls/defineChange';
import { isAlike } from '../calls/mergeEdit';
import { useChange } from '../calls/useChange';
import { say } from '../words';

export interface FormRules<Values extends object, Input, Answer> {
  record: Values;
  /** What somebody had typed before the page was left, where a form keeps that. */
  typed?: Partial<Values> | undefined;
  change: Change<Input, Answer>;
  /** What is sent: `changed` holds only what differs from the record. */
  input(changed: Partial<Values>, values: Values): Input;
  /** What is wrong, by field; texts of the service for its own fields come by themselves. */
  check?(values: Values): { [Name in keyof Values]?: string | null | undefined };
  onSaved?(answer: Answer, sent: Input): void;
  /** For a page that also tells it elsewhere. */
  onFailure?(error: unknown): void;
  /** A form that makes one record after the other: what is typed after a save belongs to the next one. */
  staysOpen?: boolean;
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

export interface RecordForm<Values extends object> {
  values: Values;
  set(changes: Partial<Values>): void;
  field<Name extends keyof Values>(name: Name): FieldProps<Values[Name]>;
  isDirty: boolean;
  isPending: boolean;
  /** Of the last attempt to save. */
  error: unknown;
  submit(): void;
  /** For forms that keep what was typed while they are closed. */
  leave(): void;
}

/**
 * A form is a record and what was typed over it: untouched fields follow a new reading of the record, typed ones stay,
 * also when saving fails. When somebody else has changed a typed field since the typing began, the first press says so
 * and the second counts. Give it a `key` where another record may come into its place.
 */
export function useRecordForm<Values extends object, Input, Answer>(
  rules: FormRules<Values, Input, Answer>,
): RecordForm<Values> {
  const { record, change, input, check, onSaved } = rules;
  const name = () => nameOf([window.location.pathname, rules.record]);
  const [typed, setTyped] = useState<Partial<Values>>(() => rules.typed ?? typedBefore(name()) ?? {});
  /** What the typed fields held when the typing began. */
  const begun = useRef<Partial<Values>>({});
  const [disputed, setDisputed] = useState<readonly string[]>([]);
  /** Mistakes are told from the first attempt to save on. */
  const [isTried, setIsTried] = useState(false);
  const values: Values = { ...record, ...typed };
  const changed = differing(typed, record);
  useKeptTyping(name, () => (Object.keys(changed).length > 0 ? changed : undefined));
  const pressed = useRef<Partial<Values>>({});
  /** What they were typed over. A form that makes new records goes on with the same one after each save. */
  const pressedOver = useRef<Partial<Values>>({});
  /** It is saved, and the page still shows the reading from before; what has been typed since. */
  const sinceSaved = useRef<Partial<Values>>({});
  const [isOld, setIsOld] = useState(false);

  /** What was typed while it was being saved is still to be saved. */
  function dropSaved() {
    begun.current = { ...pressed.current };
    setTyped((now) => ({ ...differing(now, pressed.current), ...sinceSaved.current }));
  }
  const save = useChange(change, {
    isForm: rules.staysOpen ? 'staysOpen' : true,
    onDone(answer, sent, { reading }) {
      setIsTried(false);
      sinceSaved.current = {};
      if (reading) {
        setIsOld(true);
        void reading.then(() => {
          setIsOld(false);
          dropSaved();
        });
      } else dropSaved();
      onSaved?.(answer, sent);
    },
    onFailure: (error) => rules.onFailure?.(error),
  });
  const mistakes = isTried ? (check?.(values) ?? {}) : {};
  const refused = save.error instanceof ApiError ? save.error.fields : {};

  function set(changes: Partial<Values>) {
    for (const name of Object.keys(changes) as (keyof Values)[]) {
      if (!(name in typed)) begun.current[name] = record[name];
    }
    Object.assign(sinceSaved.current, changes);
    setDisputed((names) => names.filter((name) => !(name in changes)));
    // What is typed back to the record's own value is untouched again, unless that value is just being replaced.
    setTyped((now) => differing({ ...now, ...changes }, save.isPending || isOld ? {} : record));
  }

  /** Typed fields that somebody else has changed since. What an unanswered press of ours may have stored is ours. */
  const changedByOthers = () =>
    (Object.keys(changed) as (keyof Values & string)[]).filter(
      (name) =>
        name in begun.current &&
        // The service has said so itself.
        !(name in refused) &&
        ![begun, pressed, pressedOver].some(({ current }) => isAlike(record[name], current[name])) &&
        !isAlike(record[name], changed[name]),
    );

  return {
    values,
    set,
    field(name) {
      const value = values[name];
      const error =
        (mistakes as Record<keyof Values, string | undefined>)[name] ??
        refused[String(name)] ??
        (disputed.includes(String(name)) ? say('changedMeanwhile') : undefined);
      const onChange = (given: unknown) => set({ [name]: readGiven(given, value) } as Partial<Values>);
      return (
        typeof value === 'boolean' ? { checked: value, onChange, error } : { value, onChange, error }
      ) as FieldProps<Values[typeof name]>;
    },
    isDirty: Object.keys(changed).length > 0,
    isPending: save.isPending || isOld,
    error: save.error,
    leave: save.leave,
    submit() {
      if (save.isPending || isOld) return;
      setIsTried(true);
      if (Object.values(check?.(values) ?? {}).some(Boolean)) return;
      const others = changedByOthers();
      setDisputed(others);
      for (const name of Object.keys(changed) as (keyof Values)[]) begun.current[name] = record[name];
      if (others.length > 0) return;
      pressed.current = typed;
      pressedOver.current = record;
      save.press(input(changed, values));
    },
  };
}

const isSame = (one: unknown, other: unknown) =>
  Object.is(one, other) || JSON.stringify(one) === JSON.stringify(other);

/** The members of `one` that are not the same in `other`. */
function differing<Values extends object>(one: Partial<Values>, other: Partial<Values>): Partial<Values> {
  const entries = Object.entries(one).filter(([name, value]) => !isSame(value, other[name as keyof Values]));
  return Object.fromEntries(entries) as Partial<Values>;
}

function readGiven(given: unknown, last: unknown): unknown {
  const target = (given as Given | null)?.currentTarget;
  if (target) return typeof last === 'boolean' ? (target as HTMLInputElement).checked : target.value;
  return given ?? (typeof last === 'string' ? '' : given);
}
