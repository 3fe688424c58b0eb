import { formatLocalDate } from '../../../common/office/values/dates';
import type { AttendanceCell, AttendanceMark, AttendanceStatus } from './attendance';

/** A day as its dialog shows it; times are like 09:05, and an empty text is none. */
export interface DayFields {
  status: AttendanceStatus | '';
  came: string;
  left: string;
  note: string;
}

/** On this machine's clock, as a time field wants it. */
function toHourMinute(time: string | null | undefined): string {
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return '';
  return [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':');
}

export const dayFields = (cell: AttendanceCell | undefined): DayFields => ({
  status: cell?.status || '',
  came: toHourMinute(cell?.check_in_at),
  left: toHourMinute(cell?.check_out_at),
  note: cell?.note ?? '',
});

/** At noon no clock change can move it. */
function dayAfter(date: string): string {
  const next = new Date(`${date}T12:00`);
  next.setDate(next.getDate() + 1);
  return formatLocalDate(next);
}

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
  const lastDay = left && left < came ? dayAfter(date) : date;
  const isMoved =
    isCorrected &&
    Boolean(cell?.check_out_at) &&
    formatLocalDate(new Date(cell?.check_out_at ?? '')) !== lastDay;
  return {
    date,
    ...(status && (changed.status !== undefined || !isCorrected) && { status }),
    ...(changed.came !== undefined && { check_in_at: came ? `${date}T${came}` : null }),
    ...((changed.left !== undefined || isMoved) && { check_out_at: left ? `${lastDay}T${left}` : null }),
    ...(note.trim() && { note: note.trim() }),
  };
}
