import { type RefObject, useLayoutEffect, useRef } from 'react';
import { useLocation } from 'react-router';

/** The first visible row, and its distance from the table's top edge. */
interface Place {
  row: number;
  top: number;
}

/** By history entry. Not in pixels alone: rows that were never in view only have an estimated height. */
const places = new Map<string, Place>();

const topOf = (row: Element, area: Element) =>
  row.getBoundingClientRect().top - area.getBoundingClientRect().top;

function placeIn(area: HTMLElement): Place | undefined {
  const rows = [...area.querySelectorAll<HTMLElement>('tr[data-place]')];
  const head = area.querySelector('thead')?.clientHeight ?? 0;
  const first = rows.find((row) => topOf(row, area) + row.clientHeight > head);
  return first && { row: Number(first.dataset.place), top: topOf(first, area) };
}

/** Restores a list's scroll position after Back, as soon as its rows are there. */
export function useListScrollPosition(area: RefObject<HTMLElement | null>): void {
  const { key } = useLocation();
  const wanted = useRef(places.get(key));

  useLayoutEffect(() => {
    const element = area.current;
    const table = element?.firstElementChild;
    if (!element || !table) return;

    const goOn = () => {
      const place = wanted.current;
      const row = place && element.querySelector(`tr[data-place="${place.row}"]`);
      if (!row) return;
      element.scrollTop += topOf(row, element) - place.top;
      if (Math.abs(topOf(row, element) - place.top) < 2) wanted.current = undefined;
    };
    // The table grows while its rows are rendered in steps, and again when they come into view.
    const observer = new ResizeObserver(goOn);
    observer.observe(table);

    // Scrolling by the user ends it.
    const takeOver = () => {
      wanted.current = undefined;
    };
    element.addEventListener('wheel', takeOver, { passive: true });
    element.addEventListener('pointerdown', takeOver);
    return () => {
      observer.disconnect();
      element.removeEventListener('wheel', takeOver);
      element.removeEventListener('pointerdown', takeOver);
      // A layout effect's cleanup runs before the table is removed.
      const place = element.scrollTop > 0 ? placeIn(element) : undefined;
      if (place) places.set(key, place);
      else if (!wanted.current) places.delete(key);
    };
  }, [area, key]);
}
