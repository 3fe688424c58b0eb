import { createIdempotentCall } from '../../common/office/calls/idempotency';
import { buildQuery, flag, whenSet } from '../../common/office/calls/query';
import { formatLocalDate } from '../../common/office/values/dates';
import { del, get, patch, post, put } from './request';

/** Roles and staff records, salaries and payroll, attendance and leave. */

export interface HrmRole {
  id: number;
  code: string;
  name_bn: string;
  /** The service's own; it can be neither renamed nor deleted. */
  is_system: boolean;
}

export interface HrmPermission {
  code: string;
  label_bn: string;
  category: string;
  module_code?: string | null;
}

export interface RolePermissionEntry {
  permission_code: string;
  allowed: boolean;
}

export interface StaffMember {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  status: string;
  display_status?: string;
  invite_status?: string;
  has_pending_invite?: boolean;
  active?: boolean;
  avatar_url?: string | null;
  locked_until?: string | null;
  emp_code?: string | null;
  department?: string | null;
  designation?: string | null;
  joining_date?: string | null;
  manager_user_id?: number | null;
  /** Null for the office hours. */
  shift_id?: number | null;
}

interface StaffChanges {
  full_name: string;
  emp_code?: string;
  department?: string;
  designation?: string;
  joining_date?: string;
  manager_user_id: number | null;
  shift_id: number | null;
  role: string;
}

const rolePath = (role: string) => `/api/v1/hrm/roles/${encodeURIComponent(role)}/`;
const userPath = (id: number) => `/api/v1/hrm/users/${id}/`;

export const listHrmRoles = () => get<HrmRole[]>('/api/v1/hrm/roles/');
export const createHrmRole = (role: { code: string; name_bn: string }) =>
  post<HrmRole>('/api/v1/hrm/roles/', role);
export const renameHrmRole = (role: string, nameBn: string) => patch(rolePath(role), { name_bn: nameBn });
export const deleteHrmRole = (role: string) => del(rolePath(role));
export const listHrmPermissions = () => get<HrmPermission[]>('/api/v1/hrm/permissions/');
export const getHrmRolePermissions = (role: string) =>
  get<{ permissions: RolePermissionEntry[] }>(`${rolePath(role)}permissions/`);
export const setRolePermission = (role: string, entry: RolePermissionEntry) =>
  put(`${rolePath(role)}permissions/`, entry);

export const listHrmUsers = () => get<{ items: StaffMember[] }>('/api/v1/hrm/users/');
export const updateHrmUser = (id: number, changes: StaffChanges) => patch(userPath(id), changes);
export const listPermissionOverrides = (userId: number) =>
  get<{ overrides: RolePermissionEntry[] }>(`${userPath(userId)}permission-overrides/`);
export const setPermissionOverride = (userId: number, entry: RolePermissionEntry) =>
  put(`${userPath(userId)}permission-overrides/`, entry);
/** From then on the role decides again. */
export const clearPermissionOverride = (userId: number, code: string) =>
  del(`${userPath(userId)}permission-overrides/?permission_code=${encodeURIComponent(code)}`);

export interface CompensationRow {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  status: string;
  monthly_salary: string;
  note: string;
}

export interface PayrollRow {
  id: number;
  user_id: number;
  full_name: string;
  /** The month, 2025-03. */
  period: string;
  amount: string;
  status: 'pending' | 'paid' | 'cancelled';
  paid_at: string | null;
}

export interface WalletAdjustment {
  id: number;
  user_id: number;
  full_name: string;
  type: 'credit' | 'debit';
  amount: string;
  reason: string;
  created_at: string;
}

export const listCompensation = () => get<CompensationRow[]>('/api/v1/hrm/compensation/');
export const setCompensation = (salary: { user_id: number; monthly_salary: string; note: string }) =>
  put('/api/v1/hrm/compensation/', salary);
export const listPayroll = (period?: string) =>
  get<PayrollRow[]>(`/api/v1/hrm/payroll/${buildQuery({ period: whenSet(period) })}`);
export const runPayroll = (period: string) => post('/api/v1/hrm/payroll/run/', { period });
export const applyPayrollAction = (id: number, action: 'pay' | 'cancel') =>
  post(`/api/v1/hrm/payroll/${id}/${action}/`, {});

export const listWalletAdjustments = () => get<WalletAdjustment[]>('/api/v1/hrm/wallet-adjust/');
const adjustWallet = createIdempotentCall();
export const createWalletAdjustment = (adjustment: {
  user_id: number;
  direction: WalletAdjustment['type'];
  amount: number;
  reason: string;
}) =>
  adjustWallet(adjustment, (key) =>
    post('/api/v1/hrm/wallet-adjust/', { ...adjustment, idempotency_key: `manual:${key}` }),
  );

export type AttendanceStatus =
  'present' | 'late' | 'absent' | 'half_day' | 'on_leave' | 'holiday' | 'weekend';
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
    /** By the day's number, "1" to "31". */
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

