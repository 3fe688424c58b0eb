import { formatLocalDate } from '../../../../../common/office/values/dates';
import type { AnalyticsPeriod } from '../../../../api/figures/analytics';
import { addDays } from '../../../../api/figures/analyticsDisplay';

/** The local day that a text like 2024-05-10 names, if it names one. */
function readDay(text: string): Date | null {
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number);
  const date = new Date(year, month - 1, day);
  return formatLocalDate(date) === text ? date : null;
}

/**
 * The first and the last day of a report that covers so many days: those of the page if it has any, else the days up to
 * today. What is no day is sent as it was typed, so that the service says what is wrong.
 */
export function dayWindow({ from, to }: AnalyticsPeriod, days: number, today = new Date()) {
  const last = to ? readDay(to) : today;
  if (!last) return { from: from || undefined, to };
  return { from: from || formatLocalDate(addDays(last, 1 - days)), to: to || formatLocalDate(last) };
}
