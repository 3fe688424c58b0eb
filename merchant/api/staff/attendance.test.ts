import { expect, test } from 'vitest';
import { type DayFields, dayFields, toAttendanceMark } from './attendance';

const DATE = '2026-12-20';
const at = (time: string, date = DATE) => new Date(`${date}T${time}:30`).toISOString();
const day = (status: DayFields['status'], came: string | null, left: string | null) => ({
  date: DATE,
  status,
  check_in_at: came,
  check_out_at: left,
  note: '',
});
const absent = day('absent', null, null);
const late = day('late', at('10:40'), at('18:05'));
const night = day('present', at('22:00'), at('06:00', '2026-12-21'));

test.each<[string, ReturnType<typeof day> | undefined, Partial<DayFields>, object]>([
  ['nothing for a day without a record', undefined, {}, {}],
  [
    'a note together with the current status',
    late,
    { note: ' Bus strike ' },
    { status: 'late', note: 'Bus strike' },
  ],
  [
    'added times without the status "absent"',
    absent,
    { came: '10:00', left: '18:00' },
    { check_in_at: `${DATE}T10:00`, check_out_at: `${DATE}T18:00` },
  ],
  ['only a corrected time', late, { came: '09:55' }, { check_in_at: `${DATE}T09:55` }],
  [
    'a corrected time with the chosen status',
    late,
    { came: '09:55', status: 'half_day' },
    { check_in_at: `${DATE}T09:55`, status: 'half_day' },
  ],
  ['an emptied time as null', late, { came: '' }, { check_in_at: null }],
  ['no status if it is derived from the times', late, { status: '' }, {}],
  [
    'a check-out on the next day if the new check-in is later',
    late,
    { came: '22:00' },
    { check_in_at: `${DATE}T22:00`, check_out_at: '2026-12-21T18:05' },
  ],
  [
    'a check-out on the same day if the new check-in is earlier',
    night,
    { came: '05:00' },
    { check_in_at: `${DATE}T05:00`, check_out_at: `${DATE}T06:00` },
  ],
  ['no check-out if a night shift remains one', night, { came: '22:30' }, { check_in_at: `${DATE}T22:30` }],
])('sends %s', (_, cell, changed, sent) => {
  expect(toAttendanceMark(DATE, cell, changed, { ...dayFields(cell), ...changed })).toEqual({
    date: DATE,
    ...sent,
  });
});
