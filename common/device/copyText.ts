/** Resolves to whether the text was copied. */
export async function copyText(text: string): Promise<boolean> {
  const copied = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  );
  return copied || copyWithTextarea(text);
}

/** Fallback where the clipboard API is missing, as on pages without HTTPS. */
export function copyWithTextarea(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.cssText = 'position:fixed;top:0;left:-9999px';
  // A dialog traps the focus, so the field has to be inside it.
  const dialogs = document.querySelectorAll('[role="dialog"]');
  const before = document.activeElement;
  (dialogs[dialogs.length - 1] ?? document.body).append(field);
  field.focus({ preventScroll: true });
  field.select();
  try {
    return document.execCommand('copy');
  } catch {
    return false;
  } finally {
    field.remove();
    if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  }
}
