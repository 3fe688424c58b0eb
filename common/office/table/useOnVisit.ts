import { useEffect, useRef } from 'react';

/** Reads again what belongs to a list when somebody comes to it while it is open; `visits` is the address's count. */
export function useOnVisit(visits: number, read: () => void): void {
  const seen = useRef(visits);
  useEffect(() => {
    if (seen.current === visits) return;
    seen.current = visits;
    read();
  });
}
