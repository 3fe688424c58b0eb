import { expect, test } from 'vitest';
import { readDay } from './readDay';

test.each([
  ['2026-12-05', '2026-12-05'],
  ['2026-2-5', '2026-02-05'],
  ['20261205', '2026-12-05'],
  ['২০২৬-১২-০৫', '2026-12-05'],
  ['05/12/2026', '2026-12-05'],
  [' ', ''],
  ['2026-02-30', null],
  ['12/24/2026', null],
  ['2026-12', null],
  ['tomorrow', null],
])('%s is read as %s', (typed, day) => {
  expect(readDay(typed)).toBe(day);
});
