import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** How long a page that is shorter than it was may take to grow again. */
const PATIENCE = 1000;

/**
 * Everything that is gone to starts at its top; on the way back a page is where it was left. A new page has the
 * keyboard, which would otherwise stay with a link that is gone. A page that only rewrites its own address, as filters
 * do, or lays a drawer over itself, stays where it is.
 */
export function usePagePlace() {
  const content = useRef<HTMLElement>(null);
  const location = useLocation();
  const navigation = useNavigationType();
  const shown = useRef(location);
  const places = useRef(new Map<string, number>());

  useLayoutEffect(() => {
    const isNewPage = shown.current.pathname !== location.pathname;
    const isSameAddress = !isNewPage && shown.current.search === location.search;
    const isSame =
      shown.current === location ||
      (navigation === 'REPLACE' && !isNewPage) ||
      (navigation === 'PUSH' && isSameAddress);
    shown.current = location;
    const area = content.current;
    if (isSame || !area) return;
    const isTyping = document.activeElement?.matches('input, textarea');
    if (isNewPage && !isTyping) area.focus({ preventScroll: true });
    return scrollTo(area, (navigation === 'POP' && places.current.get(location.key)) || 0);
  }, [location, navigation]);

  const notePlace = (top: number) => places.current.set(shown.current.key, top);
  return { content, notePlace };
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
