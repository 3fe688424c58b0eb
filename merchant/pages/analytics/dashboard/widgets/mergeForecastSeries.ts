import type { BusinessIntelligenceReport } from '../../../../api/figures/analytics';

type Day = BusinessIntelligenceReport['series'][number];
type Forecast = BusinessIntelligenceReport['forecast'][number];

/** A past day, a forecast day, or the last past day, which has both values. */
export type ForecastChartRow = { date: string } & Partial<Day> & Partial<Forecast>;

/** Merges history and forecast by day. The forecast starts at the last actual value, so that the lines connect. */
export function mergeForecastSeries(report: BusinessIntelligenceReport | undefined): ForecastChartRow[] {
  if (!report) return [];
  const rows = new Map<string, ForecastChartRow>();
  for (const { date, actual, expected, is_anomaly, direction, severity } of report.series) {
    rows.set(date, { date, actual, expected, is_anomaly, direction, severity });
  }
  for (const { date, forecast, upper, lower } of report.forecast) {
    rows.set(date, { ...rows.get(date), date, forecast, upper, lower });
  }
  const sorted = [...rows.values()].sort((one, other) => (one.date < other.date ? -1 : 1));
  const last = sorted.findLast(({ actual }) => actual !== undefined);
  if (last) Object.assign(last, { forecast: last.actual, upper: last.actual, lower: last.actual });
  return sorted;
}
