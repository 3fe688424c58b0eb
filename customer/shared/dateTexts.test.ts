/*
 * Checks the date texts at the edges between their units and for input that is no date.
 */
import { expect, test } from 'vitest';
import { formatDateTime, formatRelativeTime } from './dateTexts';

/**
 * A fixed present: 09:59:31 is 59 seconds ago and still "Just now".
 */
const NOW = Date.parse('2026-12-21T10:00:30Z');

test.each([
  ['2026-12-21T10:05:00Z', 'Just now'],
  ['2026-12-21T09:59:31Z', 'Just now'],
  ['2026-12-21T09:01:30Z', '59m ago'],
  ['2026-12-21T09:00:30Z', '1h ago'],
  ['2026-12-20T10:00:31Z', '23h ago'],
  ['2026-12-15T10:00:00Z', '6d ago'],
  ['2026-12-14T10:00:00Z', '14/12/2026'],
  ['soon', ''],
])('formats %s as the relative time "%s"', (time, text) => {
  expect(formatRelativeTime(time, NOW)).toBe(text);
});

// 20:12 UTC is expected as 02:12 the next day, so the tests have to run in a time zone six hours
// ahead of UTC.
test.each([
  ['2026-12-21T20:12:26Z', '22 Dec 2026, 02:12'],
  ['', ''],
])('formats %s as the date and time "%s"', (time, text) => {
  expect(formatDateTime(time)).toBe(text);
});
