import { type RefObject, useLayoutEffect, useRef } from 'react';
import { useLocation } from 'react-router';

/** The first visible row, and its distance from the table's top edge. */
interface ScrollPosition {
  row: number;
  top: number;
}

/** By history entry. Not in pixels alone: rows that were never in view only have an estimated height. */
const positions = new Map<string, ScrollPosition>();

const topOf = (row: Element, area: Element) =>
  row.getBoundingClientRect().top - area.getBoundingClientRect().top;

function readPosition(area: HTMLElement): ScrollPosition | undefined {
  const rows = [...area.querySelectorAll<HTMLElement>('tr[data-place]')];
  const head = area.querySelector('thead')?.clientHeight ?? 0;
  const first = rows.find((row) => topOf(row, area) + row.clientHeight > head);
  return first && { row: Number(first.dataset.place), top: topOf(first, area) };
}

/** Restores a list's scroll position after Back, as soon as its rows are there. */
export function useListScrollPosition(area: RefObject<HTMLElement | null>): void {
  const { key } = useLocation();
  const target = useRef(positions.get(key));

  useLayoutEffect(() => {
    const element = area.current;
    const table = element?.firstElementChild;
    if (!element || !table) return;

    const restore = () => {
      const position = target.current;
      const row = position && element.querySelector(`tr[data-place="${position.row}"]`);
      if (!row) return;
      element.scrollTop += topOf(row, element) - position.top;
      if (Math.abs(topOf(row, element) - position.top) < 2) target.current = undefined;
    };
    // The table grows while its rows are rendered in steps, and again when they come into view.
    const observer = new ResizeObserver(restore);
    observer.observe(table);

    // Scrolling by the user ends it.
    const cancelRestore = () => {
      target.current = undefined;
    };
    element.addEventListener('wheel', cancelRestore, { passive: true });
    element.addEventListener('pointerdown', cancelRestore);
    return () => {
      observer.disconnect();
      element.removeEventListener('wheel', cancelRestore);
      element.removeEventListener('pointerdown', cancelRestore);
      // A layout effect's cleanup runs before the table is removed.
      const position = element.scrollTop > 0 ? readPosition(element) : undefined;
      if (position) positions.set(key, position);
      else if (!target.current) positions.delete(key);
    };
  }, [area, key]);
}
