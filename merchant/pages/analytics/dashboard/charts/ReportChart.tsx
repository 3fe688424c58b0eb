import { Group, Skeleton, Text } from '@mantine/core';
import { Boundary } from '../../../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../../../common/loading/lazyWithRetry';
import { ChartLegend } from './ChartLegend';
import { ChartValues } from './ChartValues';
import type { ReportChartProps } from './chartSeries';

const ReportPlot = lazyWithRetry(() => import('./ReportPlot'));

/** Chart of bars, lines and points on one horizontal axis. The chart library is loaded on first use. */
export function ReportChart({ title, height = 300, ...plot }: ReportChartProps) {
  return (
    <>
      <Group justify="space-between" gap="xs" mb="sm">
        {title && (
          <Text size="xs" c="dimmed" fw={500}>
            {title}
          </Text>
        )}
        <ChartLegend series={plot.series} />
      </Group>
      <Boundary waiting={<Skeleton h={height} />}>
        <ReportPlot {...plot} height={height} />
      </Boundary>
      <ChartValues title={title} {...plot} />
    </>
  );
}
