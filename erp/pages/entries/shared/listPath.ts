import { useLocation } from 'react-router';
import { type Day, today } from '../../../../common/values/days';
import { monthSoFar } from '../../../shared/monthSoFar';

/**
 * Told to the pages that the list opens: who corrects a day's entries comes back to that day. An address without a
 * filter would bring the default one back, which somebody has cleared.
 */
export function useFromList(): { entryList: string } {
  const { pathname, search } = useLocation();
  return { entryList: pathname + (search || '?quick=month') };
}

/** The list as it was narrowed when somebody went on from it. */
export function useListPath(): string {
  const { state } = useLocation();
  return (state as Partial<ReturnType<typeof useFromList>> | null)?.entryList ?? '/entries';
}

/**
 * The list shows this month so far. Who enters the receipts of another one is led there, and does not take what was
 * posted for lost.
 */
export function listPathOf(day: Day, now = today()): string {
  if (monthSoFar(now).date_from <= day && day <= now) return '/entries';
  return `/entries?${new URLSearchParams({ quick: 'custom', ...monthSoFar(day) })}`;
}
