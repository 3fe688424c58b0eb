import { ActionIcon, useDirection } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useState } from 'react';
import classes from './ScrollStrip.module.css';
import { useWheelHorizontalScroll } from './useWheelHorizontalScroll';
import { useLocalize } from './words';

const STEP = 200;
/** Width of the faded ends on phones, in pixels. */
const FADE = 32;

interface ScrollStripProps {
  children: ReactNode;
  /** An arrow is disabled if its end is at most this many pixels away. */
  tolerance?: number;
  /** Any text that changes with the open tab, which is then scrolled into view. */
  current?: string;
  /** For a strip that mostly fits: its arrows show only when there is something to scroll. */
  hasQuietArrows?: boolean;
  className?: string;
}

/** One line of tabs that scrolls sideways: by wheel, by touch and, on the desktop, by two arrows at its end. */
export function ScrollStrip({
  children,
  tolerance = 0,
  current = '',
  hasQuietArrows = false,
  className,
}: ScrollStripProps) {
  const localize = useLocalize();
  const isRtl = useDirection().dir === 'rtl';
  const stripRef = useWheelHorizontalScroll<HTMLDivElement>();
  const [more, setMore] = useState({ before: false, after: false });

  const measure = useCallback(() => {
    const strip = stripRef.current;
    if (!strip) return;
    // `scrollLeft` is negative on right-to-left pages.
    const scrolled = Math.abs(strip.scrollLeft);
    const before = scrolled > tolerance;
    const after = scrolled + strip.clientWidth < strip.scrollWidth - Math.max(tolerance, 1);
    setMore((last) => (last.before === before && last.after === after ? last : { before, after }));
  }, [stripRef, tolerance]);

  // After every render, as the tabs may have changed.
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
    // `scrollIntoView` would also scroll the page vertically.
    const frame = strip.getBoundingClientRect();
    const { left, right } = tab.getBoundingClientRect();
    strip.scrollLeft += Math.min(left - FADE - frame.left, 0) || Math.max(right + FADE - frame.right, 0);
  }, [stripRef, current]);

  const arrow = (toLeft: boolean) => (
    <ActionIcon
      size="input-xs"
      // By keyboard, focusing the next tab scrolls.
      tabIndex={-1}
      aria-label={localize(toLeft ? 'scrollLeft' : 'scrollRight')}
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
        // Hidden arrows keep their space: the strip might fit without them, and they would flicker.
        style={{ visibility: hasQuietArrows && !more.before && !more.after ? 'hidden' : undefined }}
      >
        {arrow(true)}
        {arrow(false)}
      </div>
    </div>
  );
}
