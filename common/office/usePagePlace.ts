import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** How long a page may take to grow as far as it was. */
const PATIENCE = 1000;

/**
 * Everything that is gone to starts at its top; on the way back a page is where it was left, and the keyboard at the first
 * link to the page that was left. Any other new page has the keyboard itself, which would otherwise stay with a link that
 * is gone. A page that only rewrites its own address, as filters do, or lays a drawer over itself, stays where it is.
 */
export function usePagePlace() {
  const content = useRef<HTMLElement>(null);
  const location = useLocation();
  const navigation = useNavigationType();
  const shown = useRef(location);
  const places = useRef(new Map<string, number>());

  useLayoutEffect(() => {
    const left = shown.current.pathname;
    const isNewPage = left !== location.pathname;
    const isSameAddress = !isNewPage && shown.current.search === location.search;
    const isSame =
      shown.current === location ||
      (navigation === 'REPLACE' && !isNewPage) ||
      (navigation === 'PUSH' && isSameAddress);
    shown.current = location;
    const area = content.current;
    if (isSame || !area) return;
    const isTyping = document.activeElement?.matches('input, textarea');
    const isBack = navigation === 'POP';
    if (isNewPage && !isTyping) area.focus({ preventScroll: true });
    const stopLooking = isBack && isNewPage ? focusLinkTo(left, area) : undefined;
    const stopScrolling = scrollTo(area, (isBack && places.current.get(location.key)) || 0);
    return () => {
      stopLooking?.();
      stopScrolling();
    };
  }, [location, navigation]);

  const notePlace = (top: number) => places.current.set(shown.current.key, top);
  return { content, notePlace };
}

/** Lists draw their rows in steps: until the link is there the page has the keyboard, unless somebody has gone on. */
function focusLinkTo(pathname: string, area: HTMLElement): () => void {
  let frame = 0;
  let end = 0;
  let known = -1;
  const look = () => {
    if (document.activeElement !== area) return;
    const links = [...area.querySelectorAll('a')];
    if (links.length > known) end = performance.now() + PATIENCE;
    known = links.length;
    links.find((link) => link.pathname.endsWith(pathname))?.focus({ preventScroll: true });
    if (performance.now() < end) frame = requestAnimationFrame(look);
  };
  look();
  return () => cancelAnimationFrame(frame);
}

/** Goes as far as the page reaches, and on as long as it grows. */
function scrollTo(area: HTMLElement, top: number): () => void {
  let frame = 0;
  let end = 0;
  let reached = -1;
  const go = () => {
    area.scrollTop = top;
    if (area.scrollTop > reached) end = performance.now() + PATIENCE;
    reached = area.scrollTop;
    if (reached < top - 1 && performance.now() < end) frame = requestAnimationFrame(go);
  };
  go();
  return () => cancelAnimationFrame(frame);
}