interface AttendanceMark {
  user_id: number;
  date: string;
  status?: AttendanceStatus;
  /** Null takes a time away that was set. */
  check_in_at?: string | null;
  check_out_at?: string | null;
  note?: string;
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
const ofMonth = (month: string) => `?month=${encodeURIComponent(month)}`;

export const punchAttendance = (action?: 'check_in' | 'check_out') => post(`${ATTENDANCE}punch/`, { action });
export const getMyAttendance = (month: string) => get<MyAttendance>(`${ATTENDANCE}me/${ofMonth(month)}`);
export const getAttendanceSheet = (month: string) =>
  get<AttendanceSheet>(`${ATTENDANCE}sheet/${ofMonth(month)}`);
export const markAttendance = (mark: AttendanceMark) => post(`${ATTENDANCE}mark/`, mark);
export const getAttendanceSettings = () => get<AttendanceSettings>(`${ATTENDANCE}settings/`);
export const updateAttendanceSettings = (settings: AttendanceSettings) =>
  put<AttendanceSettings>(`${ATTENDANCE}settings/`, settings);

export const listHolidays = (year?: number) =>
  get<Holiday[]>(`${ATTENDANCE}holidays/${buildQuery({ year: whenSet(year) })}`);
export const createHoliday = (holiday: { date: string; name: string }) =>
  post(`${ATTENDANCE}holidays/`, holiday);
export const deleteHoliday = (id: number) => del(`${ATTENDANCE}holidays/${id}/`);

export const listShifts = ({ all = false } = {}) =>
  get<Shift[]>(`/api/v1/hrm/shifts/${buildQuery({ all: flag(all) })}`);
export const createShift = (shift: {
  code: string;
  name_en: string;
  start_time: string;
  end_time: string;
  weekend_days?: string[];
}) => post('/api/v1/hrm/shifts/', shift);
export const deleteShift = (id: number) => del(`/api/v1/hrm/shifts/${id}/`);

export const LEAVE_TYPES = ['casual', 'sick', 'annual', 'unpaid'] as const;
export const LEAVE_PERIODS = ['full_day', 'first_half', 'second_half', 'hours'] as const;
type LeaveType = (typeof LEAVE_TYPES)[number];
type LeavePeriod = (typeof LEAVE_PERIODS)[number];

export interface LeaveRequest {
  id: number;
  /** Who asked; the member's own list does without. */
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
  /** The first day again, unless whole days are asked for. */
  to_date: string;
  reason: string;
  period: LeavePeriod;
  /** These two only with the period `hours`. */
  start_time?: string;
  hours?: number;
}

export const listLeaveRequests = ({ mine = false, status = '' } = {}) =>
  get<LeaveRequest[]>(`${ATTENDANCE}leave/${buildQuery({ mine: flag(mine), status: whenSet(status) })}`);
export const applyForLeave = (leave: LeaveApplication) => post(`${ATTENDANCE}leave/`, leave);
export const decideLeaveRequest = (id: number, action: 'approve' | 'reject', note = '') =>
  post(`${ATTENDANCE}leave/${id}/decide/`, { action, note });
export const cancelLeaveRequest = (id: number) => post(`${ATTENDANCE}leave/${id}/cancel/`, {});

export const hrmKeys = {
  all: ['hrm'],
  roles: () => ['hrm', 'roles'],
  permissions: () => ['hrm', 'permissions'],
  rolePermissions: (role: string) => ['hrm', 'role-permissions', role],
  users: () => ['hrm', 'users'],
  userOverrides: (userId: number) => ['hrm', 'user-overrides', userId],
  compensation: () => ['hrm', 'compensation'],
  payrollRoot: () => ['hrm', 'payroll'],
  payroll: (period?: string) => ['hrm', 'payroll', period || 'all'],
  adjustments: () => ['hrm', 'adjustments'],
  attendanceMe: (month: string) => ['hrm', 'attendance-me', month],
  attendanceSheet: (month: string) => ['hrm', 'attendance-sheet', month],
  attendanceSettings: () => ['hrm', 'attendance-settings'],
  attendanceHolidays: (year?: number) => ['hrm', 'attendance-holidays', year || 'all'],
  leaveQueue: () => ['hrm', 'leave-queue'],
  myLeave: () => ['hrm', 'my-leave'],
  shifts: () => ['hrm', 'shifts'],
  /** With those that are switched off. */
  allShifts: () => ['hrm', 'shifts', 'all'],
};

/** Leave requests are coloured by the same table. */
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

/** This month as the service wants it: 2025-03. */
export const currentMonthKey = () => formatLocalDate().slice(0, 7);

/** When somebody came or went, on this machine's clock. */
export function formatPunchTime(time: string | null | undefined): string {
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return '—';
  return date.toLocaleTimeString(undefined, { hour: '2-digit', minute: '2-digit' });
}
