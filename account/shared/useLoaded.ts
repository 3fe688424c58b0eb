import { useCallback, useEffect, useRef, useState } from 'react';

interface Reading<Data> {
  /** What came last; it stays while it is read again, and when that fails. */
  data: Data | undefined;
  isLoading: boolean;
  /** Null while all is well. */
  error: unknown;
}

export interface Loaded<Data> extends Reading<Data> {
  /**
   * Settles when the page shows the answer, or when a later reading has taken its place. `isAside`: the page tells of a
   * failure already, so that this one has nothing to add.
   */
  reload(isAside?: boolean): Promise<void>;
  /** Puts in the place of the data what a change has made of it. */
  put(change: (data: Data | undefined) => Data | undefined): void;
}

/** What a page asks the service for when it opens. `load` has to be the same function at every drawing. */
export function useLoaded<Data>(load: () => Promise<Data>): Loaded<Data> {
  const [reading, setReading] = useState<Reading<Data>>({ data: undefined, isLoading: true, error: null });
  const last = useRef(0);

  const reload = useCallback(
    async (isAside = false) => {
      const mine = ++last.current;
      // A late answer never lands in the place of what is shown now.
      const show = (change: (now: Reading<Data>) => Partial<Reading<Data>>) =>
        mine === last.current && setReading((now) => ({ ...now, isLoading: false, ...change(now) }));
      if (!isAside) show(() => ({ isLoading: true, error: null }));
      await load().then(
        (data) => show(() => ({ data, error: null })),
        (error: unknown) => show((now) => ({ error: isAside && now.data ? now.error : error })),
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
