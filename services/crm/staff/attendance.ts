import { addMonths, dayOf, monthEnd, today, weekdayOf } from '../../../common/values/days';
import { dayFromNow, eachDay, isoTime, readTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../core/store';
import { seededRandom } from '../random';
import { staff, staffMember } from './staff';
import { workingStaff } from './staffRecords';

/** Attendance of staff. The status of a day follows from the times, working hours, holidays and leave. */

export const DAY_STATUSES = [
  'present',
  'late',
  'absent',
  'half_day',
  'on_leave',
  'holiday',
  'weekend',
] as const;
type DayStatus = (typeof DAY_STATUSES)[number];

interface Mark {
  check_in_at: number | null;
  check_out_at: number | null;
  /** Set by a manager, overriding the status derived from the times. */
  status: DayStatus | '';
  note: string;
}

export interface Leave {
  id: number;
  user_id: number;
  type: 'casual' | 'sick' | 'annual' | 'unpaid';
  from_date: string;
  to_date: string;
  period: 'full_day' | 'first_half' | 'second_half' | 'hours';
  start_time: string | null;
  hours: number | null;
  reason: string;
  note: string;
  status: 'pending' | 'approved' | 'rejected' | 'cancelled';
}

const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];
const MINUTE = 60_000;

export const officeHours = table(() => ({
  work_start: '10:00',
  work_end: '18:00',
  grace_minutes: 15,
  weekend_days: ['fri'],
}));

export const shifts = sampleTable(() => [
  shift(1, 'morning', 'Morning', 'সকাল', '08:00', '16:00', true),
  shift(2, 'evening', 'Evening', 'সন্ধ্যা', '14:00', '22:00', true),
  shift(3, 'night', 'Night', 'রাত', '22:00', '06:00', false),
]);

function shift(
  id: number,
  code: string,
  name_en: string,
  name_bn: string,
  start_time: string,
  end_time: string,
  active: boolean,
) {
  return { id, code, name_en, name_bn, start_time, end_time, weekend_days: null as string[] | null, active };
}

const HOLIDAYS = [
  ['02-21', 'Language Martyrs’ Day'],
  ['03-26', 'Independence Day'],
  ['04-14', 'Bengali New Year'],
  ['12-16', 'Victory Day'],
];

/** Includes last year's, because December is still looked at in January. */
export const holidays = table(() =>
  [addMonths(today(), -12), today()]
    .flatMap((day) => HOLIDAYS.map(([date, name = '']) => ({ date: `${day.slice(0, 4)}-${date}`, name })))
    .map((holiday, index) => ({ id: index + 1, ...holiday })),
);

export const leave = sampleTable((): Leave[] => {
  const whole = { period: 'full_day', start_time: null, hours: null, note: '' } as const;
  return [
    {
      ...whole,
      id: 1,
      user_id: 11,
      type: 'sick',
      from_date: dayFromNow(-9),
      to_date: dayFromNow(-8),
      reason: 'Fever',
      status: 'approved',
    },
    {
      ...whole,
      id: 2,
      user_id: 3,
      type: 'casual',
      from_date: dayFromNow(5),
      to_date: dayFromNow(6),
      reason: 'Sister’s wedding',
      status: 'pending',
    },
    {
      ...whole,
      id: 3,
      user_id: 13,
      type: 'casual',
      from_date: dayFromNow(2),
      to_date: dayFromNow(2),
      period: 'hours',
      start_time: '15:00',
      hours: 2,
      reason: '',
      status: 'pending',
    },
  ];
});

interface Hours {
  start: string;
  end: string;
  grace: number;
  freeDays: string[];
}

/** Working hours that applied before `until`, the earliest first. */
const earlierHours = table(() => [] as { user_id: number; until: string; hours: Hours }[]);

/** Has to be called before working hours change. Keeps the old ones for past days, and for today after check-in. */
export function archiveWorkingHours(company: Store): void {
  for (const { user_id } of company.get(staff)) {
    const hours = hoursOf(company, user_id, today());
    const hasCome = company.get(marks).get(keyOf(user_id, today()))?.check_in_at;
    company.get(earlierHours).push({ user_id, until: hasCome ? dayFromNow(1) : today(), hours });
  }
}

/** Working hours of a user on a day: their own shift, or else the office hours. */
function hoursOf(company: Store, userId: number, date: string): Hours {
  const kept = company
    .get(earlierHours)
    .find(({ user_id, until }) => user_id === userId && date < until)?.hours;
  if (kept) return kept;
  const office = company.get(officeHours);
  const { shift_id } = staffMember(company, userId);
  const own = company.get(shifts).find(({ id }) => id === shift_id);
  return {
    start: own?.start_time ?? office.work_start,
    end: own?.end_time ?? office.work_end,
    grace: office.grace_minutes,
    freeDays: own?.weekend_days ?? office.weekend_days,
  };
}

const keyOf = (userId: number, date: string) => `${userId} ${date}`;

