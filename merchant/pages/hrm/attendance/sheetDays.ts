import { WEEKDAY_CODES } from '../../../api/staff/attendance';

export interface SheetDay {
  day: number;
  date: string;
  kind: 'today' | 'weekend' | undefined;
}

export const dateOfDay = (month: string, day: number) => `${month}-${String(day).padStart(2, '0')}`;
/** The date alone would be read as midnight in Greenwich. */
export const weekdayOf = (date: string): string =>
  WEEKDAY_CODES[(new Date(`${date}T00:00`).getDay() + 6) % 7] ?? '';
