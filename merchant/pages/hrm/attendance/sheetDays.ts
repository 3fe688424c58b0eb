import { formatLocalDate } from '../../../../common/office/values/dates';
import type { AttendanceStatus } from '../../../api/staff/attendance';

export const WEEKDAY_CODES = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

export const STATUS_CODES: Readonly<Record<AttendanceStatus, string>> = {
  present: 'P',
  late: 'L',
  absent: 'A',
  half_day: 'HD',
  on_leave: 'Lv',
  holiday: 'H',
  weekend: 'W',
};

export interface SheetDay {
  day: number;
  date: string;
  kind: 'today' | 'weekend' | undefined;
}

export const dateOfDay = (month: string, day: number) => `${month}-${String(day).padStart(2, '0')}`;
/** At noon no clock change can move it. */
export function dayAfter(date: string): string {
  const next = new Date(`${date}T12:00`);
  next.setDate(next.getDate() + 1);
  return formatLocalDate(next);
}
/** The date alone would be read as midnight in Greenwich. */
export const weekdayOf = (date: string): string =>
  WEEKDAY_CODES[(new Date(`${date}T00:00`).getDay() + 6) % 7] ?? '';
