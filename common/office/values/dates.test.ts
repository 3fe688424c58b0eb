import i18next from 'i18next';
import { beforeAll, expect, test } from 'vitest';
import { formatBnDate, formatBnDateTime, formatOrderDate } from './dates';

beforeAll(() => i18next.init({ lng: 'en' }));

test('formats dates in Bengali, and order dates in the current language', async () => {
  // Already the next day in Dhaka.
  const late = '2025-03-01T20:05:00Z';
  expect([formatBnDate(late), formatBnDate(''), formatBnDate('soon')]).toEqual(['২/৩/২০২৫', '—', 'soon']);
  expect(formatBnDateTime(late)).toMatch(/^২\/৩\/২০২৫, ২:০৫/);
  expect([formatOrderDate(late), formatOrderDate(null), formatOrderDate('soon')]).toEqual([
    '02/03/2025',
    null,
    null,
  ]);

  await i18next.changeLanguage('bn');
  expect(formatOrderDate(late)).toBe('২/৩/২০২৫');
});
