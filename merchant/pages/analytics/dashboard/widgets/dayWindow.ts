import { addDays, type Day, isDay } from '../../../../../common/values/days';
import type { AnalyticsPeriod } from '../../../../api/figures/analytics';

/**
 * The first and the last day of a report that covers so many days: those of the page if it has any, else the days up to
 * today. What is no day is sent as it was typed, so that the service says what is wrong.
 */
export function dayWindow({ from, to }: AnalyticsPeriod, days: number, now: Day) {
  const last = to || now;
  if (!isDay(last)) return { from: from || undefined, to };
  return { from: from || addDays(last, 1 - days), to: last };
}
