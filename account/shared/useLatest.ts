import { useCallback, useEffect, useRef } from 'react';

/**
 * `latest(work)` settles like the work, but only while nothing newer was started and the component is still
 * shown; otherwise it stays silent. So a late answer never lands in the place of what is shown now.
 */
export function useLatest(): <Value>(work: Promise<Value>) => Promise<Value> {
  const turn = useRef(0);
  useEffect(
    () => () => {
      turn.current += 1;
    },
    [],
  );
  return useCallback((work) => {
    turn.current += 1;
    const mine = turn.current;
    return new Promise((resolve, reject) => {
      work.then(
        (value) => mine === turn.current && resolve(value),
        (error: unknown) => mine === turn.current && reject(error),
      );
    });
  }, []);
}
