import { isDateOrTimeField } from './skipCalendarButtons';

const IS_SAFARI = navigator.vendor.startsWith('Apple');

/**
 * Ctrl+Enter submits a form from each of its fields, also where Enter alone begins a new line. Enter alone does so where
 * browsers leave it out:
 * - in date and time fields, where Safari handles it differently;
 * - while the button is disabled, for forms that show themselves what is missing (`data-tells`).
 * A form or list that has handled the key itself has prevented the default.
 */
export function submitOnEnter(): void {
  document.addEventListener('keydown', passClosedList, true);
  document.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, repeat, isComposing, defaultPrevented, target } = event;
    if (key !== 'Enter' || repeat || isComposing || defaultPrevented || !(target instanceof Element)) return;
    // A table's row can't contain a form: its fields and button name theirs.
    const form = (target as HTMLInputElement).form ?? target.closest('form');
    const button = [...(form?.elements ?? [])].find((one) => one.matches('[type="submit"]'));
    if (!form || !(button instanceof HTMLButtonElement)) return;
    const showsMissing = 'tells' in form.dataset;
    // Elsewhere a date field has a calendar button within it, which Enter opens.
    const isLeftOutByBrowser = isDateOrTimeField(target)
      ? IS_SAFARI
      : showsMissing && button.disabled && target instanceof HTMLInputElement;
    if (!(ctrlKey || metaKey || isLeftOutByBrowser)) return;
    event.preventDefault();
    // Some fields parse their text on blur, and the form has the result after the next render.
    target.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    queueMicrotask(() => {
      if (!button.disabled) form.requestSubmit(button);
      else if (showsMissing) form.requestSubmit();
    });
  });
}

const CLOSED_LIST = '[readonly][aria-haspopup="listbox"][aria-expanded="false"]';

/**
 * Keeps Ctrl+Enter from opening a closed select, whose list would cover the form's messages: only its parents get the
 * event.
 */
function passClosedList(event: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, target } = event;
  if (key !== 'Enter' || !(ctrlKey || metaKey)) return;
  if (!(target instanceof Element && target.matches(CLOSED_LIST))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  target.parentElement?.dispatchEvent(new KeyboardEvent('keydown', event));
}
