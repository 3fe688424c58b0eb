import { type ReactNode, useEffect, useRef } from 'react';

interface RevealedProps {
  /** The id of what is shown: another one is brought into view again. */
  id: number;
  children: ReactNode;
}

/** Brings what a press has opened into view: it may stand a screen below the button. */
export function Revealed({ id, children }: RevealedProps) {
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again when something else has been opened
  useEffect(() => {
    box.current?.scrollIntoView({ block: 'nearest' });
  }, [id]);
  return (
    // The headers float over the page.
    <div ref={box} style={{ scrollMarginBlock: 84 }}>
      {children}
    </div>
  );
}
