import { useTranslation } from 'react-i18next';
import { ReportChart } from '../charts/ReportChart';
import type { ForecastChartRow } from './mergeForecastSeries';

const EXPECTED = { color: '#adb5bd', edge: '#667388' };
const FORECAST = { color: '#69db7c', edge: '#2b8a3e' };

/** Actual and expected values, anomalies, and the forecast with its bounds. */
export function ForecastChart({ rows }: { rows: readonly ForecastChartRow[] }) {
  const { t } = useTranslation();
  const name = (key: 'actual' | 'expected' | 'forecast' | 'upper' | 'lower' | 'anomalies') =>
    t(`analytics.businessIntelligence.${key}`);
  return (
    <ReportChart
      isDense
      height={320}
      place="date"
      rows={rows.map((row) => ({ ...row, anomaly: row.is_anomaly ? row.actual : null }))}
      series={[
        { key: 'actual', name: name('actual'), form: 'area', color: '#4dabf7', edge: '#1c7ed6' },
        { key: 'expected', name: name('expected'), form: 'line', dashes: '4 4', ...EXPECTED },
        { key: 'forecast', name: name('forecast'), form: 'line', dashes: '6 4', ...FORECAST },
        { key: 'upper', name: name('upper'), form: 'line', dashes: '2 2', opacity: 0.5, ...FORECAST },
        { key: 'lower', name: name('lower'), form: 'line', dashes: '2 2', opacity: 0.5, ...FORECAST },
        { key: 'anomaly', name: name('anomalies'), form: 'points', color: '#ff6b6b' },
      ]}
    />
  );
}
