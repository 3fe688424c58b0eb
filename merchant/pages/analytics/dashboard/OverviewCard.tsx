import { Box, Grid, Text } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import { useTranslation } from 'react-i18next';
import { AlertLine } from '../../../../common/office/AlertLine';
import { PageCard } from '../../../../common/office/PageCard';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import type { AnalyticsKpis, AnalyticsOverview } from '../../../api/figures/analytics';
import { Figure } from '../../../shared/analytics/Figure';
import { SteadyHeight } from '../../../shared/analytics/SteadyHeight';
import { CountTable } from '../shared/CountTable';
import { FactTable } from '../shared/FactTable';
import { OrderFunnelTable } from '../shared/OrderFunnelTable';

interface OverviewCardProps {
  /** Also undefined if loading failed; the page shows the error. */
  overview: AnalyticsOverview | undefined;
  isLoading: boolean;
}

/** Key figures, orders by status and the order funnel. */
export function OverviewCard({ overview, isLoading }: OverviewCardProps) {
  const { t } = useTranslation();
  const { kpis, orders_by_status = {}, funnel } = overview ?? {};
  const statuses = Object.entries(orders_by_status);
  return (
    <PageCard title={t('analytics.ana02')}>
      <SteadyHeight isLoading={isLoading}>
        {isLoading && <ListMessage kind="loading" text={t('analytics.loading')} />}
        {kpis && (
          <>
            <Box mb="md">
              <AlertLine
                title={t('analytics.formulaTitle')}
                icon={<IconInfoCircle size={20} stroke={1.6} />}
                color="blue"
                role="note"
              >
                {t('analytics.formula')}
              </AlertLine>
            </Box>
            <Grid gap="xl">
              <Grid.Col span={{ base: 12, lg: 6 }}>
                <KpiTable kpis={kpis} />
                {statuses.length > 0 && (
                  <Text size="xs" c="dimmed" mt="xs">
                    {t('analytics.confirmedOrStanding')}
                  </Text>
                )}
              </Grid.Col>
              {statuses.length > 0 && (
                <Grid.Col span={{ base: 12, sm: 6, lg: 3 }}>
                  <CountTable head={t('analytics.status')} counts={statuses} />
                </Grid.Col>
              )}
              <Grid.Col span={{ base: 12, sm: 6, lg: 3 }}>
                <OrderFunnelTable funnel={funnel} />
              </Grid.Col>
            </Grid>
          </>
        )}
      </SteadyHeight>
    </PageCard>
  );
}

function KpiTable({ kpis }: { kpis: AnalyticsKpis }) {
  const { t } = useTranslation();
  const amount = (name: keyof AnalyticsKpis) => <Figure value={kpis[name]} />;
  return (
    <FactTable
      rows={[
        [
          [t('analytics.kpi.orders'), <b key="orders">{kpis.total_orders}</b>],
          [t('analytics.kpi.confirmed'), <b key="confirmed">{kpis.confirmed_orders}</b>],
        ],
        [
          [t('analytics.kpi.revenue'), amount('revenue')],
          [t('analytics.kpi.netProfit'), <b key="profit">{amount('net_profit')}</b>],
        ],
        [
          [t('analytics.kpi.estimatedProfit'), amount('estimated_profit')],
          [t('analytics.kpi.sale'), amount('revenue')],
        ],
        [
          [t('analytics.kpi.cogs'), amount('cogs')],
          ['', ''],
        ],
        [
          [t('analytics.kpi.delivery'), amount('courier_cost')],
          [t('analytics.kpi.rto'), amount('rto_cost')],
        ],
        [
          [t('analytics.kpi.adSpend'), amount('ad_spend')],
          [t('analytics.kpi.gatewayFee'), amount('gateway_fee')],
        ],
      ]}
    />
  );
}
