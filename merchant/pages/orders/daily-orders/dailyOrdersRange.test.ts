import { expect, test } from 'vitest';
import { type DailyPreset, dailyOrdersRange } from './dailyOrdersRange';

test.each<[DailyPreset, string, string, string]>([
  ['today', '2026-03-01', '2026-03-01', '2026-03-01'],
  ['yesterday', '2026-03-01', '2026-02-28', '2026-02-28'],
  ['yesterday', '2026-01-01', '2025-12-31', '2025-12-31'],
  ['last7', '2026-05-03', '2026-04-27', '2026-05-03'],
])('the date range for "%s" on %s', (preset, now, from, to) => {
  expect(dailyOrdersRange(preset, now)).toEqual({
    placed_at_gte: `${from}T00:00:00`,
    placed_at_lte: `${to}T23:59:59`,
  });
});
