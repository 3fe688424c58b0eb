import { useCallback, useState } from 'react';

const STEP = 30;

/**
 * How many entries of a long list are drawn: more as soon as one scrolls near its end, where an element with the given
 * ref stands.
 */
export function useShownInSteps(count: number) {
  const [shown, setShown] = useState(STEP);
  const end = useCallback((element: HTMLElement | null) => {
    if (!element) return;
    // The list scrolls inside something, not with the window.
    const near = { scrollMargin: '800px' } as IntersectionObserverInit;
    const observer = new IntersectionObserver(([entry]) => {
      if (entry?.isIntersecting) setShown((now) => now + STEP);
    }, near);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return { shown: Math.min(shown, count), end: shown < count ? end : undefined };
}
