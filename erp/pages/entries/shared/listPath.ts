import { useLocation } from 'react-router';

/** Told to the pages that the list opens: who corrects a day's entries comes back to that day. */
export function useFromList(): { entryList: string } {
  const { pathname, search } = useLocation();
  return { entryList: pathname + search };
}

/** The list as it was narrowed when somebody went on from it. */
export function useListPath(): string {
  const { state } = useLocation();
  return (state as Partial<ReturnType<typeof useFromList>> | null)?.entryList ?? '/entries';
}
