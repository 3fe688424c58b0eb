/** Numbers, and what is chosen in a searched list: typing takes its place. */
const isReplaced = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement &&
  (field.type === 'number' ||
    ['decimal', 'numeric'].includes(field.inputMode) ||
    'searched' in field.dataset);

/**
 * A number is selected when it gets the focus, wherever that comes from, as Tab does it, and by Enter: what is typed takes
 * its place. Otherwise a 12 typed into "1.0000" makes 121.0000 or 1.000012.
 */
export function selectFocused(): void {
  /** Has the focus, also while somebody looks into another window. */
  let current: EventTarget | null = null;
  /** Was clicked or typed into since. */
  let begun: EventTarget | null = null;
  /** Nobody corrects the letters of a chosen name. */
  const isBegun = (field: HTMLInputElement) => field === begun && field.dataset.searched !== 'chosen';
  let again = 0;
  document.addEventListener('focusin', ({ target: field }) => {
    // A press marks by itself what it is about.
    if (field !== current && isReplaced(field) && !field.matches(':active')) field.select();
    current = field;
  });
  document.addEventListener(
    'mousedown',
    ({ target: field }) => {
      // The press may be about to mark a part of it; browsers would drag what is selected, also where the keyboard has
      // gone on to a button.
      if (isReplaced(field) && !isBegun(field)) getSelection()?.removeAllRanges();
    },
    // On its way in: a field for several names lets no press out.
    true,
  );
  document.addEventListener('input', ({ target }) => {
    begun = target;
    clearTimeout(again);
  });
  document.addEventListener('keydown', ({ key, ctrlKey, metaKey, target: field, defaultPrevented }) => {
    // The form may have led to another field by now.
    if (key !== 'Enter' || field !== current || !isReplaced(field)) return;
    // In long forms and counts of stock a plain Enter sends nothing: only what cannot be read is to be typed anew.
    const isKept = defaultPrevented && !ctrlKey && !metaKey;
    if (isKept && field.dataset.unread === undefined) return;
    // It is on its way. What is typed before the form is empty again is the next number, not the end of this one.
    begun = null;
    field.select();
  });
  document.addEventListener('focusout', ({ target }) => {
    // Who looks into another window comes back to what was begun.
    if (target !== document.activeElement) begun = current = null;
  });
  document.addEventListener('click', ({ target: field }) => {
    if (!isReplaced(field) || isBegun(field)) return;
    begun = field;
    // Somebody has marked the part that is to change.
    if (field.selectionStart !== field.selectionEnd) return;
    field.select();
    // Number fields with steps move the caret a moment after the click. Whoever has typed by then is left alone.
    again = window.setTimeout(() => field.select());
  });
}
