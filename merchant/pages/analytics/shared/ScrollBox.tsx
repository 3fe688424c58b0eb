import type { ReactNode } from 'react';

interface ScrollBoxProps {
  className: string | undefined;
  children: ReactNode;
  openAt?: (box: HTMLDivElement | null) => void;
}

/** A part of the page that scrolls by itself, also by keyboard. */
export const ScrollBox = ({ className, children, openAt }: ScrollBoxProps) => (
  // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls has to be reached
  <div className={className} tabIndex={0} ref={openAt}>
    {children}
  </div>
);
