import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** By then a page has loaded, or never will. */
const LONGEST = 60_000;
/** What people do on a page; from then on it is theirs. */
const DEEDS = ['keydown', 'pointerdown', 'wheel'];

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
    if (isNewPage && !isTyping) area.focus({ preventScroll: true });
    if (navigation !== 'POP') {
      area.scrollTop = 0;
      return;
    }

    const top = places.current.get(location.key) ?? 0;
    return whileItLoads(area, () => {
      area.scrollTop = top;
      // Whoever goes on before the page is long enough comes back to the same place.
      places.current.set(location.key, top);
      if (isNewPage && document.activeElement === area) linkTo(left, area)?.focus({ preventScroll: true });
    });
  }, [location, navigation]);

  const notePlace = (top: number) => places.current.set(shown.current.key, top);
  return { content, notePlace };
}

/** The first one that is drawn: a row may hold another one for the phone. */
const linkTo = (pathname: string, area: HTMLElement) =>
  [...area.querySelectorAll('a')].find(
    (link) =>
      link.origin === window.location.origin &&
      link.pathname.endsWith(pathname) &&
      link.getClientRects().length > 0,
  );

/** Takes the step again with every frame, until somebody does something but press Retry. */
function whileItLoads(area: HTMLElement, step: () => void): () => void {
  const ended = new AbortController();
  const { signal } = ended;
  const end = () => ended.abort();
  const noteDeed = ({ target }: Event) => {
    if (!(target instanceof Element && target.closest('[role=alert]'))) end();
  };
  for (const deed of DEEDS) window.addEventListener(deed, noteDeed, { signal, capture: true, passive: true });
  // Without this the browser, too, moves a page that grows.
  area.style.overflowAnchor = 'none';
  signal.addEventListener('abort', () => area.style.removeProperty('overflow-anchor'));
  const start = performance.now();
  let reached = area.scrollTop;
  const go = () => {
    // A screen reader scrolls without any deed. A page that has become shorter is at its end.
    const isAtEnd = area.scrollTop + area.clientHeight > area.scrollHeight - 1;
    const hasScrolled = area.scrollTop !== reached && !isAtEnd;
    if (hasScrolled || performance.now() - start > LONGEST) end();
    if (signal.aborted) return;
    step();
    reached = area.scrollTop;
    requestAnimationFrame(go);
  };
  go();
  return end;
}
