import { useEffect } from 'react';

/**
 * Runs when the page is restored from the back/forward cache, such as to end the loading state of a link that led away.
 */
export function useRestoredPage(onRestored: () => unknown): void {
  useEffect(() => {
    const listen = ({ persisted }: PageTransitionEvent) => persisted && onRestored();
    window.addEventListener('pageshow', listen);
    return () => window.removeEventListener('pageshow', listen);
  }, [onRestored]);
}
