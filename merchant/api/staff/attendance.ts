import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { addDays, clockOf, dayOf, monthOf, today } from '../../../common/values/days';
import { del, get, post, put } from '../request';

/** Attendance, leave, holidays, shifts and working hours. */

export const ATTENDANCE_STATUSES = [
  'present',
  'late',
  'absent',
  'half_day',
  'on_leave',
  'holiday',
  'weekend',
] as const;
export type AttendanceStatus = (typeof ATTENDANCE_STATUSES)[number];
export const WEEKDAY_CODES = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;
type AttendanceTotals = Partial<Record<AttendanceStatus, number>>;

export interface MyAttendance {
  today: {
    status: AttendanceStatus;
    check_in_at: string | null;
    check_out_at: string | null;
    late_minutes: number;
    work_minutes: number;
  } | null;
  totals: AttendanceTotals;
}

export interface AttendanceCell {
  date: string;
  /** Empty while the day has no mark. */
  status: AttendanceStatus | '' | null;
  check_in_at: string | null;
  check_out_at: string | null;
  note: string;
}

export interface AttendanceSheet {
  days_in_month: number;
  today: string;
  users: {
    user_id: number;
    full_name: string;
    /** By day of the month, "1" to "31". */
    cells: Record<string, AttendanceCell>;
    totals: AttendanceTotals;
  }[];
}

export interface AttendanceSettings {
  /** 10:00 */
  work_start: string;
  work_end: string;
  grace_minutes: number;
  /** `fri`, `sat` */
  weekend_days: string[];
}

export interface AttendanceMark {
  user_id: number;
  date: string;
  status?: AttendanceStatus;
  /** Null clears the time. */
  check_in_at?: string | null;
  check_out_at?: string | null;
  note?: string;
}

/** The fields of the dialog for a day. Times have the format 09:05; empty means not set. */
export interface DayFields {
  status: AttendanceStatus | '';
  came: string;
  left: string;
  note: string;
}

interface MarkEdit extends Omit<Edit<DayFields>, 'id'> {
  user_id: number;
  date: string;
}

export interface Holiday {
  id: number;
  date: string;
  name: string;
}

export interface Shift {
  id: number;
  code: string;
  name_en: string;
  name_bn: string;
  start_time: string;
  end_time: string;
  weekend_days?: string[] | null;
  active: boolean;
}

const ATTENDANCE = '/api/v1/hrm/attendance/';
const MONTH_LENGTH = 7;
const monthQuery = (month: string) => `?month=${encodeURIComponent(month)}`;

export const getMyAttendance = (month: string) => get<MyAttendance>(`${ATTENDANCE}me/${monthQuery(month)}`);
export const getAttendanceSheet = (month: string) =>
  get<AttendanceSheet>(`${ATTENDANCE}sheet/${monthQuery(month)}`);
export const getAttendanceSettings = () => get<AttendanceSettings>(`${ATTENDANCE}settings/`);
export const listHolidays = (year?: number) =>
  get<Holiday[]>(`${ATTENDANCE}holidays/${buildQuery({ year: whenSet(year) })}`);
export const listShifts = ({ all = false } = {}) =>
  get<Shift[]>(`/api/v1/hrm/shifts/${buildQuery({ all: flag(all) })}`);

export const LEAVE_TYPES = ['casual', 'sick', 'annual', 'unpaid'] as const;
export const LEAVE_PERIODS = ['full_day', 'first_half', 'second_half', 'hours'] as const;
type LeaveType = (typeof LEAVE_TYPES)[number];
type LeavePeriod = (typeof LEAVE_PERIODS)[number];

export interface LeaveRequest {
  id: number;
  /** The requesting user. Missing in the user's own list. */
  user_id?: number;
  full_name?: string;
  type: LeaveType;
  from_date: string;
  to_date: string;
  period?: LeavePeriod | null;
  start_time?: string | null;
  hours?: number | null;
  days: number;
  reason: string;
  note: string;
  status: 'pending' | 'approved' | 'rejected' | 'cancelled';
}

interface LeaveApplication {
  type: LeaveType;
  from_date: string;
  /** The same as `from_date`, unless the leave is for whole days. */
  to_date: string;
  reason: string;
  period: LeavePeriod;
  /** `start_time` and `hours` are only for the period `hours`. */
  start_time?: string;
  hours?: number;
}

export const listLeaveRequests = ({ mine = false, status = '' } = {}) =>
  get<LeaveRequest[]>(`${ATTENDANCE}leave/${buildQuery({ mine: flag(mine), status: whenSet(status) })}`);

export const attendanceQueries = {
  mine: (month: string) =>
    queryOptions({ queryKey: ['hrm', 'attendance-me', month], queryFn: () => getMyAttendance(month) }),
  sheet: (month: string) =>
    queryOptions({
      queryKey: ['hrm', 'attendance-sheet', month],
      queryFn: async () => ({ month, ...(await getAttendanceSheet(month)) }),
    }),
  settings: () => queryOptions({ queryKey: ['hrm', 'attendance-settings'], queryFn: getAttendanceSettings }),
  holidays: (year: number) =>
    queryOptions({ queryKey: ['hrm', 'attendance-holidays', year], queryFn: () => listHolidays(year) }),
  /** The active shifts, which can be assigned. */
  shifts: () => queryOptions({ queryKey: ['hrm', 'shifts'], queryFn: () => listShifts() }),
  /** Including inactive shifts. */
  allShifts: () =>
    queryOptions({ queryKey: ['hrm', 'shifts', 'all'], queryFn: () => listShifts({ all: true }) }),
  leaveQueue: () => queryOptions({ queryKey: ['hrm', 'leave-queue'], queryFn: () => listLeaveRequests() }),
  myLeave: () =>
    queryOptions({ queryKey: ['hrm', 'my-leave'], queryFn: () => listLeaveRequests({ mine: true }) }),
};

