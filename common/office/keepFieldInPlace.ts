/**
 * Keeps the focused field of a form in place when the content above it grows, by scrolling the page. The browsers' own
 * scroll anchoring only works once the page has been scrolled. Use it as a `ref` or in an effect; returns the
 * clean-up.
 */
export function keepFieldInPlace(form: HTMLElement | null): (() => void) | undefined {
  const scroller = form?.closest('main');
  const page = scroller?.firstElementChild;
  if (!form || !page) return undefined;
  scroller.style.overflowAnchor = 'none';
  const place = () => form.getBoundingClientRect().top + scroller.scrollTop;
  let last = place();
  const observer = new ResizeObserver(() => {
    const now = place();
    if (form.contains(document.activeElement)) scroller.scrollBy(0, now - last);
    last = now;
  });
  observer.observe(page);
  return () => {
    observer.disconnect();
    scroller.style.overflowAnchor = '';
  };
}
