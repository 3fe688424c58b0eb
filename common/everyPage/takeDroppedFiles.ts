/** The field that a file is dropped onto. What opens the computer's files has its hidden input before it. */
function fieldAt(target: Element | null): HTMLInputElement | null {
  if (target?.closest(':disabled, [inert]')) return null;
  for (let at = target; at; at = at.parentElement) {
    const field = at.previousElementSibling;
    if (field instanceof HTMLInputElement && field.type === 'file') return field;
  }
  return null;
}

/**
 * A file that is dropped onto a field for files is chosen there. Everywhere else browsers would open it in the place of the
 * page.
 */
export function takeDroppedFiles(): void {
  for (const kind of ['dragover', 'drop'] as const) {
    document.addEventListener(kind, (event) => {
      const { dataTransfer, defaultPrevented } = event;
      // Firefox may name a text.
      const target = event.target instanceof Text ? event.target.parentElement : (event.target as Element);
      if (!dataTransfer?.types.includes('Files') || defaultPrevented) return;
      // Browsers know what to do with a file there.
      if (target?.matches('input[type="file"]')) return;
      event.preventDefault();
      const field = fieldAt(target);
      dataTransfer.dropEffect = field ? 'copy' : 'none';
      const [first] = dataTransfer.files;
      if (kind === 'dragover' || !field || !first) return;
      const chosen = new DataTransfer();
      for (const file of field.multiple ? dataTransfer.files : [first]) chosen.items.add(file);
      field.files = chosen.files;
      field.dispatchEvent(new Event('change', { bubbles: true }));
    });
  }
}
