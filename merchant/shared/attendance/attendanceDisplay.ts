import type { TFunction } from 'i18next';
import { formatterOf } from '../../../common/office/values/dates';
import type { AttendanceStatus, LeaveRequest } from '../../api/staff/attendance';

/** Labels, colours and formats for attendance and leave. */

export const STATUS_CODES: Readonly<Record<AttendanceStatus, string>> = {
  present: 'P',
  late: 'L',
  absent: 'A',
  half_day: 'HD',
  on_leave: 'Lv',
  holiday: 'H',
  weekend: 'W',
};

/** Also used for leave requests. */
export const ATTENDANCE_STATUS_COLORS: Readonly<Record<string, string>> = {
  present: 'teal',
  late: 'orange',
  absent: 'red',
  half_day: 'yellow',
  on_leave: 'violet',
  holiday: 'blue',
  weekend: 'gray',
  cancelled: 'gray',
};

/** Formats the time of a check-in or check-out. */
export const formatPunchTime = formatterOf(undefined, { hour: '2-digit', minute: '2-digit' });

/** Not translated: these are in English in every language. */
export const LEAVE_PERIOD_TEXTS = {
  full_day: 'Full day(s)',
  first_half: 'First half',
  second_half: 'Second half',
  hours: 'Hours',
} as const;

export const SHIFT_TEXTS = {
  title: 'Shifts',
  empty: 'No shifts — everyone follows office hours.',
  code: 'Code',
  name: 'Name',
  weekend: 'Weekend override (optional)',
  inactive: 'off',
} as const;

/** Casual · 2025-03-10→2025-03-12 (3d) */
export function formatLeaveRequest(leave: LeaveRequest, t: TFunction): string {
  const { type, from_date: from, to_date: to, period, start_time, hours, days } = leave;
  const dates = from === to ? from : `${from}→${to}`;
  const length =
    period === 'hours'
      ? `${hours ?? '?'}h${start_time ? ` @${start_time}` : ''}`
      : period === 'first_half' || period === 'second_half'
        ? LEAVE_PERIOD_TEXTS[period]
        : `${days ?? '?'}d`;
  return `${t(`hrm.attendance.leaveType.${type}`, { defaultValue: type })} · ${dates} (${length})`;
}
