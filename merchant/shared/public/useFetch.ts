import { useEffect, useState } from 'react';

interface Answer<Data> {
  data?: Data;
  error?: unknown;
  isLoading: boolean;
  retry(): void;
}

/** Loads data when the page opens, and again on `retry`. `load` has to be the same function in every render. */
export function useFetch<Data>(load: () => Promise<Data>): Answer<Data> {
  const [attempt, setAttempt] = useState(0);
  const [settled, setSettled] = useState<{ attempt: number; data?: Data; error?: unknown }>();
  useEffect(() => {
    let isCurrent = true;
    load().then(
      (data) => isCurrent && setSettled({ attempt, data }),
      (error: unknown) => isCurrent && setSettled({ attempt, error }),
    );
    return () => {
      isCurrent = false;
    };
  }, [load, attempt]);
  const isLoading = settled?.attempt !== attempt;
  return { ...(!isLoading && settled), isLoading, retry: () => setAttempt(attempt + 1) };
}
