/**
 * The first click into an amount selects it, as Tab does: what is typed takes its place. Otherwise a 12 typed into
 * "1.0000" makes 121.0000 or 1.000012.
 */
export function selectNumbers(): void {
  /** Was clicked or typed into since it has the focus, which dialogs give to a field by themselves. */
  let begun: EventTarget | null = null;
  document.addEventListener('input', ({ target }) => {
    begun = target;
  });
  document.addEventListener('focusout', ({ target }) => {
    // Who looks into another window comes back to what was begun.
    if (target !== document.activeElement) begun = null;
  });
  document.addEventListener('click', ({ target: field }) => {
    if (!(field instanceof HTMLInputElement) || field === begun) return;
    if (field.type !== 'number' && !['decimal', 'numeric'].includes(field.inputMode)) return;
    begun = field;
    // Somebody has marked the part that is to change.
    if (field.selectionStart !== field.selectionEnd) return;
    const { value } = field;
    field.select();
    // Number fields put the caret behind a minus a moment after the click.
    setTimeout(() => field.value === value && field.select());
  });
}
