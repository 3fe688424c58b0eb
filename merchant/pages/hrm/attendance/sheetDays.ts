import type { AttendanceStatus } from '../../../api/attendance';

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
/** The date alone would be read as midnight in Greenwich. */
export const weekdayOf = (date: string): string =>
  WEEKDAY_CODES[(new Date(`${date}T00:00`).getDay() + 6) % 7] ?? '';
