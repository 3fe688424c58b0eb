import type { ReactNode } from 'react';

interface ScrollBoxProps {
  className: string | undefined;
  children: ReactNode;
  setInitialScroll?: (box: HTMLDivElement | null) => void;
}

/** A part of the page that scrolls by itself, also by keyboard. */
export const ScrollBox = ({ className, children, setInitialScroll }: ScrollBoxProps) => (
  // biome-ignore lint/a11y/noNoninteractiveTabindex: makes the box scrollable by keyboard
  <div className={className} tabIndex={0} ref={setInitialScroll}>
    {children}
  </div>
);
