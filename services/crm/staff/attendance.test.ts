import { beforeEach, expect, test } from 'vitest';
import { today } from '../../../common/values/days';
import { readTime } from '../../core/days';
import { Store } from '../../core/store';
import {
  archiveWorkingHours,
  attendanceDay,
  attendanceMonth,
  attendanceOf,
  correctAttendance,
  leave,
  leaveDays,
  officeHours,
  shifts,
  workday,
} from './attendance';
import { staffMember } from './staff';

const MASUD = 14;
/** A month without any attendance yet. The 4th is a Friday. */
const MONTH = '2025-07';
const DAY = `${MONTH}-07`;

let company: ReturnType<Store['company']>;
beforeEach(() => {
  company = new Store().company(1);
});

const at = (time: string, date = DAY) => readTime(`${date}T${time}`);
const statusOf = () => attendanceDay(company, MASUD, DAY).status;

test('a corrected time updates the status of the day, unless a manager has set it', () => {
  expect(statusOf()).toBe('absent');
  correctAttendance(company, MASUD, DAY, { check_in_at: at('10:40'), check_out_at: at('18:00') });
  expect(attendanceDay(company, MASUD, DAY)).toMatchObject({
    status: 'late',
    late_minutes: 40,
    work_minutes: 440,
  });

  // The form saves a note together with the displayed status.
  correctAttendance(company, MASUD, DAY, { status: 'late', note: 'Bus strike' });
  correctAttendance(company, MASUD, DAY, { check_in_at: at('09:55') });
  expect(statusOf()).toBe('present');

  correctAttendance(company, MASUD, DAY, { status: 'half_day' });
  expect(statusOf()).toBe('half_day');
  correctAttendance(company, MASUD, DAY, { note: 'Counts whole' });
  expect(statusOf()).toBe('present');
  expect(() => correctAttendance(company, MASUD, DAY, { check_in_at: at('22:00') })).toThrow(
    'before they come',
  );
  expect(attendanceDay(company, MASUD, DAY).work_minutes).toBe(485);
});

test('lateness and days off follow the shift of the employee', () => {
  const night = company.get(shifts).find(({ code }) => code === 'night');
  Object.assign(night ?? {}, { weekend_days: ['mon'] });
  staffMember(company, MASUD).shift_id = night?.id ?? null;
  expect(statusOf()).toBe('weekend');
  correctAttendance(company, MASUD, DAY, {
    check_in_at: at('22:00'),
    check_out_at: at('06:00', `${MONTH}-08`),
  });
  expect(attendanceDay(company, MASUD, DAY)).toMatchObject({
    status: 'present',
    late_minutes: 0,
    work_minutes: 480,
  });

  // At 00:30 the night shift of the previous day goes on, even for staff who only arrive now.
  const next = `${MONTH}-09`;
  expect(workday(company, MASUD, at('00:30', next))).toBe(`${MONTH}-08`);
  expect(workday(company, MASUD, at('21:50', next))).toBe(next);
  attendanceOf(company, MASUD, next).check_in_at = at('22:10', next);
  expect(workday(company, MASUD, at('06:10', `${MONTH}-10`))).toBe(next);
});

test('new office hours apply from today, or from tomorrow for staff who have checked in', () => {
  const ARIF = 3;
  const comesToday = (userId: number, time: string | null) =>
    correctAttendance(company, userId, today(), {
      check_in_at: time === null ? null : at(time, today()),
      check_out_at: null,
    });
  correctAttendance(company, MASUD, DAY, { check_in_at: at('10:05') });
  comesToday(ARIF, '10:05');
  comesToday(MASUD, null);
  for (const work_start of ['07:30', '08:00']) {
    archiveWorkingHours(company);
    Object.assign(company.get(officeHours), { work_start, weekend_days: ['tue'] });
  }
  expect([statusOf(), attendanceDay(company, MASUD, `${MONTH}-08`).status]).toEqual(['present', 'absent']);
  comesToday(MASUD, '10:05');
  expect([ARIF, MASUD].map((userId) => attendanceDay(company, userId, today()).late_minutes)).toEqual([
    0, 125,
  ]);
});

test('the month’s totals count as many days of leave as the request', () => {
  company.get(officeHours).weekend_days = ['fri', 'sat'];
  const request = {
    id: 99,
    user_id: MASUD,
    type: 'casual',
    from_date: `${MONTH}-03`,
    to_date: `${MONTH}-06`,
    period: 'full_day',
    start_time: null,
    hours: null,
    reason: '',
    note: '',
    status: 'approved',
  } as const;
  company.get(leave).push(request);
  expect(leaveDays(company, request)).toBe(2);
  expect(attendanceMonth(company, MASUD, MONTH).totals).toMatchObject({ on_leave: 2, weekend: 8 });
});
