import { Card, Grid, Group, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatFixed2, formatTaka } from '../../../../../common/office/values/amounts';
import {
  type AnalyticsPeriod,
  analyticsQueries,
  type MarketingReport,
} from '../../../../api/figures/analytics';
import { Figure } from '../../../../shared/analytics/Figure';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { ReportTable } from '../../shared/ReportTable';
import { ReportChart } from '../charts/ReportChart';
import { HourlyHeatmap } from './HourlyHeatmap';
import { useDayWindow } from './useDayWindow';

/** Ad spend and profit, campaign performance, and a heatmap of order times. */
export function MarketingWidget({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const { period, daySwitch } = useDayWindow(range, {
    days7: t('analytics.ana05.days7'),
    days30: t('analytics.ana05.days30'),
  });
  return (
    <ReportLoaded title={t('analytics.ana05.title')} query={useQuery(analyticsQueries.marketing(period))}>
      {({ ad_spend_vs_profit, hourly_heatmap, campaign_performance }) => (
        <Stack gap="sm">
          <Group justify="space-between">
            <Title order={2}>{t('analytics.ana05.title')}</Title>
            {daySwitch}
          </Group>
          <Grid gap="md" align="stretch">
            <Grid.Col span={{ base: 12, lg: 5 }}>
              <Card h="100%">
                <ReportChart
                  title={t('analytics.ana05.adSpendVsProfitTitle')}
                  place="day"
                  rows={ad_spend_vs_profit}
                  series={[
                    {
                      key: 'ad_spend',
                      name: t('analytics.ana05.adSpendBar'),
                      form: 'bar',
                      color: '#4dabf7',
                      edge: '#1c7ed6',
                      axisColor: 'var(--figure-blue)',
                      format: formatTaka,
                    },
                    {
                      key: 'net_profit',
                      name: t('analytics.ana05.netProfitLine'),
                      form: 'line',
                      color: '#2f9e44',
                      axis: 'right',
                      axisColor: 'var(--figure-green)',
                      format: formatTaka,
                    },
                  ]}
                />
              </Card>
            </Grid.Col>
            <Grid.Col span={{ base: 12, lg: 7 }}>
              <Card h="100%">
                <CardTitle>{t('analytics.ana05.hourlyHeatmapTitle')}</CardTitle>
                <HourlyHeatmap {...hourly_heatmap} />
              </Card>
            </Grid.Col>
          </Grid>
          <Card>
            <CardTitle>{t('analytics.ana05.campaignPerformanceTitle')}</CardTitle>
            <Campaigns rows={campaign_performance} />
          </Card>
        </Stack>
      )}
    </ReportLoaded>
  );
}

const CardTitle = ({ children }: { children: string }) => (
  <Text component="h3" m={0} mb="sm" size="xs" c="dimmed" fw={500}>
    {children}
  </Text>
);

function Campaigns({ rows }: { rows: MarketingReport['campaign_performance'] }) {
  const { t } = useTranslation();
  return (
    <ReportTable
      minWidth={500}
      rows={rows}
      columns={[
        {
          head: t('analytics.ana05.campaign'),
          phone: [1, 'start'],
          cell: ({ campaign }) => (
            <b>
              <bdi>{campaign}</bdi>
            </b>
          ),
        },
        {
          head: t('analytics.ana05.orders'),
          phone: [3, 'start', 'named'],
          end: true,
          cell: ({ orders }) => orders,
        },
        {
          head: t('analytics.ana05.sale'),
          phone: [2, 'start', 'named'],
          end: true,
          cell: ({ sale }) => <Figure value={formatTaka(sale)} />,
        },
        {
          head: t('analytics.ana05.adSpend'),
          phone: [2, 'end', 'named'],
          end: true,
          cell: ({ ad_spend }) => <Figure value={formatTaka(ad_spend)} />,
        },
        {
          head: t('analytics.ana05.netProfit'),
          phone: [1, 'end', 'named'],
          end: true,
          cell: ({ net_profit }) => <Figure value={formatTaka(net_profit)} />,
        },
        {
          head: t('analytics.ana05.roasPct'),
          phone: [3, 'end', 'named'],
          end: true,
          cell: ({ roas_pct }) => <Figure value={`${formatFixed2(roas_pct)}%`} />,
        },
      ]}
    />
  );
}
