import { z } from 'zod';
import { today } from '../../../../common/values/days';
import { readTime } from '../../../core/days';
import { day, flag, int, month, text } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { id as oneId } from '../../../crm/fields';
import {
  archiveWorkingHours,
  attendanceDay,
  attendanceMonth,
  attendanceOf,
  correctAttendance,
  DAY_STATUSES,
  holidays,
  type Leave,
  leave,
  leaveDays,
  officeHours,
  shifts,
  workday,
} from '../../../crm/staff/attendance';
import { colleague } from '../../../crm/staff/staff';
import { workingStaff } from '../../../crm/staff/staffRecords';
import { userHasPermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

/** Attendance, office hours, shifts, holidays and leave. */

const MANAGER = 'feature.hrm_manager';
const BASE = '/api/v1/hrm/attendance';
const clock = z.string().regex(/^\d{2}:\d{2}$/, 'must be HH:MM');
const weekdays = z.array(z.enum(['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun']));
const punchTime = z
  .string()
  .regex(/^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}$/, 'must be <date>T<HH:MM>')
  .transform(readTime)
  .nullable()
  .optional();

const leaveJson = (company: Store) => (request: Leave) => ({
  ...request,
  full_name: colleague(company, request.user_id)?.full_name ?? '',
  days: leaveDays(company, request),
});

function close(company: Store, id: number, changes: Partial<Leave>) {
  const request = byId(company.get(leave), id, 'Leave request');
  if (request.status !== 'pending') {
    throw new Refusal(409, `This request is ${request.status} already.`, 'invalid_status');
  }
  return leaveJson(company)(Object.assign(request, changes));
}

