/**
 * Ctrl and Enter send a form from each of its fields, also where Enter alone begins a new line. A form with keys of its
 * own, or a list that took a choice by them, has prevented the default.
 */
export function sendByKeys(): void {
  document.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, repeat, isComposing, defaultPrevented, target } = event;
    if (key !== 'Enter' || !(ctrlKey || metaKey) || repeat || isComposing || defaultPrevented) return;
    if (!(target instanceof Element)) return;
    const form = target.closest('form');
    const button = form?.querySelector<HTMLButtonElement>('[type="submit"]');
    if (!button) return;
    event.preventDefault();
    // A field may read its text only when it is left, and the form holds what it has read from the next drawing on.
    target.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    setTimeout(() => {
      if (!button.disabled) form?.requestSubmit(button);
    });
  });
}
