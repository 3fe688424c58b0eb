import { ActionIcon, useDirection } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useState } from 'react';
import classes from './ScrollStrip.module.css';
import { useWheelHorizontalScroll } from './useWheelHorizontalScroll';
import { useSay } from './words';

const STEP = 200;
/** On the phone the ends of the strip fade out. */
const FADE = 32;

interface ScrollStripProps {
  children: ReactNode;
  /** How many pixels may be left at either end before its arrow goes off. */
  tolerance?: number;
  /** A text that changes with the tab that is open, so that whoever comes by a link sees where they are. */
  current?: string;
  /** For a strip that mostly fits: its arrows show only when there is something to scroll. */
  hasQuietArrows?: boolean;
  className?: string;
}

/** One line of tabs that scrolls sideways: by wheel, by touch and, on the desk, by two arrows at its end. */
export function ScrollStrip({
  children,
  tolerance = 0,
  current = '',
  hasQuietArrows = false,
  className,
}: ScrollStripProps) {
  const say = useSay();
  const isRtl = useDirection().dir === 'rtl';
  const stripRef = useWheelHorizontalScroll<HTMLDivElement>();
  const [more, setMore] = useState({ before: false, after: false });

  const measure = useCallback(() => {
    const strip = stripRef.current;
    if (!strip) return;
    // Right-to-left strips count their way from the start below zero.
    const way = Math.abs(strip.scrollLeft);
    const before = way > tolerance;
    const after = way + strip.clientWidth < strip.scrollWidth - Math.max(tolerance, 1);
    setMore((last) => (last.before === before && last.after === after ? last : { before, after }));
  }, [stripRef, tolerance]);

  // After every drawing, since other tabs take other room.
  useLayoutEffect(measure);
  useEffect(() => {
    const observer = new ResizeObserver(measure);
    if (stripRef.current) observer.observe(stripRef.current);
    return () => observer.disconnect();
  }, [stripRef, measure]);

  useEffect(() => {
    const strip = stripRef.current;
    const tab = strip?.querySelector('[aria-current]');
    if (!current || !strip || !tab) return;
    // The browser's own way would also move the page up or down to it.
    const frame = strip.getBoundingClientRect();
    const { left, right } = tab.getBoundingClientRect();
    strip.scrollLeft += Math.min(left - FADE - frame.left, 0) || Math.max(right + FADE - frame.right, 0);
  }, [stripRef, current]);

  const arrow = (toLeft: boolean) => (
    <ActionIcon
      size="input-xs"
      // The keyboard scrolls by going to the next tab.
      tabIndex={-1}
      aria-label={say(toLeft ? 'scrollLeft' : 'scrollRight')}
      disabled={!(toLeft === isRtl ? more.after : more.before)}
      onClick={() => stripRef.current?.scrollBy({ left: toLeft ? -STEP : STEP, behavior: 'smooth' })}
    >
      {toLeft ? <IconChevronLeft size={18} stroke={1.6} /> : <IconChevronRight size={18} stroke={1.6} />}
    </ActionIcon>
  );

  return (
    <div className={classes.frame}>
      <div
        ref={stripRef}
        className={`${classes.strip} ${className ?? ''}`}
        data-more={more.after || undefined}
        onScroll={measure}
      >
        {children}
      </div>
      <div
        className={classes.arrows}
        dir="ltr"
        // They keep their room, or hiding them could make the strip fit.
        style={{ visibility: hasQuietArrows && !more.before && !more.after ? 'hidden' : undefined }}
      >
        {arrow(true)}
        {arrow(false)}
      </div>
    </div>
  );
}
