import { expect, test } from 'vitest';
import { normalizeTypedDate } from './normalizeTypedDate';

test.each([
  ['24/12/2026', '2026-12-24'],
  [' ৫.২.২০২৬ ', '2026-02-05'],
  ['24/12/26', '2026-12-24'],
  ['২০২৬-১২-০৫', '2026-12-05'],
  // Unchanged: the services return an error message for these.
  ['2026-2-5', '2026-2-5'],
  ['12/24/2026', '12/24/2026'],
  ['24/12/20', '24/12/20'],
  ['24-12-26', '24-12-26'],
  ['2026-12-05T10:00', '2026-12-05T10:00'],
  ['yesterday', 'yesterday'],
])('the typed date %s is sent as %s', (typed, sent) => {
  expect(normalizeTypedDate(typed)).toBe(sent);
});
