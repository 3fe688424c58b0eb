import { type ReactNode, useCallback, useRef } from 'react';

interface SteadyHeightProps {
  isLoading: boolean;
  children: ReactNode;
}

/** Keeps its height while it reloads, so that nothing below it moves. */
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
