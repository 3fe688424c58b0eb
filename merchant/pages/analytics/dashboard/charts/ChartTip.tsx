import { Figure } from '../../../../shared/analytics/Figure';
import classes from './Chart.module.css';
import { SeriesMark } from './ChartLegend';
import type { ChartRow, ChartSeries } from './chartSeries';

interface ChartTipProps {
  isShown: boolean;
  title: string | number | undefined;
  row: ChartRow | undefined;
  series: readonly ChartSeries[];
}

/** Tooltip with the values at the hovered point. */
export function ChartTip({ isShown, title, row, series }: ChartTipProps) {
  if (!isShown || !row) return null;
  return (
    <div className={classes.tip}>
      <b>{title}</b>
      {series.map((one) => {
        const value = row[one.key];
        if (value == null) return null;
        return (
          <div key={one.key} className={classes.tipRow}>
            <SeriesMark series={one} />
            <span>{one.name}</span>
            <Figure value={one.format?.(Number(value)) ?? String(value)} />
          </div>
        );
      })}
    </div>
  );
}
