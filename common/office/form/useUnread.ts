import { type FormEvent, type RefObject, useEffect } from 'react';

/** Was pressed while a typed name was still looked for: it counts as soon as that is found. */
let pressed: HTMLButtonElement | null = null;
/** Whoever does something else meanwhile presses again. */
const forgetPress = () => {
  pressed = null;
};

/**
 * For a field that keeps a text which it cannot read, or not find. Its form is not sent meanwhile: the browser asks each
 * field before it sends a form, so that no page has to. Only a form that does without the browser's questions
 * (`noValidate`) asks `leadToUnread` itself, as `FormFrame` does. `isComing`: it will be read without anybody's help.
 */
export function useUnread(field: RefObject<HTMLElement | null>, isUnread: boolean, isComing = false) {
  useEffect(() => {
    if (field.current instanceof HTMLInputElement) field.current.setCustomValidity(isUnread ? 'unread' : '');
  }, [field, isUnread]);
  useEffect(() => {
    if (!isComing) return;
    const deeds = ['keydown', 'input', 'pointerdown'];
    for (const deed of deeds) document.addEventListener(deed, forgetPress, true);
    return () => {
      for (const deed of deeds) document.removeEventListener(deed, forgetPress, true);
    };
  }, [isComing]);
  useEffect(() => {
    const button = pressed;
    if (isComing || !button?.form?.contains(field.current)) return;
    forgetPress();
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
      if (currentTarget.form?.querySelector('input:invalid') === currentTarget) leadTo(currentTarget);
    },
  };
}

function leadTo(field: HTMLInputElement, submitter = document.activeElement): void {
  const buttons = [...(field.form?.querySelectorAll<HTMLButtonElement>('[type="submit"]') ?? [])];
  // Enter presses the first one.
  const button = buttons.find((one) => one === submitter) ?? buttons[0];
  if (field.dataset.unread === 'coming' && button) pressed = button;
  else field.focus();
}

/** In place of a press that came before the field could name what it has found. */
export function leadToFound(field: HTMLElement | null): void {
  if (!pressed?.form?.contains(field)) return;
  forgetPress();
  field?.focus();
}

/**
 * Leads to the first field that holds what it cannot read, if there is one; of such `fields` as are asked for. `sending` is
 * the form's event, which knows the pressed button: Safari doesn't give that the focus.
 */
export function leadToUnread(sending?: FormEvent<HTMLFormElement>, fields = 'input'): boolean {
  const form = sending?.currentTarget ?? document;
  const field = form.querySelector<HTMLInputElement>(`${fields}[data-unread]`);
  if (field) leadTo(field, (sending?.nativeEvent as SubmitEvent | undefined)?.submitter ?? undefined);
  return field !== null;
}
