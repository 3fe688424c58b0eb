import { plainNumber } from '../values/latinDigits';
import { setValue } from './setValue';

const FOR_NUMBERS = ['tel', 'numeric', 'decimal'];

/** Returns whether anything had to be changed. */
function correct(field: EventTarget | null): boolean {
  if (!(field instanceof HTMLInputElement)) return false;
  const isNumber =
    'number' in field.dataset || [field.type, field.inputMode].some((one) => FOR_NUMBERS.includes(one));
  if (!isNumber) return false;
  const text = plainNumber(field.value);
  if (text === field.value) return false;
  const caret = plainNumber(field.value.slice(0, field.selectionStart ?? undefined)).length;
  setValue(field, text);
  field.setSelectionRange(caret, caret);
  return true;
}

/**
 * Turns the digits of other scripts into 0 to 9 in fields for phones and amounts, as users don't switch their
 * keyboard after typing a name in Bengali.
 */
export function convertTypedDigits(): void {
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
