/**
 * A click into an amount selects it, as Tab does: what is typed takes its place. Otherwise a 12 typed into "1.0000" makes
 * 121.0000 or 1.000012.
 */
export function selectNumbers(): void {
  let focused: Element | null = null;
  document.addEventListener(
    'pointerdown',
    () => {
      focused = document.activeElement;
    },
    true,
  );
  document.addEventListener('click', ({ target: field }) => {
    if (!(field instanceof HTMLInputElement) || field === focused) return;
    if (field.type !== 'number' && !['decimal', 'numeric'].includes(field.inputMode)) return;
    // Somebody has marked the part that is to change.
    if (field.selectionStart === field.selectionEnd) field.select();
  });
}
