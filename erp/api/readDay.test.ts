import { expect, test } from 'vitest';
import { dayError, readDay, readMonth } from './readDay';

test.each([
  ['2026-12-05', '2026-12-05'],
  ['2026-2-5', '2026-02-05'],
  ['20261205', '2026-12-05'],
  ['২০২৬-১২-০৫', '2026-12-05'],
  ['05/12/2026', '2026-12-05'],
  ['5.12.26', '2026-12-05'],
  [' ', ''],
  ['2026-02-30', null],
  ['12/24/2026', null],
  ['0206-12-15', null],
  ['2026-12', null],
  ['05/12/20', null],
  ['26-12-05', null],
  ['tomorrow', null],
])('%s is read as %s', (typed, day) => {
  expect(readDay(typed)).toBe(day);
});

test('reads a month with and without separators', () => {
  const typed = ['2026-12', '2026/2', '202612', '12/2026', '২০২৬-১২', '', '2026-13', '2026'];
  expect(typed.map(readMonth)).toEqual([
    '2026-12',
    '2026-02',
    '2026-12',
    '2026-12',
    '2026-12',
    '',
    null,
    null,
  ]);
});

test('the error message distinguishes nonexistent days from invalid dates', () => {
  const typed = ['31/11/2026', '2026-02-30', '12/24/2026', '24-12-26', 'tomorrow'];
  const errors = ['noSuchDay', 'noSuchDay', 'notADate', 'notADate', 'notADate'];
  expect(typed.map(dayError)).toEqual(errors.map((name) => `office.${name}`));
});
