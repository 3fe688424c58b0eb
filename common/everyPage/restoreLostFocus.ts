const OFF = ':disabled, [inert], [inert] *';

/**
 * A control loses the focus when it gets disabled, as a button is while it works, or inert, as a form is while it is
 * saved. Or it never gets it, as a list reloads once Tab leaves its filter. This gives it back afterwards, unless
 * something else has the focus by then.
 */
export function restoreLostFocus(): void {
  let last: HTMLElement | null = null;
  document.addEventListener('focusin', ({ target }) => {
    last = target as HTMLElement;
  });
  document.addEventListener('focusout', ({ target, relatedTarget }) => {
    if (target === last && !(target as HTMLElement).matches(OFF)) last = relatedTarget as HTMLElement | null;
  });
  const restoreFocus = () => {
    if (document.activeElement === document.body && !last?.matches(OFF)) last?.focus({ preventScroll: true });
  };
  new MutationObserver((changes) => {
    if (!changes.some(({ target }) => target.contains(last))) return;
    // A dialog that closes now returns the focus to what opened it, a moment later and only if nothing else has it.
    if (last?.closest('[role="dialog"]')) setTimeout(restoreFocus, 20);
    else restoreFocus();
  }).observe(document, { subtree: true, attributeFilter: ['disabled', 'inert'] });
}
