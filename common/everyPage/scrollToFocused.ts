/**
 * Scrolls to the element that Tab has reached. Safari's own scrolling ignores `scroll-margin`, so that the element may
 * stay hidden behind a sticky header or footer.
 */
export function scrollToFocused(): void {
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Tab') return;
    // Once the focus has moved.
    requestAnimationFrame(() => document.activeElement?.scrollIntoView({ block: 'nearest' }));
  });
}
