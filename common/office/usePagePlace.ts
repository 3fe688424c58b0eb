import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** How long a page that is shorter than it was may take to grow again. */
const PATIENCE = 1000;

/**
 * Everything that is gone to starts at its top; on the way back a page is where it was left, and the keyboard at the link
 * that led away. Any other new page has the keyboard itself, which would otherwise stay with a link that is gone. A page
 * that only rewrites its own address, as filters do, or lays a drawer over itself, stays where it is.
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
    const wayThere = navigation === 'POP' ? linkTo(left, area) : undefined;
    if (isNewPage && !isTyping) (wayThere ?? area).focus({ preventScroll: true });
    return scrollTo(area, (navigation === 'POP' && places.current.get(location.key)) || 0);
  }, [location, navigation]);

  const notePlace = (top: number) => places.current.set(shown.current.key, top);
  return { content, notePlace };
}

const linkTo = (pathname: string, area: HTMLElement) =>
  [...area.querySelectorAll('a')].find((link) => link.pathname.endsWith(pathname));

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
