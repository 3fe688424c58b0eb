const PARTED = ['date', 'time', 'datetime-local', 'month', 'week'];

/** Browsers let people type these part by part, with keys of their own. */
export const isTypedInParts = (field: EventTarget | null): boolean =>
  field instanceof HTMLInputElement && PARTED.includes(field.type);

/**
 * Dialogs lead Tab themselves, and look a moment after a date field whether it has gone to the next one. On a busy
 * computer somebody is further by then, would be taken back, and type into the wrong field. So browsers lead it from
 * there, as they do on pages: no dialog ends with a date.
 */
export function goPastDates(): void {
  // Dialogs listen at the document.
  document.documentElement.addEventListener('keydown', (event) => {
    if (event.key === 'Tab' && isTypedInParts(event.target)) event.stopPropagation();
  });
}
