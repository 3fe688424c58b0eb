/**
 * What grows above a form moves the page's head, not the field that somebody is typing in. Some browsers do so themselves,
 * but only where the page has been scrolled. For a `ref`, or for an effect, which has to end it.
 */
export function keepPlace(form: HTMLElement | null): (() => void) | undefined {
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
