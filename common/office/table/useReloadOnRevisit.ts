import { useEffect, useRef } from 'react';

/** Reads a list's data again when it is opened again while it is shown; `visits` comes from `useListAddress`. */
export function useReloadOnRevisit(visits: number, read: () => void): void {
  const seen = useRef(visits);
  useEffect(() => {
    if (seen.current === visits) return;
    seen.current = visits;
    read();
  });
}
