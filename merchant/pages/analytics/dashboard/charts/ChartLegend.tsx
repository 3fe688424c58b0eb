import { Group, Text } from '@mantine/core';
import classes from './Chart.module.css';
import type { ChartSeries } from './chartSeries';

/** Legend icon that looks like the series in the chart. */
export function SeriesMark({ series }: { series: ChartSeries }) {
  const { form, color, edge, dashes } = series;
  const edged = { '--series-edge': edge ?? color } as React.CSSProperties;
  return (
    <svg width="16" height="12" aria-hidden="true" style={{ flex: 'none' }}>
      {form === 'bar' && (
        <rect className={classes.bar} style={edged} x="2" y="1" width="10" height="10" rx="1" fill={color} />
      )}
      {form === 'points' && <circle cx="7" cy="6" r="5" fill={color} />}
      {(form === 'line' || form === 'area') && (
        <line
          className={edge && classes.edged}
          style={edged}
          x1="0"
          x2="16"
          y1="6"
          y2="6"
          stroke={color}
          strokeWidth="2.5"
          strokeDasharray={dashes}
        />
      )}
    </svg>
  );
}

export const ChartLegend = ({ series }: { series: readonly ChartSeries[] }) => (
  <Group gap="4px 16px">
    {series.map((one) => (
      <Group key={one.key} gap={6} wrap="nowrap">
        <SeriesMark series={one} />
        <Text size="xs">{one.name}</Text>
      </Group>
    ))}
  </Group>
);
