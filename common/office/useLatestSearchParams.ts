import { useState } from 'react';
import { useSearchParams } from 'react-router';

/**
 * `useSearchParams` for fields. The router may update the URL a moment later; until then the latest parameters count, or
 * a field would show its old value again while the user is typing. Replaces the history entry.
 */
export function useLatestSearchParams() {
  const [inUrl, setSearchParams] = useSearchParams();
  const [requested, setRequested] = useState<URLSearchParams | null>(null);
  // Already in the browser's URL, unless a link or Back has been used since.
  const isLatest = String(requested) === String(new URLSearchParams(window.location.search));

  function set(next: URLSearchParams) {
    setRequested(next);
    setSearchParams(next, { replace: true });
  }
  return [requested && isLatest ? requested : inUrl, set] as const;
}
