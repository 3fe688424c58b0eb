import { addDays, type Day, isDay } from '../../../../../common/values/days';
import type { AnalyticsPeriod } from '../../../../api/figures/analytics';

/**
 * The page's date range, where missing ends are filled in: up to today, and `days` days long. Invalid dates are sent
 * as typed, so that the service reports the error.
 */
export function dayWindow({ from, to }: AnalyticsPeriod, days: number, now: Day) {
  const last = to || now;
  if (!isDay(last)) return { from: from || undefined, to };
  return { from: from || addDays(last, 1 - days), to: last };
}
