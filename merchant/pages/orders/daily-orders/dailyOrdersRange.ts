import { addDays, type Day } from '../../../../common/values/days';

export const DAILY_PRESETS = [
  { value: 'today', labelKey: 'common.today' },
  { value: 'yesterday', labelKey: 'common.yesterday' },
  { value: 'last7', labelKey: 'common.last7Days' },
] as const;

export type DailyPreset = (typeof DAILY_PRESETS)[number]['value'];

/** How many days ago the range begins and ends. */
const DAYS: Record<DailyPreset, [first: number, last: number]> = {
  today: [0, 0],
  yesterday: [1, 1],
  last7: [6, 0],
};

/** From the first second of the range to its last. */
export function dailyOrdersRange(preset: DailyPreset, day: Day) {
  const [first, last] = DAYS[preset];
  return {
    placed_at_gte: `${addDays(day, -first)}T00:00:00`,
    placed_at_lte: `${addDays(day, -last)}T23:59:59`,
  };
}
