const PARTED = ['date', 'time', 'datetime-local', 'month', 'week'];

/** Date and time fields, which browsers split into parts with keyboard handling of their own. */
export const isTypedInParts = (field: EventTarget | null): boolean =>
  field instanceof HTMLInputElement && PARTED.includes(field.type);

/**
 * Keeps a dialog's focus trap from handling Tab in a date field. The trap checks a moment later whether the focus has
 * left the field, and on a busy computer takes it back from the next one, where somebody is typing by then. Without the
 * trap the browser moves the focus, so no dialog may end with a date field.
 */
export function goPastDates(): void {
  // The focus trap listens one level higher, on the document.
  document.documentElement.addEventListener('keydown', (event) => {
    if (event.key === 'Tab' && isTypedInParts(event.target)) event.stopPropagation();
  });
}
