const PARTED = ['date', 'time', 'datetime-local', 'month', 'week'];

/**
 * Dialogs lead Tab themselves, and look a moment after a date field whether it has gone to the next one. On a busy
 * computer somebody is further by then, would be taken back, and type into the wrong field. So browsers lead it from
 * there, as they do on pages: no dialog ends with a date.
 */
export function goPastDates(): void {
  // Dialogs listen at the document.
  document.documentElement.addEventListener('keydown', (event) => {
    const { key, target } = event;
    if (key === 'Tab' && target instanceof HTMLInputElement && PARTED.includes(target.type))
      event.stopPropagation();
  });
}
