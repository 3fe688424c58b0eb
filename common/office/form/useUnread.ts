import { type FormEvent, type RefObject, useEffect } from 'react';

/**
 * For a field that keeps a text which it cannot read, or not find. Its form is not sent meanwhile: the browser asks each
 * field before it sends a form, so that no page has to. Only a form that does without the browser's questions
 * (`noValidate`) asks `leadToUnread` itself, as `FormFrame` does.
 */
export function useUnread(field: RefObject<HTMLElement | null>, isUnread: boolean) {
  useEffect(() => {
    if (field.current instanceof HTMLInputElement) field.current.setCustomValidity(isUnread ? 'unread' : '');
  }, [field, isUnread]);
  return {
    'data-unread': isUnread || undefined,
    onInvalid(event: FormEvent<HTMLInputElement>) {
      const { currentTarget } = event;
      if (!currentTarget.validity.customError) return;
      // The field itself says what is wrong, so the browser's bubble is not needed. The first of several wrong fields
      // gets the focus.
      event.preventDefault();
      if (currentTarget.form?.querySelector('input:invalid') === currentTarget) currentTarget.focus();
    },
  };
}

/** Leads to the first field that holds what it cannot read, if there is one; of such `fields` as are asked for. */
export function leadToUnread(form: ParentNode = document, fields = 'input'): boolean {
  const field = form.querySelector<HTMLElement>(`${fields}[data-unread]`);
  field?.focus();
  return field !== null;
}
