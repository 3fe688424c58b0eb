/**
 * Whoever moves by Tab sees what has the focus. Safari leaves it where a page's foot or head covers it: its own scrolling
 * knows no `scroll-margin`, this one does.
 */
export function revealFocused(): void {
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Tab') return;
    // Once the focus has moved.
    requestAnimationFrame(() => document.activeElement?.scrollIntoView({ block: 'nearest' }));
  });
}
