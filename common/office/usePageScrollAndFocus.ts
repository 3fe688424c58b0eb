import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** Restoring ends after this time at the latest. */
const MAX_DURATION_MS = 60_000;
/** Input that ends the restoring. */
const INPUT_EVENTS = ['keydown', 'pointerdown', 'wheel'];

/**
 * Scroll position and focus after navigating. A new page starts at its top and gets the focus, which would otherwise
 * be lost with the pressed link. After Back the old position is restored, and the focus is on the first link to the
 * page that was left. Nothing moves when a page only changes its own address, as filters do, or opens a drawer.
 */
export function usePageScrollAndFocus() {
  const content = useRef<HTMLElement>(null);
  const location = useLocation();
  const navigation = useNavigationType();
  const shown = useRef(location);
  const scrollPositions = useRef(new Map<string, number>());

  useLayoutEffect(() => {
    const previousPath = shown.current.pathname;
    const isNewPage = previousPath !== location.pathname;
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

    const top = scrollPositions.current.get(location.key) ?? 0;
    return whileItLoads(area, () => {
      area.scrollTop = top;
      // Stored again, in case the page is left before it is long enough.
      scrollPositions.current.set(location.key, top);
      if (isNewPage && document.activeElement === area)
        linkTo(previousPath, area)?.focus({ preventScroll: true });
    });
  }, [location, navigation]);

  const saveScrollPosition = (top: number) => scrollPositions.current.set(shown.current.key, top);
  return { content, saveScrollPosition };
}

/** The first visible one: a row may contain another one for the phone. */
const linkTo = (pathname: string, area: HTMLElement) =>
  [...area.querySelectorAll('a')].find(
    (link) =>
      link.origin === window.location.origin &&
      link.pathname.endsWith(pathname) &&
      link.getClientRects().length > 0,
  );

/** Repeats `step` with every frame, until there is input other than a press of "Retry". */
function whileItLoads(area: HTMLElement, step: () => void): () => void {
  const ended = new AbortController();
  const { signal } = ended;
  const end = () => ended.abort();
  const handleInput = ({ target }: Event) => {
    if (!(target instanceof Element && target.closest('[role=alert]'))) end();
  };
  for (const type of INPUT_EVENTS)
    window.addEventListener(type, handleInput, { signal, capture: true, passive: true });
  // Turns off scroll anchoring, by which browsers move a page that grows.
  area.style.overflowAnchor = 'none';
  signal.addEventListener('abort', () => area.style.removeProperty('overflow-anchor'));
  const start = performance.now();
  let reached = area.scrollTop;
  const go = () => {
    // Screen readers scroll without such input. At the end of a page that has become shorter the browser itself has
    // scrolled.
    const isAtEnd = area.scrollTop + area.clientHeight > area.scrollHeight - 1;
    const hasScrolled = area.scrollTop !== reached && !isAtEnd;
    if (hasScrolled || performance.now() - start > MAX_DURATION_MS) end();
    if (signal.aborted) return;
    step();
    reached = area.scrollTop;
    requestAnimationFrame(go);
  };
  go();
  return end;
}
