import { type FormEvent, type RefObject, useEffect } from 'react';
import { localize } from '../words';

/** A submit button that was pressed while a name was looked up: the form is submitted when that has ended. */
let pressed: HTMLButtonElement | null = null;
/** Any other input cancels it. */
const cancelSubmit = () => {
  pressed = null;
};

/**
 * For a field that keeps invalid text, or a name without a match. The browser's own validation then holds its form
 * back. A form with `noValidate` has to call `focusInvalidField` itself, as `FormFrame` does. `isComing`: the name is still
 * being looked up.
 */
export function useFieldValidity(field: RefObject<HTMLElement | null>, isUnread: boolean, isComing = false) {
  useEffect(() => {
    if (field.current instanceof HTMLInputElement) field.current.setCustomValidity(isUnread ? 'unread' : '');
  }, [field, isUnread]);
  useEffect(() => {
    if (!isComing) return;
    const eventTypes = ['keydown', 'input', 'pointerdown'];
    for (const type of eventTypes) document.addEventListener(type, cancelSubmit, true);
    return () => {
      for (const type of eventTypes) document.removeEventListener(type, cancelSubmit, true);
    };
  }, [isComing]);
  useEffect(() => {
    const button = pressed;
    if (isComing || !button?.form?.contains(field.current)) return;
    cancelSubmit();
    button.form.requestSubmit(button);
  }, [field, isComing]);
  return {
    'data-unread': isComing ? 'coming' : isUnread || undefined,
    onInvalid(event: FormEvent<HTMLInputElement>) {
      const { currentTarget } = event;
      if (!currentTarget.validity.customError) return;
      // The field itself says what is wrong, so the browser's bubble is not needed. The first of several wrong fields
      // gets the focus.
      event.preventDefault();
      if (currentTarget.form?.querySelector('input:invalid') === currentTarget)
        focusOrAwaitMatch(currentTarget);
    },
  };
}

function focusOrAwaitMatch(field: HTMLInputElement, submitter = document.activeElement): void {
  const buttons = [...(field.form?.querySelectorAll<HTMLButtonElement>('[type="submit"]') ?? [])];
  // Enter uses the first submit button.
  const button = buttons.find((one) => one === submitter) ?? buttons[0];
  if (field.dataset.unread === 'coming' && button) pressed = button;
  else field.focus();
}

/** Cancels the waiting submit and focuses the field, so that the user first sees what it has found. */
export function cancelSubmitAndFocus(field: HTMLElement | null): void {
  if (!pressed?.form?.contains(field)) return;
  cancelSubmit();
  field?.focus();
}

/**
 * Half of a date or time, or an impossible one: its value is empty, so the form would save it as if nothing was typed.
 * Also a year with a missing digit, which `completeShortYears` marks.
 */
export const isHalfTyped = ({ disabled, type, value, validity }: HTMLInputElement) =>
  !disabled && (validity.badInput || (type === 'date' && validity.rangeUnderflow && value < '1900'));

/** The field's own error message, or the browser's. */
const reasonAt = (field: HTMLInputElement) =>
  document.getElementById(`${field.id}-error`)?.textContent ??
  (isHalfTyped(field) ? field.validationMessage : '');

/** The faults of a record that is put aside. */
export interface InvalidFields {
  reason: string;
  /** Searched fields with a text that has no match. The form's values don't contain that text. */
  unfound: readonly string[];
}

export function describeInvalidFields(fields: readonly HTMLInputElement[]): InvalidFields {
  const isSearched = ({ dataset }: HTMLInputElement) => 'searched' in dataset;
  const reasons = fields.map((field) =>
    isSearched(field)
      ? `${field.value}: ${reasonAt(field) || localize('somethingMissing')}`
      : reasonAt(field),
  );
  return {
    reason: reasons.join(' · '),
    unfound: fields.filter(isSearched).map(({ dataset }) => dataset.field ?? ''),
  };
}

/**
 * Focuses the first field with invalid text or a name without a match, and returns whether there is one. `fields`: a
 * selector to narrow it. `sending`: the submit event, for its `submitter`, as Safari doesn't focus a pressed button.
 */
export function focusInvalidField(sending?: FormEvent<HTMLFormElement>, fields = 'input'): boolean {
  const form = sending?.currentTarget ?? document;
  const isInvalid = (one: HTMLInputElement) => 'unread' in one.dataset || isHalfTyped(one);
  const field = [...form.querySelectorAll<HTMLInputElement>(fields)].find(isInvalid);
  if (field)
    focusOrAwaitMatch(field, (sending?.nativeEvent as SubmitEvent | undefined)?.submitter ?? undefined);
  if (field && isHalfTyped(field)) field.reportValidity();
  return field !== undefined;
}