export default [
  crm.get(`${BASE}/me/`, { query: { month } }, ({ company, user, query }) => {
    const { status, ...day } = attendanceDay(company, user.user_id, workday(company, user.user_id));
    return {
      today: status ? { status, ...day } : null,
      totals: attendanceMonth(company, user.user_id, query.month).totals,
    };
  }),

  crm.post(
    `${BASE}/punch/`,
    { body: { action: z.enum(['check_in', 'check_out']).optional() } },
    ({ company, user, body }) => {
      const date = workday(company, user.user_id);
      const mark = attendanceOf(company, user.user_id, date);
      const action = body.action ?? (mark.check_in_at === null ? 'check_in' : 'check_out');
      if (action === 'check_in' && mark.check_in_at !== null) {
        throw new Refusal(409, 'You have checked in already.', 'already_checked_in');
      }
      if (action === 'check_out' && mark.check_in_at === null) {
        throw new Refusal(409, 'Check in first.', 'not_checked_in');
      }
      mark[`${action}_at`] = Date.now();
      return attendanceDay(company, user.user_id, date);
    },
  ),

  crm.get(`${BASE}/sheet/`, { permission: MANAGER, query: { month } }, ({ company, query }) => {
    const staff = workingStaff(company).map(({ user_id, full_name }) => {
      const { days, totals } = attendanceMonth(company, user_id, query.month);
      const cells = Object.fromEntries(days.map((one, index) => [String(index + 1), one]));
      return { user_id, full_name, cells, totals };
    });
    const [first] = staff;
    return { days_in_month: Object.keys(first?.cells ?? {}).length, today: today(), users: staff };
  }),

  crm.post(
    `${BASE}/mark/`,
    {
      permission: MANAGER,
      body: {
        user_id: oneId,
        date: day,
        status: z.enum(DAY_STATUSES).optional(),
        check_in_at: punchTime,
        check_out_at: punchTime,
        note: z.string().optional(),
      },
    },
    ({ company, body: { user_id, date, ...changes } }) => {
      if (!workingStaff(company).some((one) => one.user_id === user_id)) throw notFound('User');
      const given = Object.entries(changes).filter(([, value]) => value !== undefined);
      correctAttendance(company, user_id, date, Object.fromEntries(given));
      return attendanceDay(company, user_id, date);
    },
  ),

  crm.get(`${BASE}/settings/`, {}, ({ company }) => company.get(officeHours)),
  crm.put(
    `${BASE}/settings/`,
    {
      permission: MANAGER,
      body: {
        work_start: clock,
        work_end: clock,
        grace_minutes: z.number().int().nonnegative(),
        weekend_days: weekdays,
      },
    },
    ({ company, body }) => {
      archiveWorkingHours(company);
      return Object.assign(company.get(officeHours), body);
    },
  ),

  crm.get(`${BASE}/holidays/`, { query: { year: int.optional() } }, ({ company, query }) =>
    company.get(holidays).filter(({ date }) => !query.year || date.startsWith(`${query.year}-`)),
  ),
  crm.post(
    `${BASE}/holidays/`,
    { permission: MANAGER, body: { date: day, name: text } },
    ({ company, body }) => {
      const all = company.get(holidays);
      const known = all.find(({ date }) => date === body.date);
      if (known) return Object.assign(known, body);
      const holiday = { id: company.next('holiday', all.at(-1)?.id), ...body };
      all.push(holiday);
      all.sort((one, other) => one.date.localeCompare(other.date));
      return holiday;
    },
  ),
  crm.delete(`${BASE}/holidays/:id/`, { permission: MANAGER }, ({ company, id }) => {
    const all = company.get(holidays);
    all.splice(all.indexOf(byId(all, id, 'Holiday')), 1);
  }),

  crm.get(
    `${BASE}/leave/`,
    { query: { mine: flag.optional(), status: text.optional() } },
    ({ company, user, query }) =>
      company
        .get(leave)
        .filter(
          (one) =>
            ((!query.mine && userHasPermission(user, MANAGER)) || one.user_id === user.user_id) &&
            (!query.status || one.status === query.status),
        )
        .map(leaveJson(company))
        .reverse(),
  ),
  crm.post(
    `${BASE}/leave/`,
    {
      body: {
        type: z.enum(['casual', 'sick', 'annual', 'unpaid']),
        from_date: day,
        to_date: day,
        reason: z.string(),
        period: z.enum(['full_day', 'first_half', 'second_half', 'hours']),
        start_time: clock.optional(),
        hours: z.number().positive().optional(),
      },
    },
    ({ company, user, body: { start_time = null, hours = null, ...fields } }) => {
      if (fields.to_date < fields.from_date) {
        throw new Refusal(400, 'The last day cannot be before the first.', 'invalid_dates');
      }
      const all = company.get(leave);
      const request: Leave = {
        ...fields,
        start_time,
        hours,
        id: company.next('leave', all.at(-1)?.id),
        user_id: user.user_id,
        note: '',
        status: 'pending',
      };
      all.push(request);
      return leaveJson(company)(request);
    },
  ),
  crm.post(
    `${BASE}/leave/:id/decide/`,
    { permission: MANAGER, body: { action: z.enum(['approve', 'reject']), note: z.string() } },
    ({ company, id, body }) => {
      const status = body.action === 'approve' ? 'approved' : 'rejected';
      return close(company, id, { status, note: body.note });
    },
  ),
  crm.post(`${BASE}/leave/:id/cancel/`, { body: {} }, ({ company, user, id }) => {
    if (!company.get(leave).some((one) => one.id === id && one.user_id === user.user_id)) {
      throw notFound('Leave request');
    }
    return close(company, id, { status: 'cancelled' });
  }),

  crm.get('/api/v1/hrm/shifts/', { query: { all: flag.optional() } }, ({ company, query }) =>
    company.get(shifts).filter(({ active }) => active || query.all),
  ),
  crm.post(
    '/api/v1/hrm/shifts/',
    {
      permission: MANAGER,
      body: {
        code: text,
        name_en: text,
        start_time: clock,
        end_time: clock,
        weekend_days: weekdays.optional(),
      },
    },
    ({ company, body: { weekend_days = null, ...fields } }) => {
      const all = company.get(shifts);
      if (all.some(({ code }) => code === fields.code)) {
        throw new Refusal(409, 'A shift with this code exists already.', 'duplicate_code');
      }
      const id = company.next('shift', all.at(-1)?.id);
      all.push({ ...fields, id, name_bn: '', weekend_days, active: true });
      return all.at(-1);
    },
  ),
  crm.delete('/api/v1/hrm/shifts/:id/', { permission: MANAGER }, ({ company, id }) => {
    const all = company.get(shifts);
    const shift = byId(all, id, 'Shift');
    archiveWorkingHours(company);
    all.splice(all.indexOf(shift), 1);
  }),
];
