import { type RefObject, useEffect, useRef } from 'react';
import { useLocation } from 'react-router';

/** By history entry: how far its list was scrolled. */
const places = new Map<string, number>();

/** Whoever comes back to a list by Back finds it where they left it, as soon as enough of its rows are drawn. */
export function useListPlace(area: RefObject<HTMLElement | null>, drawnRows: number): void {
  const { key } = useLocation();
  const wanted = useRef(places.get(key) ?? 0);

  useEffect(() => {
    const element = area.current;
    if (!element) return;
    const note = () => {
      if (wanted.current === 0) places.set(key, element.scrollTop);
    };
    // Somebody's own scrolling is newer than what is remembered.
    const takeOver = () => {
      wanted.current = 0;
    };
    element.addEventListener('scroll', note, { passive: true });
    element.addEventListener('wheel', takeOver, { passive: true });
    element.addEventListener('pointerdown', takeOver);
    return () => {
      element.removeEventListener('scroll', note);
      element.removeEventListener('wheel', takeOver);
      element.removeEventListener('pointerdown', takeOver);
    };
  }, [area, key]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: tries again with every step of the drawing
  useEffect(() => {
    const element = area.current;
    if (!element || wanted.current === 0) return;
    element.scrollTop = wanted.current;
    if (Math.abs(element.scrollTop - wanted.current) < 2) wanted.current = 0;
  }, [area, drawnRows]);
}
