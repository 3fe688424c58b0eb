import { today } from '../../values/days';
import { differing, differs } from '../../values/differing';
import { isEqualExceptBlanks } from '../calls/mergeEdit';

/**
 * The state of a form: a record and the values typed over it, through typing, "Save", the response and reading the
 * record again.
 */
export interface Typing<Values> {
  /** Typed values, by field. All other fields show the record. */
  typed: Partial<Values>;
  /** What the record held when the typing in a field began, or when Save was pressed last. */
  seen: Partial<Values>;
  /** The values sent last. Without a response they may have been stored all the same. */
  pressed: Partial<Values>;
  /**
   * Fields with today's date as their default keep the date of the first request without a response, or of the
   * beginning of a count, also past midnight.
   */
  heldDays: Partial<Values>;
  /** The values saved last, until the page has read the record again. */
  saved: Partial<Values> | null;
  /** Typed fields that another user had changed when Save was clicked. */
  disputed: readonly (keyof Values)[];
}

export const startTyping = <Values>(typed: Partial<Values>): Typing<Values> => ({
  typed,
  seen: {},
  pressed: {},
  heldDays: {},
  saved: null,
  disputed: [],
});

/** The record with its `heldDays`; other default dates follow the calendar. */
const withHeldDays = <Values>({ heldDays }: Typing<Values>, record: Values): Values => ({
  ...record,
  ...pick(
    heldDays,
    daysOfToday(record).filter((name) => name in heldDays),
  ),
});

const daysOfToday = <Values>(record: Values) =>
  (Object.keys(record as object) as (keyof Values)[]).filter((name) => record[name] === today());

export const shownValues = <Values>(typing: Typing<Values>, record: Values): Values => ({
  ...withHeldDays(typing, record),
  ...typing.saved,
  ...typing.typed,
});

/** The typed values that differ from the record. */
export const unsavedValues = <Values>({ typed }: Typing<Values>, record: Values): Partial<Values> =>
  differing(typed, record);

export function applyTyping<Values>(
  typing: Typing<Values>,
  changes: Partial<Values>,
  record: Values,
  isSaving: boolean,
): Typing<Values> {
  const touched = (Object.keys(changes) as (keyof Values)[]).filter((name) => !(name in typing.typed));
  const typed = { ...typing.typed, ...changes };
  const shownRecord = withHeldDays(typing, record);
  const isTouched = ([name, value]: [string, unknown]) =>
    // Today's date counts as typed, also where it is the default: tomorrow the default is another one.
    value === today() || differs(value, shownRecord[name as keyof Values]);
  return {
    ...typing,
    // What is typed back to the record's own value is untouched again, unless that value is just being replaced.
    typed: isSaving
      ? typed
      : (Object.fromEntries(Object.entries(typed).filter(isTouched)) as Partial<Values>),
    seen: { ...typing.seen, ...pick(record, touched) },
  };
}

/**
 * For a click on "Save". `disputed` names the typed fields that another user has changed meanwhile: nothing may be
 * sent then, and the next press overwrites them. `reported`: fields whose conflict the service has reported already.
 */
export function beginSave<Values>(
  typing: Typing<Values>,
  record: Values,
  reported: readonly string[] = [],
): Typing<Values> {
  const { typed, seen, pressed } = typing;
  const unsaved = unsavedValues(typing, record);
  const names = Object.keys(unsaved) as (keyof Values & string)[];
  const disputed = names.filter(
    (name) =>
      // Initial values were not typed over a known value.
      name in seen &&
      !reported.includes(name) &&
      // A default date changes at midnight by itself.
      record[name] !== today() &&
      ![seen, pressed, unsaved].some((own) => isEqualExceptBlanks(record[name], own[name])),
  );
  return {
    ...holdDays(typing, record),
    seen: { ...seen, ...pick(record, names) },
    pressed: typed,
    disputed,
  };
}

export const holdDays = <Values>(typing: Typing<Values>, record: Values): Typing<Values> => ({
  ...typing,
  heldDays: { ...pick(record, daysOfToday(record)), ...typing.heldDays },
});

/** After a success: values typed during the request stay unsaved. */
export const finishSave = <Values>(typing: Typing<Values>): Typing<Values> => ({
  ...typing,
  typed: differing(typing.typed, typing.pressed),
  heldDays: {},
  saved: typing.pressed,
});

export const recordWasRead = <Values>(typing: Typing<Values>): Typing<Values> => ({ ...typing, saved: null });

const pick = <Values>(values: Partial<Values>, names: readonly (keyof Values)[]) =>
  Object.fromEntries(names.map((name) => [name, values[name]])) as Partial<Values>;