const marks = table((company) => {
  const all = new Map<string, Mark>();
  if (!hasSamples(company)) return all;
  const random = seededRandom(company.tenantId * 31);
  for (const { user_id, entered_on } of workingStaff(company)) {
    for (let back = 60; back >= 0; back -= 1) {
      const date = dayFromNow(-back);
      const { start } = hoursOf(company, user_id, date);
      const [comes, late, stays] = [random(), random(), random()];
      const came = readTime(`${date}T${start}`) + (late * late * 45 - 10) * MINUTE;
      const left = came + (stays < 0.04 ? 4 : 8 + stays / 2) * 60 * MINUTE;
      // The owner has no entry for today, so that checking in can be tried.
      const isOff =
        isDayOff(company, user_id, date) ||
        isOnLeave(company, user_id, date) ||
        (back === 0 && user_id === 1);
      if (comes > 0.95 || came > Date.now() || isOff || date <= entered_on) continue;
      all.set(keyOf(user_id, date), {
        check_in_at: came,
        check_out_at: left < Date.now() ? left : null,
        status: '',
        note: '',
      });
    }
  }
  return all;
});

const isWeekend = (company: Store, userId: number, date: string) =>
  hoursOf(company, userId, date).freeDays.includes(WEEKDAYS[weekdayOf(date)] ?? '');
const isHoliday = (company: Store, date: string) => company.get(holidays).some((one) => one.date === date);
const isDayOff = (company: Store, userId: number, date: string) =>
  isWeekend(company, userId, date) || isHoliday(company, date);

const isOnLeave = (company: Store, userId: number, date: string) =>
  company
    .get(leave)
    .some(
      (one) =>
        one.user_id === userId &&
        one.status === 'approved' &&
        one.period === 'full_day' &&
        one.from_date <= date &&
        date <= one.to_date,
    );

/** The attendance entry of a day, created if missing. */
export function attendanceOf(company: Store, userId: number, date: string): Mark {
  const key = keyOf(userId, date);
  const mark = company.get(marks).get(key) ?? { check_in_at: null, check_out_at: null, status: '', note: '' };
  company.get(marks).set(key, mark);
  return mark;
}

const LONGEST_SHIFT = 16 * 60 * MINUTE;

/**
 * The day that a check-in or check-out counts for. On a night shift that is still yesterday, even for staff who check
 * in after midnight.
 */
export function workday(company: Store, userId: number, now = Date.now()): string {
  const yesterday = dayOf(now - 24 * 60 * MINUTE);
  const { check_in_at: came, check_out_at: left } = company.get(marks).get(keyOf(userId, yesterday)) ?? {};
  const { start, end } = hoursOf(company, userId, yesterday);
  const isNight = end < start && now < readTime(`${dayOf(now)}T${end}`);
  const isOpen = came ? !left && now - came < LONGEST_SHIFT : isNight;
  return isOpen ? yesterday : dayOf(now);
}

/** Corrections by a manager. A status that equals the derived one isn't stored, so that it follows the times. */
export function correctAttendance(
  company: Store,
  userId: number,
  date: string,
  changes: Partial<Mark>,
): void {
  const mark = attendanceOf(company, userId, date);
  const next = { ...mark, ...changes, status: '' } as const;
  if (next.check_in_at && next.check_out_at && next.check_out_at < next.check_in_at) {
    throw new Refusal(400, 'Nobody leaves before they come.', 'invalid_times');
  }
  Object.assign(mark, next);
  const { status = '' } = changes;
  if (status !== attendanceDay(company, userId, date).status) mark.status = status;
}

export function attendanceDay(company: Store, userId: number, date: string) {
  const mark = company.get(marks).get(keyOf(userId, date));
  const { start, grace } = hoursOf(company, userId, date);
  const came = mark?.check_in_at ?? null;
  const left = mark?.check_out_at ?? null;
  const delay = came === null ? 0 : Math.floor((came - readTime(`${date}T${start}`)) / MINUTE);
  const late_minutes = delay > grace ? delay : 0;
  const work_minutes = came === null || left === null ? 0 : Math.round((left - came) / MINUTE);
  return {
    date,
    status: mark?.status || statusOf(company, userId, date, { came, late_minutes, left, work_minutes }),
    check_in_at: came === null ? null : isoTime(came),
    check_out_at: left === null ? null : isoTime(left),
    late_minutes,
    work_minutes,
    note: mark?.note ?? '',
  };
}

function statusOf(
  company: Store,
  userId: number,
  date: string,
  day: { came: number | null; left: number | null; late_minutes: number; work_minutes: number },
): DayStatus | '' {
  if (day.came !== null) {
    if (day.left !== null && day.work_minutes < 5 * 60) return 'half_day';
    return day.late_minutes > 0 ? 'late' : 'present';
  }
  // Days off don't count as leave.
  if (isHoliday(company, date)) return 'holiday';
  if (isWeekend(company, userId, date)) return 'weekend';
  if (isOnLeave(company, userId, date)) return 'on_leave';
  const { entered_on, expected_from } = staffMember(company, userId);
  return entered_on <= date && expected_from <= date && date < today() ? 'absent' : '';
}

export function attendanceMonth(company: Store, userId: number, month: string) {
  const first = `${month}-01`;
  const days = eachDay(first, monthEnd(first)).map((day) => attendanceDay(company, userId, day));
  const totals: Partial<Record<DayStatus, number>> = {};
  for (const { status } of days) if (status) totals[status] = (totals[status] ?? 0) + 1;
  return { days, totals };
}

/** Number of leave days, without days off. */
export function leaveDays(company: Store, { user_id, from_date, to_date, period, hours }: Leave): number {
  if (period === 'hours') return (hours ?? 0) / 8;
  if (period !== 'full_day') return 0.5;
  return eachDay(from_date, to_date).filter((day) => !isDayOff(company, user_id, day)).length;
}
