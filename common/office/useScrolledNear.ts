import { useCallback, useState } from 'react';

/** Whether the element with the returned ref has been scrolled near. */
export function useScrolledNear() {
  const [isReached, setIsReached] = useState(false);
  const ref = useCallback((element: HTMLElement | null) => {
    if (!element) return;
    // `rootMargin` would not apply, as the list scrolls inside an element.
    const near = { scrollMargin: '200px' } as IntersectionObserverInit;
    const observer = new IntersectionObserver(([entry]) => {
      if (!entry?.isIntersecting) return;
      setIsReached(true);
      observer.disconnect();
    }, near);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return { isReached, ref };
}
