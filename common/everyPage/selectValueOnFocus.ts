/** Number fields and searched lists, where typing replaces the whole value. */
const isReplacedByTyping = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement &&
  (field.type === 'number' ||
    ['decimal', 'numeric'].includes(field.inputMode) ||
    'number' in field.dataset ||
    'searched' in field.dataset);

/**
 * Selects the value of these fields whenever they get the focus, as Tab does, and on Enter, so that typing replaces it.
 * Otherwise a 12 typed into "1.0000" makes 121.0000 or 1.000012.
 */
export function selectValueOnFocus(): void {
  /** The focused field, also while another window is active. */
  let current: EventTarget | null = null;
  /** The focused field, once it was clicked or typed into. */
  let editedField: EventTarget | null = null;
  /** A chosen name is always replaced, never corrected. */
  const isBeingEdited = (field: HTMLInputElement) =>
    field === editedField && field.dataset.searched !== 'chosen';
  let selectTimer = 0;
  document.addEventListener('focusin', ({ target: field }) => {
    // After a click, the click listener below selects the value.
    if (field !== current && isReplacedByTyping(field) && !field.matches(':active')) field.select();
    current = field;
  });
  document.addEventListener(
    'mousedown',
    ({ target: field }) => {
      // The press may begin to select a part of the text. If the text is still selected, browsers drag it instead, also
      // when the focus has moved on to a button.
      if (isReplacedByTyping(field) && !isBeingEdited(field)) getSelection()?.removeAllRanges();
    },
    // In the capture phase, as a field for several names stops the event.
    true,
  );
  document.addEventListener('input', ({ target }) => {
    editedField = target;
    clearTimeout(selectTimer);
  });
  document.addEventListener('keydown', ({ key, ctrlKey, metaKey, target: field, defaultPrevented }) => {
    // The form's own listener may have moved the focus already.
    if (key !== 'Enter' || field !== current || !isReplacedByTyping(field)) return;
    // Where a plain Enter doesn't submit, as in long forms and stock counts, it only selects a value that is invalid.
    const isKept = defaultPrevented && !ctrlKey && !metaKey;
    if (isKept && field.dataset.unread === undefined) return;
    // The form is being submitted. What is typed before it is reset is the next number, not the end of this one.
    editedField = null;
    field.select();
  });
  document.addEventListener('focusout', ({ target }) => {
    // When another window becomes active, the field keeps the focus, and typing goes on afterwards.
    if (target === document.activeElement) return;
    editedField = current = null;
    clearTimeout(selectTimer);
  });
  document.addEventListener('click', ({ target: field }) => {
    if (!isReplacedByTyping(field) || isBeingEdited(field)) return;
    editedField = field;
    // A part of the text was selected, to be changed.
    if (field.selectionStart !== field.selectionEnd) return;
    field.select();
    // Number fields with steppers move the caret just after the click. Typing cancels this.
    selectTimer = window.setTimeout(() => field.select());
  });
}
