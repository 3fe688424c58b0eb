import { VisuallyHidden } from '@mantine/core';
import type { ReportChartProps } from './chartSeries';

/** The chart's values as a table for screen readers. */
export const ChartValues = ({
  title,
  place,
  rows,
  series,
}: Pick<ReportChartProps, 'title' | 'place' | 'rows' | 'series'>) => (
  <VisuallyHidden>
    <table>
      {title && <caption>{title}</caption>}
      <thead>
        <tr>
          <td />
          {series.map(({ key, name }) => (
            <th key={key} scope="col">
              {name}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map((row) => (
          <tr key={String(row[place])}>
            <th scope="row">{row[place]}</th>
            {series.map(({ key, format }) => {
              const value = row[key];
              return <td key={key}>{value != null && (format?.(Number(value)) ?? String(value))}</td>;
            })}
          </tr>
        ))}
      </tbody>
    </table>
  </VisuallyHidden>
);
