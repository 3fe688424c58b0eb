import { useEffect } from 'react';

/** Runs when the browser brings the page back as it was left, so that nothing stays marked as leaving. */
export function useRestoredPage(onRestored: () => unknown): void {
  useEffect(() => {
    const listen = ({ persisted }: PageTransitionEvent) => persisted && onRestored();
    window.addEventListener('pageshow', listen);
    return () => window.removeEventListener('pageshow', listen);
  }, [onRestored]);
}
