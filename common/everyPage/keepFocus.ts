const OFF = ':disabled, [inert], [inert] *';

/**
 * Browsers take the keyboard away from a control that is disabled, as a button is while it works, or inert, as a form is
 * while it is saved. It comes back with the control, unless somebody has gone elsewhere meanwhile.
 */
export function keepFocus(): void {
  let last: HTMLElement | null = null;
  document.addEventListener('focusin', ({ target }) => {
    last = target as HTMLElement;
  });
  document.addEventListener('focusout', ({ target }) => {
    if (target === last && !(target as HTMLElement).matches(OFF)) last = null;
  });
  const giveBack = () => {
    if (document.activeElement === document.body && !last?.matches(OFF)) last?.focus({ preventScroll: true });
  };
  new MutationObserver((changes) => {
    if (!changes.some(({ target }) => target.contains(last))) return;
    // A dialog that closes with the answer gives the keyboard to what opened it, a moment later and only if nobody has it.
    if (last?.closest('[role="dialog"]')) setTimeout(giveBack, 20);
    else giveBack();
  }).observe(document, { subtree: true, attributeFilter: ['disabled', 'inert'] });
}
