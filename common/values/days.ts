/**
 * Days and months of a business, as strings like 2026-03-01, which can be compared. They begin at midnight in
 * Bangladesh, regardless of the device's time zone. All other code has to use these functions.
 */
export type Day = string;

/** Has no summer time. */
export const BUSINESS_ZONE = 'Asia/Dhaka';
const OFFSET = 6 * 3_600_000;
const DAY = 86_400_000;
const textOf = (time: number): string => new Date(time).toISOString();

/** A point in time in the business's time zone, such as 2026-03-01T16:00. Empty if invalid. */
export function clockOf(moment: Date | string | number | null | undefined): string {
  const time = new Date(moment ?? '').getTime();
  return Number.isNaN(time) ? '' : textOf(time + OFFSET).slice(0, 16);
}
/** The reverse: the UTC timestamp of a local time such as 2026-03-01T16:00. */
export const momentOf = (clock: string): string => textOf(Date.parse(`${clock}+06:00`));

/** The business's day at a point in time. */
export const dayOf = (moment: Date | string | number | null | undefined): Day => clockOf(moment).slice(0, 10);
export const today = (): Day => dayOf(Date.now());

export const addDays = (day: Day, days: number): Day => textOf(Date.parse(day) + days * DAY).slice(0, 10);
export const daysBetween = (from: Day, to: Day): number => (Date.parse(to) - Date.parse(from)) / DAY;
/** 0 is Sunday. */
export const weekdayOf = (day: Day): number => new Date(day).getUTCDay();

/** Whether a string is a valid date, which 2026-02-31 is not. */
export const isDay = (text: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(text) && dayOf(`${text}T00:00+06:00`) === text;

/** 2026-03, as months are written. */
export const monthOf = (day: Day): string => day.slice(0, 7);
export const monthStart = (day: Day): Day => `${monthOf(day)}-01`;
export const monthEnd = (day: Day): Day => addDays(addMonths(monthStart(day), 1), -1);
/** The same day in another month, or that month's last day if it is shorter. */
export function addMonths(day: Day, months: number): Day {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  const last = new Date(Date.UTC(year, month + months, 0)).getUTCDate();
  return textOf(Date.UTC(year, month - 1 + months, Math.min(date, last))).slice(0, 10);
}
