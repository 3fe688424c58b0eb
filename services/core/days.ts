import { addDays, type Day, daysBetween, isDay, today } from '../../common/values/days';

/** Timestamps, and dates of sample data. For plain days and months see `common/values/days.ts`. */

const DAY = 86_400_000;
/** Days begin at midnight in Bangladesh, whatever the server's time zone. */
const OFFSET = 6 * 3_600_000;

export const startOfDay = (time: number): number => Math.floor((time + OFFSET) / DAY) * DAY - OFFSET;

/** First or last millisecond of a filter value, which is a day or a local date and time. */
export function boundaryTime(text: string, edge: 'first' | 'last'): number {
  const withTime = text.includes('T');
  const time = Date.parse(`${withTime ? text : `${text}T00:00:00`}+06:00`);
  if (edge === 'first') return time;
  return time + (withTime ? 999 : DAY - 1);
}

/** Each day from the first to the last. */
export const eachDay = (first: Day, last: Day): Day[] =>
  Array.from({ length: Math.max(0, daysBetween(first, last) + 1) }, (_, index) => addDays(first, index));

/** Whether a day is in a range, which may have no start or end. */
export const isDayWithin = (day: Day, from?: Day, to?: Day) => (!from || day >= from) && (!to || day <= to);

export const isoTime = (time: number): string => new Date(time).toISOString();
/** ISO time in Bangladesh's time zone, such as 2026-03-01T16:00:00.000+06:00. */
export const localTime = (time: number): string => isoTime(time + OFFSET).replace('Z', '+06:00');
/** Parses a date with an optional time, in Bangladesh's time zone unless it names one. NaN if invalid. */
export function readTime(text: string): number {
  if (!isDay(text.slice(0, 10))) return Number.NaN;
  return Date.parse(
    /T.*(Z|[+-]\d\d:?\d\d)$/.test(text) ? text : `${text}${text.includes('T') ? '' : 'T00:00'}+06:00`,
  );
}

export const daysAgo = (days: number): number => startOfDay(Date.now()) - days * DAY;
export const dayFromNow = (days: number): Day => addDays(today(), days);

/** Relative to now, so that sample records always look recent. */
export const minutesAgo = (minutes: number): string => isoTime(Date.now() - minutes * 60_000);
/** Timestamp of that hour of the day, but never later than now. */
export const pastTimeAt = (day: Day, hour: number): number =>
  Math.min(boundaryTime(day, 'first') + hour * 3_600_000, Date.now());
