/** Book dates are texts, `YYYY-MM-DD`, as on the wire. The companies' day begins at midnight in Bangladesh. */
export type Day = string;

const DAY = 86_400_000;
const textOf = (time: number): Day => new Date(time).toISOString().slice(0, 10);

export const today = (): Day => textOf(Date.now() + 6 * 3_600_000);
export const addDays = (day: Day, days: number): Day => textOf(Date.parse(day) + days * DAY);
export const daysBetween = (from: Day, to: Day): number => (Date.parse(to) - Date.parse(from)) / DAY;
export const monthStart = (day: Day): Day => `${day.slice(0, 7)}-01`;

/** The same day of another month, or that month's last one. */
export function addMonths(day: Day, months: number): Day {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  const last = new Date(Date.UTC(year, month + months, 0)).getUTCDate();
  return textOf(Date.UTC(year, month - 1 + months, Math.min(date, last)));
}

export const monthEnd = (day: Day): Day => addDays(addMonths(monthStart(day), 1), -1);

/** Whether a day lies in a range whose ends may be open. */
export const within = (day: Day, from?: Day, to?: Day) => (!from || day >= from) && (!to || day <= to);

/** The moment at which something of that day was entered, for sample data. */
export const timeOn = (day: Day, hour: number, minute = 0): number =>
  Date.parse(`${day}T${String(hour).padStart(2, '0')}:${String(minute).padStart(2, '0')}:00+06:00`);

export const isoTime = (time: number): string => new Date(time).toISOString();
