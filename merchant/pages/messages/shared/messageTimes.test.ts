import { expect, test } from 'vitest';
import { formatConversationTime, formatDayLabel, formatMessageTime } from './messageTimes';

test('shows times as today, yesterday or a date, depending on the calendar day', () => {
  const now = '2026-03-01';
  const at = (...parts: [number, number, number, number, number]) => new Date(...parts).toISOString();
  const all = (time: string) =>
    [formatConversationTime, formatMessageTime, formatDayLabel].map((f) => f(time, now));
  expect(all(at(2026, 2, 1, 0, 5))).toEqual(['00:05', '00:05', 'Today']);
  expect(all(at(2026, 1, 28, 23, 59))).toEqual(['Yesterday', '28 Feb, 23:59', 'Yesterday']);
  expect(all(at(2026, 1, 27, 9, 30))).toEqual(['27 Feb', '27 Feb, 09:30', '27 Feb 2026']);
  expect(formatConversationTime(null, now)).toBe('');
});
