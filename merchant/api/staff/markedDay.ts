import { addDays, clockOf, dayOf } from '../../../common/days';
import type { AttendanceCell, AttendanceMark, AttendanceStatus } from './attendance';

/** A day as its dialog shows it; times are like 09:05, and an empty text is none. */
export interface DayFields {
  status: AttendanceStatus | '';
  came: string;
  left: string;
  note: string;
}

/** As a time field wants it. */
const toHourMinute = (time: string | null | undefined) => clockOf(time).slice(11);

export const dayFields = (cell: AttendanceCell | undefined): DayFields => ({
  status: cell?.status || '',
  came: toHourMinute(cell?.check_in_at),
  left: toHourMinute(cell?.check_out_at),
  note: cell?.note ?? '',
});

/**
 * What is sent of a day. An untouched time keeps its seconds. Corrected times correct the status with them, unless
 * somebody has chosen one.
 */
export function markedDay(
  date: string,
  cell: AttendanceCell | undefined,
  changed: Partial<DayFields>,
  { status, came, left, note }: DayFields,
): Omit<AttendanceMark, 'user_id'> {
  const isCorrected = changed.came !== undefined || changed.left !== undefined;
  // Whoever leaves before the hour they came at has worked past midnight.
  const lastDay = left && left < came ? addDays(date, 1) : date;
  const isMoved = isCorrected && Boolean(cell?.check_out_at) && dayOf(cell?.check_out_at) !== lastDay;
  return {
    date,
    ...(status && (changed.status !== undefined || !isCorrected) && { status }),
    ...(changed.came !== undefined && { check_in_at: came ? `${date}T${came}` : null }),
    ...((changed.left !== undefined || isMoved) && { check_out_at: left ? `${lastDay}T${left}` : null }),
    ...(note.trim() && { note: note.trim() }),
  };
}