/** The month sheet, and each member's own view of it. */
const SHEET_KEYS = [
  ['hrm', 'attendance-sheet'],
  ['hrm', 'attendance-me'],
];
const touchedByLeave = () => [['hrm', 'leave-queue'], ['hrm', 'my-leave'], ...SHEET_KEYS];
const touchedByShift = () => [['hrm', 'shifts']];
/** Leave requests count working days, so holidays and weekends affect them. */
const touchedByHoliday = () => [['hrm', 'attendance-holidays'], ...touchedByLeave()];

/** After midnight `day` is the next day, without a check-in: the check-out was done on the day before. */
export const hasPunched = (action: 'check_in' | 'check_out', day: MyAttendance['today']): boolean =>
  action === 'check_in' ? Boolean(day?.check_in_at) : !day?.check_in_at || Boolean(day.check_out_at);

/** In the format of time inputs. */
const toHourMinute = (time: string | null | undefined) => clockOf(time).slice(11);

export const dayFields = (cell: AttendanceCell | undefined): DayFields => ({
  status: cell?.status || '',
  came: toHourMinute(cell?.check_in_at),
  left: toHourMinute(cell?.check_out_at),
  note: cell?.note ?? '',
});

/**
 * The request body for a changed day. Unchanged times are omitted, as the fields don't have their seconds. If a time
 * was corrected, the service updates the status, unless the user has chosen one.
 */
export function toAttendanceMark(
  date: string,
  cell: AttendanceCell | undefined,
  changed: Partial<DayFields>,
  { status, came, left, note }: DayFields,
): Omit<AttendanceMark, 'user_id'> {
  const isCorrected = changed.came !== undefined || changed.left !== undefined;
  // A check-out time before the check-in time is on the next day.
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

export const attendanceChanges = {
  punch: defineChange({
    send: (action: 'check_in' | 'check_out'): Promise<unknown> => post(`${ATTENDANCE}punch/`, { action }),
    invalidates: () => SHEET_KEYS,
    retry: async (action) => {
      const { today: day } = await getMyAttendance(monthOf(today()));
      return hasPunched(action, day) ? day : undefined;
    },
  }),
  mark: defineChange({
    async send({ user_id, date, opened, edited }: MarkEdit) {
      const { users } = await getAttendanceSheet(date.slice(0, MONTH_LENGTH));
      const cell = users.find((user) => user.user_id === user_id)?.cells[Number(date.slice(-2))];
      const fields = mergeEdit(opened, edited, dayFields(cell));
      return post(`${ATTENDANCE}mark/`, {
        user_id,
        ...toAttendanceMark(date, cell, changesOf(opened, edited), fields),
      });
    },
    invalidates: () => SHEET_KEYS,
    retry: 'idempotent',
  }),
  saveSettings: defineChange({
    async send(edit: Omit<Edit<AttendanceSettings>, 'id'>) {
      const settings = mergeFields(edit, await getAttendanceSettings());
      return put<AttendanceSettings>(`${ATTENDANCE}settings/`, settings);
    },
    invalidates: () => [['hrm', 'attendance-settings'], ...touchedByLeave()],
    retry: 'idempotent',
  }),
  /** Replaces an existing holiday on the same day. */
  saveHoliday: defineChange({
    send: (holiday: { date: string; name: string }) => post(`${ATTENDANCE}holidays/`, holiday),
    invalidates: touchedByHoliday,
    retry: 'idempotent',
  }),
  removeHoliday: defineChange({
    send: (id: number) => del(`${ATTENDANCE}holidays/${id}/`),
    invalidates: touchedByHoliday,
    retry: 'idempotent',
  }),
  createShift: defineChange({
    send: (
      shift: Pick<Shift, 'code' | 'name_en' | 'start_time' | 'end_time'> & { weekend_days?: string[] },
    ): Promise<unknown> => post('/api/v1/hrm/shifts/', shift),
    invalidates: touchedByShift,
    retry: newIn(() => listShifts({ all: true }), containsValues),
  }),
  removeShift: defineChange({
    send: (id: number) => del(`/api/v1/hrm/shifts/${id}/`),
    invalidates: touchedByShift,
    retry: 'idempotent',
  }),
};

const STATUS_AFTER = { approve: 'approved', reject: 'rejected' } as const;

export const leaveChanges = {
  apply: defineChange({
    send: (leave: LeaveApplication): Promise<unknown> => post(`${ATTENDANCE}leave/`, leave),
    invalidates: touchedByLeave,
    retry: newIn(() => listLeaveRequests({ mine: true }), containsValues),
  }),
  decide: defineChange({
    send: ({
      id,
      ...decision
    }: {
      id: number;
      action: 'approve' | 'reject';
      note: string;
    }): Promise<unknown> => post(`${ATTENDANCE}leave/${id}/decide/`, decision),
    invalidates: touchedByLeave,
    retry: async ({ id, action }) =>
      (await listLeaveRequests()).find((leave) => leave.id === id && leave.status === STATUS_AFTER[action]),
  }),
  cancel: defineChange({
    send: (id: number): Promise<unknown> => post(`${ATTENDANCE}leave/${id}/cancel/`, {}),
    invalidates: touchedByLeave,
    retry: async (id) =>
      (await listLeaveRequests({ mine: true })).find(
        (leave) => leave.id === id && leave.status === 'cancelled',
      ),
  }),
};
