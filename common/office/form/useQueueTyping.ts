import { type FormEvent, type RefObject, useEffect, useLayoutEffect } from 'react';
import { keepFieldInPlace } from '../keepFieldInPlace';
import { localize } from '../words';
import { describeInvalidFields, focusInvalidField, isHalfTyped } from './useFieldValidity';
import type { RecordForm } from './useRecordForm';
import type { Slip } from './useSlips';
import { useSubmitDevice } from './useSubmitDevice';

/*
 * Only the fields themselves know what they show, such as the name of a chosen person, so it is read from the page:
 *
 * | attribute       | from               | meaning                                                                         |
 * | --------------- | ------------------ | ------------------------------------------------------------------------------- |
 * | `data-field`    | `form.field`       | the field's name among the form's values                                        |
 * | `data-usual`    | `form.field`       | it has the value of an empty form                                               |
 * | `data-kept`     | `form.field`       | the next record keeps its value                                                 |
 * | `data-searched` | `useSearch`        | it is searched by typing: a text without a match is not among the form's values |
 * | `data-unread`   | `useFieldValidity` | `true`: its text is invalid or has no match; `coming`: it is still looked up    |
 * |                 | other fields       | `kept`: its text is invalid, but among the form's values                        |
 */

const TYPED = 'input:not([type="hidden"], [type="file"], [type="checkbox"], [type="radio"]), textarea';
const CHOSEN = '[type="radio"]:checked';
/** Fields with invalid text or without a match whose record can be put aside. */
const MISTYPED = '[data-unread="kept"], [data-field][data-unread="true"]';

const textOf = (fields: readonly HTMLInputElement[]) =>
  fields
    .map(({ type, value, labels }) => (type === 'radio' ? labels?.[0]?.textContent : value)?.trim())
    .map((text) => text?.split('\n')[0])
    .filter(Boolean)
    .join(' · ');

/**
 * For a `FormFrame` whose form has a queue. People type one record after the other without looking up. So the focus
 * moves to the first field of the next one, and a submit by keyboard never leaves an invalid record in the form, where
 * it would mix with the next.
 */
export function useQueueTyping(
  element: RefObject<HTMLFormElement | null>,
  form: Pick<RecordForm<object>, 'submit'> & Partial<Pick<RecordForm<object>, 'queue' | 'showErrors'>>,
  isIncomplete: boolean,
) {
  const { queue } = form;
  const find = (fields: string) => [...(element.current?.querySelectorAll<HTMLInputElement>(fields) ?? [])];
  /** Label of a record that waits: the values that differ from an empty form, or all if none does. */
  const shownText = () => {
    const fields = find(`${TYPED}, ${CHOSEN}`);
    return textOf(fields.filter(({ dataset }) => !dataset.usual)) || textOf(fields);
  };
  const { device, isHeld, listeners } = useSubmitDevice(() => {
    const unread = find('[data-unread]');
    if (unread.every(({ dataset }) => dataset.field)) putAside(unread);
  });

  function putAside(unread: readonly HTMLInputElement[]) {
    const { reason, unfound } = describeInvalidFields(unread);
    queue?.putAside(shownText(), { reason: reason || localize('notSavedYet'), unfound });
  }

  /** Focuses the field in which a new record begins, or the wrong field of one that is edited again. */
  function leadToRecord() {
    const fields = find(TYPED).filter(({ readOnly }) => !readOnly);
    const empty = fields.filter(({ value }) => value === '');
    // The same field for each record, as people who don't look up rely on it.
    const start = empty.find(({ dataset }) => !dataset.kept) ?? fields[0];
    const [wrong = (isIncomplete && empty[0]) || fields[0]] = find('[aria-invalid="true"]');
    const field = queue?.editedId ? wrong : start;
    // On a phone the on-screen keyboard would cover what has just been saved.
    if (device.current !== 'touch') field?.focus();
    else if (queue?.editedId) field?.scrollIntoView({ block: 'center' });
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each record that comes into the form
  useLayoutEffect(() => {
    if (queue?.recordId) leadToRecord();
  }, [queue?.recordId]);

  // The last record may appear in a list above the form.
  const hasQueue = queue !== undefined;
  useEffect(() => (hasQueue ? keepFieldInPlace(element.current) : undefined), [element, hasQueue]);

  function submitByKeys(event: FormEvent<HTMLFormElement>) {
    const halfTyped = find('input').filter(isHalfTyped);
    const mistyped = [...find(MISTYPED), ...halfTyped];
    // Only waits for a name that is still being looked up, or for a field that can't be put aside with its record.
    isHeld.current = focusInvalidField(event, `input[data-unread]:not(${MISTYPED})`);
    if (isHeld.current) form.showErrors?.();
    else if (mistyped.length > 0) {
      putAside(mistyped);
      // The value of half a date is empty already, so resetting the form leaves what the field shows.
      for (const field of halfTyped) field.value = '';
    } else if (!isIncomplete) form.submit(shownText(), true);
    else {
      queue?.putAside(shownText(), { reason: localize('somethingMissing'), unfound: [] });
      // Also if nothing was put aside, as only kept values were filled in.
      leadToRecord();
    }
  }

  return {
    listeners,
    submit(event: FormEvent<HTMLFormElement>) {
      if (queue && device.current === 'keys') submitByKeys(event);
      // Checked before `isIncomplete`: a name that is still being looked up may be all that is missing.
      else if (focusInvalidField(event)) form.showErrors?.();
      else if (!isIncomplete) form.submit(shownText());
    },
    edit: (slip: Slip<object>) =>
      queue?.edit(slip, shownText(), describeInvalidFields(find(`${MISTYPED}, [data-field][data-unread]`))),
    remove(slip: Slip<object>) {
      queue?.remove(slip);
      // Pressed by keyboard: the focus is lost with the removed button.
      if (document.activeElement instanceof HTMLButtonElement) leadToRecord();
    },
  };
}
