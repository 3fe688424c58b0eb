import { useCallback } from 'react';
import { useSearchParams } from 'react-router';

/** State in a query parameter, which survives a reload and Back. */
export function useQueryParameter(name: string) {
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
