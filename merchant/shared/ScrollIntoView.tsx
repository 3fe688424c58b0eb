import { type ReactNode, useEffect, useRef } from 'react';

interface RevealedProps {
  /** The id of the content. It is scrolled into view again when the id changes. */
  id: number;
  children: ReactNode;
}

/** Scrolls content into view that was opened by a button, as it may be far below it. */
export function ScrollIntoView({ id, children }: RevealedProps) {
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another record is opened
  useEffect(() => {
    box.current?.scrollIntoView({ block: 'nearest' });
  }, [id]);
  return (
    // Leaves space for the sticky headers.
    <div ref={box} style={{ scrollMarginBlock: 84 }}>
      {children}
    </div>
  );
}
