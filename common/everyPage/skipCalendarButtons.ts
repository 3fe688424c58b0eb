import './skipCalendarButtons.css';

const PARTED = ['date', 'time', 'datetime-local', 'month', 'week'];

/** Date and time fields, which browsers split into parts with keyboard handling of their own. */
export const isDateOrTimeField = (field: EventTarget | null): boolean =>
  field instanceof HTMLInputElement && PARTED.includes(field.type);

/**
 * Tab leads from the last part of a date to the next field. Chromium would stop at the calendar's button in between, which
 * swallows what is typed there; the space bar opens the calendar from each part as well. Firefox still stops there, as no
 * page can hide its button.
 *
 * A dialog's focus trap doesn't handle Tab in a date field. It checks a moment later whether the focus has left the field,
 * and on a busy computer takes it back from the next one, where the user is typing by then. Without the trap the browser
 * moves the focus, so no dialog may end with a date field.
 */
export function skipCalendarButtons(): void {
  const page = document.documentElement;
  // The focus trap listens one level higher, on the document.
  page.addEventListener('keydown', (event) => {
    if (event.key !== 'Tab') return;
    if (isDateOrTimeField(event.target)) event.stopPropagation();
    // A hidden button can't get the focus, which moves right after this event. It is back before the next frame.
    page.toggleAttribute('data-tabbing', true);
    requestAnimationFrame(() => page.removeAttribute('data-tabbing'));
  });
}
