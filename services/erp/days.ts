import type { Day } from '../../common/days';

/** Whether a day lies in a range whose ends may be open. */
export const within = (day: Day, from?: Day, to?: Day) => (!from || day >= from) && (!to || day <= to);

/** The moment at which something of that day was entered, for sample data. */
export const timeOn = (day: Day, hour: number, minute = 0): number =>
  Date.parse(`${day}T${String(hour).padStart(2, '0')}:${String(minute).padStart(2, '0')}:00+06:00`);

export const isoTime = (time: number): string => new Date(time).toISOString();
