import { weekdayOf } from '../../../../common/values/days';
import { WEEKDAY_CODES } from '../../../api/staff/attendance';

export interface SheetDay {
  day: number;
  date: string;
  kind: 'today' | 'weekend' | undefined;
}

export const dateOfDay = (month: string, day: number) => `${month}-${String(day).padStart(2, '0')}`;
export const weekdayCode = (date: string): string => WEEKDAY_CODES[(weekdayOf(date) + 6) % 7] ?? '';
