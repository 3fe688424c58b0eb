import { setValue } from './setValue';
import { isDateOrTimeField } from './skipCalendarButtons';

function correct({ target }: Event): void {
  if (!(target instanceof HTMLInputElement) || !isDateOrTimeField(target)) return;
  const value = target.value.replace(/^00(?=\d\d-)/, '20');
  // A typing error such as 206 for 2026: with this limit forms refuse it. Only set now, as the arrow keys start from it.
  if (target.type === 'date' && value && value < '1900') target.min ||= '1900-01-01';
  if (value === target.value) return;
  setValue(target, value);
  target.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Without `max`, Chromium accepts years with six digits. */
function limitYear({ target }: Event): void {
  if (target instanceof HTMLInputElement && target.type === 'date' && !target.max) target.max = '9999-12-31';
}

/**
 * Browsers take a typed 08/01/26 for a day in the year 26. Corrected on blur and on Enter, as every year has only two
 * digits for a moment while it is typed.
 */
export function completeShortYears(): void {
  document.addEventListener('focusin', limitYear);
  document.addEventListener('focusout', correct, true);
  document.addEventListener('keydown', (event) => event.key === 'Enter' && correct(event), true);
}
