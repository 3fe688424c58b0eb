import { isTypedInParts } from './goPastDates';

/**
 * Ctrl and Enter send a form from each of its fields, also where Enter alone begins a new line. Enter alone does so where
 * browsers leave it out:
 * - in dates and times Safari keeps it for itself;
 * - while the button is off, a form that says itself what is missing (`data-tells`) has to hear of it.
 * A form with keys of its own, or a list that took a choice by them, has prevented the default.
 */
export function sendByEnter(): void {
  document.addEventListener('keydown', passClosedList, true);
  document.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, repeat, isComposing, defaultPrevented, target } = event;
    if (key !== 'Enter' || repeat || isComposing || defaultPrevented || !(target instanceof Element)) return;
    const form = target.closest('form');
    const button = form?.querySelector<HTMLButtonElement>('[type="submit"]');
    if (!form || !button) return;
    const tells = 'tells' in form.dataset;
    const isLeftOut =
      isTypedInParts(target) || (tells && button.disabled && target instanceof HTMLInputElement);
    if (!(ctrlKey || metaKey || isLeftOut)) return;
    event.preventDefault();
    // A field may read its text only when it is left, and the form holds what it has read from the next drawing on.
    target.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    setTimeout(() => {
      if (!button.disabled) form.requestSubmit(button);
      else if (tells) form.requestSubmit();
    });
  });
}

const CLOSED_LIST = '[readonly][aria-haspopup="listbox"][aria-expanded="false"]';

/** A list opens by every Enter, and would cover what the form has to say: only what stands around it hears of these. */
function passClosedList(event: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, target } = event;
  if (key !== 'Enter' || !(ctrlKey || metaKey)) return;
  if (!(target instanceof Element && target.matches(CLOSED_LIST))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  target.parentElement?.dispatchEvent(new KeyboardEvent('keydown', event));
}
