import { useCallback, useEffect, useState } from 'react';
import { useLatest } from './useLatest';

export interface Loaded<Data> {
  /** What came last; it stays while it is read again, and when that fails. */
  data: Data | undefined;
  isLoading: boolean;
  /** Null while all is well. */
  error: unknown;
  reload(): Promise<void>;
  /** Puts in the place of the data, if there is any, what a change has made of it. */
  put(change: (data: Data | undefined) => Data | undefined): void;
}

/** What a page asks the service for when it opens. `load` has to be the same function at every drawing. */
export function useLoaded<Data>(load: () => Promise<Data>): Loaded<Data> {
  const latest = useLatest();
  const [data, setData] = useState<Data>();
  const [{ isLoading, error }, setState] = useState<{ isLoading: boolean; error: unknown }>({
    isLoading: true,
    error: null,
  });

  const reload = useCallback(async () => {
    setState({ isLoading: true, error: null });
    try {
      const answer = await latest(load());
      setData(() => answer);
      setState({ isLoading: false, error: null });
    } catch (failure) {
      setState({ isLoading: false, error: failure });
    }
  }, [latest, load]);

  useEffect(() => {
    void reload();
  }, [reload]);

  return { data, isLoading, error, reload, put: setData };
}
