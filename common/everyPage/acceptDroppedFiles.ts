/** The file input for a drop target: a button that opens the file dialog has its hidden input just before it. */
function fieldAt(target: Element | null): HTMLInputElement | null {
  if (target?.closest(':disabled, [inert]')) return null;
  for (let at = target; at; at = at.parentElement) {
    const field = at.previousElementSibling;
    if (field instanceof HTMLInputElement && field.type === 'file') return field;
  }
  return null;
}

/** Chooses a file that is dropped onto a file field. Anywhere else browsers would open it in place of the page. */
export function acceptDroppedFiles(): void {
  for (const kind of ['dragover', 'drop'] as const) {
    document.addEventListener(kind, (event) => {
      const { dataTransfer, defaultPrevented } = event;
      // In Firefox the target may be a text node.
      const target = event.target instanceof Text ? event.target.parentElement : (event.target as Element);
      if (!dataTransfer?.types.includes('Files') || defaultPrevented) return;
      // Browsers handle drops on a native file input.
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
