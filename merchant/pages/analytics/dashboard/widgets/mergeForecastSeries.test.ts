import { expect, test } from 'vitest';
import type { BusinessIntelligenceReport } from '../../../../api/figures/analytics';
import { mergeForecastSeries } from './mergeForecastSeries';

const day = (date: string, actual: number) => ({
  date,
  actual,
  expected: 40,
  is_anomaly: false,
  direction: null,
  severity: null,
});
const ahead = (date: string) => ({ date, forecast: 50, upper: 60, lower: 30 });
const merge = (
  series: BusinessIntelligenceReport['series'],
  forecast: BusinessIntelligenceReport['forecast'],
) => mergeForecastSeries({ series, forecast, anomalies: [] });

test('the forecast line starts at the last actual value', () => {
  const start = { forecast: 42, upper: 42, lower: 42 };
  const rows = merge([day('2024-05-10', 42), day('2024-05-09', 38)], [ahead('2024-05-11')]);
  expect(rows).toEqual([day('2024-05-09', 38), { ...day('2024-05-10', 42), ...start }, ahead('2024-05-11')]);
  expect(merge([day('2024-05-10', 42)], [ahead('2024-05-10')])).toEqual([
    { ...day('2024-05-10', 42), ...start },
  ]);
});

test('accepts a missing report and a forecast without actual values', () => {
  expect(mergeForecastSeries(undefined)).toEqual([]);
  expect(merge([], [ahead('2024-05-11')])).toEqual([ahead('2024-05-11')]);
});
