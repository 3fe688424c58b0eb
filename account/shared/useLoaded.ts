import { useCallback, useEffect, useRef, useState } from 'react';

interface Reading<Data> {
  /** The last data, kept while reloading and after a failure. */
  data: Data | undefined;
  isLoading: boolean;
  /** Null without a failure. */
  error: unknown;
}

export interface Loaded<Data> extends Reading<Data> {
  /**
   * Resolves when the request has finished, also after a failure. `inBackground`: reloads in the background, without a
   * loader, and shows no failure if there is data.
   */
  reload(inBackground?: boolean): Promise<void>;
  /** Updates the data without a request. */
  put(change: (data: Data | undefined) => Data | undefined): void;
}

/** Loads data when a component mounts. `load` has to be stable, since a new function loads again. */
export function useLoaded<Data>(load: () => Promise<Data>): Loaded<Data> {
  const [reading, setReading] = useState<Reading<Data>>({ data: undefined, isLoading: true, error: null });
  const last = useRef(0);

  const reload = useCallback(
    async (inBackground = false) => {
      const mine = ++last.current;
      // Ignores stale responses.
      const show = (change: (now: Reading<Data>) => Partial<Reading<Data>>) =>
        mine === last.current && setReading((now) => ({ ...now, isLoading: false, ...change(now) }));
      if (!inBackground) show(() => ({ isLoading: true, error: null }));
      await load().then(
        (data) => show(() => ({ data, error: null })),
        (error: unknown) => show((now) => ({ error: inBackground && now.data ? now.error : error })),
      );
    },
    [load],
  );

  useEffect(() => {
    void reload();
  }, [reload]);

  const put = useCallback<Loaded<Data>['put']>(
    (change) => setReading((now) => ({ ...now, data: change(now.data) })),
    [],
  );
  return { ...reading, reload, put };
}
