import { addDays, type Day, daysBetween, isDay, today } from '../../common/values/days';

/** Moments, in milliseconds or as texts, and sample data by the day. Days and months themselves: `common/values/days.ts`. */

const DAY = 86_400_000;
/** The business's days begin at midnight in Bangladesh, wherever this service runs. */
const OFFSET = 6 * 3_600_000;

export const startOfDay = (time: number): number => Math.floor((time + OFFSET) / DAY) * DAY - OFFSET;

/** The first and the last moment that a filter's text means: a day, or a local date and time. */
export function moment(text: string, edge: 'first' | 'last'): number {
  const withTime = text.includes('T');
  const time = Date.parse(`${withTime ? text : `${text}T00:00:00`}+06:00`);
  if (edge === 'first') return time;
  return time + (withTime ? 999 : DAY - 1);
}

/** Each day from the first to the last. */
export const eachDay = (first: Day, last: Day): Day[] =>
  Array.from({ length: Math.max(0, daysBetween(first, last) + 1) }, (_, index) => addDays(first, index));

/** Whether a day lies in a range whose ends may be open. */
export const within = (day: Day, from?: Day, to?: Day) => (!from || day >= from) && (!to || day <= to);

export const isoTime = (time: number): string => new Date(time).toISOString();
/** The same moment by the merchants' clock: 2026-03-01T16:00:00.000+06:00. */
export const localTime = (time: number): string => isoTime(time + OFFSET).replace('Z', '+06:00');
/** What a text means as a time: without a zone it is the merchants'. */
export function readTime(text: string): number {
  if (!isDay(text.slice(0, 10))) return Number.NaN;
  return Date.parse(
    /T.*(Z|[+-]\d\d:?\d\d)$/.test(text) ? text : `${text}${text.includes('T') ? '' : 'T00:00'}+06:00`,
  );
}

export const daysAgo = (days: number): number => startOfDay(Date.now()) - days * DAY;
export const dayFromNow = (days: number): Day => addDays(today(), days);

/** Sample records happened so long before now, so that they never grow old. */
export const minutesAgo = (minutes: number): string => isoTime(Date.now() - minutes * 60_000);
/** When something of a day was entered: at that hour, and never later than now. */
export const enteredAt = (day: Day, hour: number): number =>
  Math.min(moment(day, 'first') + hour * 3_600_000, Date.now());
