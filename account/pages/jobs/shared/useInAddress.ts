import { useCallback } from 'react';
import { useSearchParams } from 'react-router';

/** A choice that the address keeps: whoever comes back to the page, or loads it again, finds it as it was. */
export function useInAddress(name: string) {
  const [query, setQuery] = useSearchParams();
  const choose = useCallback(
    (value: string | number | null) =>
      setQuery(
        (now) => {
          if (value === null) now.delete(name);
          else now.set(name, String(value));
          return now;
        },
        { replace: true },
      ),
    [name, setQuery],
  );
  return [query.get(name), choose] as const;
}
