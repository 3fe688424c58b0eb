import { useTranslation } from 'react-i18next';
import type { MarketingReport } from '../../../../api/figures/analytics';
import { heatCellColor } from '../../../../api/figures/analyticsDisplay';
import { WEEKDAY_CODES } from '../../../../api/staff/attendance';
import { ScrollBox } from '../../shared/ScrollBox';
import classes from './HourlyHeatmap.module.css';

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);
/** Initial scroll position if the whole day doesn't fit. */
const FIRST_HOUR = 8;
const HOUR_WIDTH = 26;

const scrollToMorning = (box: HTMLDivElement | null) => {
  if (box) box.scrollLeft = FIRST_HOUR * HOUR_WIDTH;
};

/** Orders by weekday and hour: the more there are, the stronger the colour. */
export function HourlyHeatmap({ grid, max }: MarketingReport['hourly_heatmap']) {
  const { t } = useTranslation();
  return (
    <ScrollBox className={classes.box} setInitialScroll={scrollToMorning}>
      <table className={classes.map} dir="ltr">
        <thead>
          <tr>
            <td />
            {HOURS.map((hour) => (
              <th key={hour} scope="col">
                {hour}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {WEEKDAY_CODES.slice(0, grid.length).map((day, row) => (
            <tr key={day}>
              <th scope="row">{t(`analytics.ana05.${day}`)}</th>
              {HOURS.map((hour) => {
                const count = grid[row]?.[hour] ?? 0;
                return (
                  <td key={hour} title={String(count)} style={{ background: heatCellColor(count, max) }}>
                    <span className={classes.count}>{count}</span>
                  </td>
                );
              })}
            </tr>
          ))}
        </tbody>
      </table>
    </ScrollBox>
  );
}
