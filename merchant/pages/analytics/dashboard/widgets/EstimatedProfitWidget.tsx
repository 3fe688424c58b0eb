import { Card, Group, SimpleGrid, Stack, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatFixed2, formatTaka } from '../../../../../common/office/values/amounts';
import { type AnalyticsPeriod, analyticsQueries } from '../../../../api/figures/analytics';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { FigureTile } from '../../shared/FigureTile';
import { ReportChart } from '../charts/ReportChart';
import { useDayWindow } from './useDayWindow';

/** Estimated profit after advertising, based on the expected deliveries. */
export function EstimatedProfitWidget({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const { period, daySwitch } = useDayWindow(range, {
    days7: t('analytics.ana08.days7'),
    days30: t('analytics.ana08.days30'),
  });
  return (
    <ReportLoaded
      title={t('analytics.ana08.title')}
      query={useQuery(analyticsQueries.estimatedProfit(period))}
    >
      {(report) => (
        <Stack gap="sm">
          <Group justify="space-between">
            <Title order={2}>{t('analytics.ana08.title')}</Title>
            {daySwitch}
          </Group>
          <Card>
            <SimpleGrid cols={{ base: 2, md: 4 }} spacing="sm">
              <FigureTile label={t('analytics.ana08.netProfit')} value={formatTaka(report.net_profit)} />
              <FigureTile
                label={t('analytics.ana08.estimatedProfit')}
                value={formatTaka(report.estimated_profit)}
              />
              <FigureTile label={t('analytics.ana08.adSpend')} value={formatTaka(report.ad_spend)} />
              <FigureTile
                label={t('analytics.ana08.aiVerdict')}
                value={
                  <span>
                    {t(
                      report.ai_verdict === 'Profitable'
                        ? 'analytics.ana08.profitable'
                        : 'analytics.ana08.notProfitable',
                    )}
                  </span>
                }
              />
            </SimpleGrid>
            <SimpleGrid cols={{ base: 1, sm: 3 }} spacing="sm" mt="sm">
              <FigureTile
                label={t('analytics.ana08.webOrderCompletionRate')}
                value={`${formatFixed2(report.web_order_completion_rate)}%`}
              />
              <FigureTile
                label={t('analytics.ana08.ecomOrderDeliveryRate')}
                value={`${formatFixed2(report.ecom_order_delivery_rate)}%`}
              />
              <FigureTile
                label={t('analytics.ana08.netProfitPerWebOrder')}
                value={formatTaka(report.net_profit_per_web_order)}
              />
            </SimpleGrid>
          </Card>
          <Card>
            <ReportChart
              title={t('analytics.ana08.chartTitle')}
              place="day"
              rows={report.dual_axis}
              series={[
                {
                  key: 'net_profit',
                  name: t('analytics.ana08.netProfitBar'),
                  form: 'bar',
                  color: '#4dabf7',
                  edge: '#1c7ed6',
                  axisColor: 'var(--figure-blue)',
                  format: formatTaka,
                },
                {
                  key: 'profit_to_ad_spend_ratio',
                  name: t('analytics.ana08.profitToAdSpendRatioLine'),
                  form: 'line',
                  color: '#e03131',
                  axis: 'right',
                  axisColor: 'var(--figure-red)',
                },
              ]}
            />
          </Card>
        </Stack>
      )}
    </ReportLoaded>
  );
}
