import { plainNumber } from '../values/latinDigits';

const FOR_NUMBERS = ['tel', 'numeric', 'decimal'];

/** The browser's own setter. React replaces it for each field, and would then not notice the new text. */
const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set;

/** Whether there was anything to change. */
function correct(field: EventTarget | null): boolean {
  if (!(field instanceof HTMLInputElement)) return false;
  if (!FOR_NUMBERS.includes(field.type) && !FOR_NUMBERS.includes(field.inputMode)) return false;
  const text = plainNumber(field.value);
  if (text === field.value) return false;
  const caret = plainNumber(field.value.slice(0, field.selectionStart ?? undefined)).length;
  setValue?.call(field, text);
  field.setSelectionRange(caret, caret);
  return true;
}

/**
 * Fields for phone numbers and amounts take the digits of every keyboard: whoever has just written a name in Bengali
 * doesn't switch over for the number below it.
 */
export function takeEveryDigit(): void {
  document.addEventListener(
    'input',
    (event) => {
      if (!(event as InputEvent).isComposing) correct(event.target);
    },
    true,
  );
  document.addEventListener(
    'compositionend',
    ({ target }) => {
      if (correct(target)) target?.dispatchEvent(new Event('input', { bubbles: true }));
    },
    true,
  );
}
