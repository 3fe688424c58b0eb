import { type ReactNode, useCallback, useRef } from 'react';

interface SteadyHeightProps {
  isLoading: boolean;
  children: ReactNode;
}

/** Stays as high as it was while it loads anew, so that nothing below moves from under a finger. */
export function SteadyHeight({ isLoading, children }: SteadyHeightProps) {
  const height = useRef(0);
  const watch = useCallback((box: HTMLDivElement | null) => {
    if (!box) return;
    const observer = new ResizeObserver(() => {
      height.current = box.offsetHeight;
    });
    observer.observe(box);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={watch} style={{ minHeight: isLoading ? height.current : undefined }}>
      {children}
    </div>
  );
}
