import { useCallback, useState } from 'react';

const STEP = 30;

/**
 * How many entries of a long list are rendered: more follow when its end, an element with the returned ref, is scrolled
 * near.
 */
export function useInfiniteScroll(count: number) {
  const [shown, setShown] = useState(STEP);
  const end = useCallback((element: HTMLElement | null) => {
    if (!element) return;
    // `rootMargin` would not apply, as the list scrolls inside an element.
    const near = { scrollMargin: '800px' } as IntersectionObserverInit;
    const observer = new IntersectionObserver(([entry]) => {
      if (entry?.isIntersecting) setShown((now) => now + STEP);
    }, near);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return { shown: Math.min(shown, count), end: shown < count ? end : undefined };
}
