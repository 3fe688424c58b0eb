import { type RefObject, useEffect, useRef } from 'react';

/** Scrolls a strip sideways by mouse wheel if it overflows. */
export function useWheelHorizontalScroll<Strip extends HTMLElement>(enabled = true): RefObject<Strip | null> {
  const strip = useRef<Strip>(null);

  useEffect(() => {
    const element = strip.current;
    if (!element || !enabled) return;
    const scroll = (event: WheelEvent) => {
      const { deltaX, deltaY } = event;
      // Down means onward, which is leftward on right-to-left pages.
      const onward = getComputedStyle(element).direction === 'rtl' ? -deltaY : deltaY;
      const amount = Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : onward;
      if (element.scrollWidth <= element.clientWidth || amount === 0) return;
      event.preventDefault();
      element.scrollLeft += amount;
    };
    // React's own wheel listeners are passive and can't prevent the page from scrolling.
    element.addEventListener('wheel', scroll, { passive: false });
    return () => element.removeEventListener('wheel', scroll);
  }, [enabled]);

  return strip;
}
