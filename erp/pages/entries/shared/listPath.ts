import { useLocation } from 'react-router';
import { type Day, today } from '../../../../common/values/days';
import { monthToDate } from '../../../shared/monthToDate';

/**
 * Location state for the pages that the list links to, so that they can return to the filtered list. Always has a
 * filter: without one, the default filter would be applied again after the user has cleared it.
 */
export function useFromList(): { entryList: string } {
  const { pathname, search } = useLocation();
  return { entryList: pathname + (search || '?quick=month') };
}

/** The path of the list, with the filters it had when the user left it. */
export function useListPath(): string {
  const { state } = useLocation();
  return (state as Partial<ReturnType<typeof useFromList>> | null)?.entryList ?? '/entries';
}

/**
 * The path of a list that contains the given date. By default the list only shows the current month, so that an older
 * entry would seem to be lost.
 */
export function listPathOf(day: Day, now = today()): string {
  if (monthToDate(now).date_from <= day && day <= now) return '/entries';
  return `/entries?${new URLSearchParams({ quick: 'custom', ...monthToDate(day) })}`;
}
