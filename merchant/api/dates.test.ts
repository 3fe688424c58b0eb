import { afterEach, expect, test } from 'vitest';
import { i18n } from '../frame/i18n';
import { formatBnDate, formatBnDateTime, formatLocalDate, formatOrderDate } from './dates';

afterEach(() => i18n.changeLanguage('en'));

test('dates are shown in Bengali, orders in the hub in the language of the screen', async () => {
  // Already the next day in Dhaka.
  const late = '2025-03-01T20:05:00Z';
  expect([formatBnDate(late), formatBnDate(''), formatBnDate('soon')]).toEqual(['২/৩/২০২৫', '—', 'soon']);
  expect(formatBnDateTime(late)).toMatch(/^২\/৩\/২০২৫, ২:০৫/);
  expect([formatOrderDate(late), formatOrderDate(null), formatOrderDate('soon')]).toEqual([
    '02/03/2025',
    null,
    null,
  ]);
  expect(formatLocalDate(new Date(late))).toBe('2025-03-02');

  await i18n.changeLanguage('bn');
  expect(formatOrderDate(late)).toBe('২/৩/২০২৫');
});
