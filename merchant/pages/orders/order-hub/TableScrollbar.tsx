import { type RefObject, useEffect, useRef, useState } from 'react';
import classes from './TableScrollbar.module.css';

/**
 * Moves a wide table sideways while its own lower edge is out of sight. Stands directly behind the table's scroll
 * area and sticks to the bottom of the page.
 */
export function TableScrollbar({ area }: { area: RefObject<HTMLDivElement | null> }) {
  const bar = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState(0);

  useEffect(() => {
    const table = area.current;
    if (!table) return;
    const measure = () => setWidth(table.scrollWidth > table.clientWidth ? table.scrollWidth : 0);
    const follow = () => align(bar.current, table);
    const observer = new ResizeObserver(measure);
    for (const element of [table, ...table.children]) observer.observe(element);
    table.addEventListener('scroll', follow, { passive: true });
    // Its own bar would be a second one.
    table.style.scrollbarWidth = 'none';
    return () => {
      observer.disconnect();
      table.removeEventListener('scroll', follow);
    };
  }, [area]);

  return (
    <div
      ref={bar}
      className={classes.bar}
      hidden={width === 0}
      aria-hidden
      onScroll={(event) => align(area.current, event.currentTarget)}
    >
      <div style={{ width }} />
    </div>
  );
}

/** Where a part was last moved to by the other one. Its own scroll event comes a moment later and moves nothing. */
const echoes = new WeakMap<HTMLElement, number>();

function align(follower: HTMLElement | null, leader: HTMLElement) {
  const isEcho = echoes.get(leader) === leader.scrollLeft;
  echoes.delete(leader);
  if (isEcho || !follower || follower.scrollLeft === leader.scrollLeft) return;
  follower.scrollLeft = leader.scrollLeft;
  echoes.set(follower, follower.scrollLeft);
}
