/**
 * Scrolls to the element that Tab has reached. Safari's own scrolling ignores `scroll-margin` and leaves it behind a
 * page's foot or head.
 */
export function revealFocused(): void {
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Tab') return;
    // Once the focus has moved.
    requestAnimationFrame(() => document.activeElement?.scrollIntoView({ block: 'nearest' }));
  });
}
