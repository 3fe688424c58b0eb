import { SimpleGrid, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { type AnalyticsPeriod, analyticsQueries } from '../../../../api/figures/analytics';
import { Figure } from '../../../../shared/analytics/Figure';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { ReportBlock } from '../../shared/ReportBlock';
import { ReportTable } from '../../shared/ReportTable';
import { TopProductsTable } from '../../shared/TopProductsTable';

/** Top sellers, high return rates, low and dead stock, and profitability by product. */
export function ProductsWidget({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const products = useQuery(analyticsQueries.products(range));
  const product = {
    head: t('analytics.ana04.product'),
    cell: ({ item_name }: { item_name: string }) => <bdi>{item_name}</bdi>,
  };
  return (
    <PageCard title={t('analytics.ana04.title')}>
      <ReportLoaded query={products}>
        {({ top_selling, high_return, low_dead_stock, profitability_matrix }) => (
          <SimpleGrid cols={{ base: 1, md: 2 }} spacing="xl" verticalSpacing="lg">
            <TopProductsTable top_selling={top_selling} />
            <ReportBlock title={`${t('analytics.ana04.highReturnTitle')} (≥ ${high_return.threshold_pct}%)`}>
              <ReportTable
                minWidth={240}
                rows={high_return.rows}
                columns={[
                  product,
                  {
                    head: t('analytics.ana04.returnPct'),
                    end: true,
                    cell: ({ return_pct }) => `${return_pct}%`,
                  },
                ]}
              />
            </ReportBlock>
            <ReportBlock title={t('analytics.ana04.lowDeadStockTitle')}>
              <ReportTable
                minWidth={300}
                rows={low_dead_stock.rows}
                columns={[
                  product,
                  {
                    head: t('analytics.ana04.available'),
                    end: true,
                    cell: ({ available }) => <Figure value={available} />,
                  },
                  {
                    head: t('analytics.ana04.onHand'),
                    end: true,
                    cell: ({ on_hand }) => <Figure value={on_hand} />,
                  },
                  {
                    head: t('analytics.ana04.reserved'),
                    end: true,
                    cell: ({ reserved }) => <Figure value={reserved} />,
                  },
                ]}
              />
            </ReportBlock>
            <ReportBlock title={t('analytics.ana04.profitabilityTitle')}>
              <Text size="xs" c="dimmed">
                {t('analytics.ana04.note')}
              </Text>
              <ReportTable
                minWidth={300}
                rows={profitability_matrix.rows}
                columns={[
                  product,
                  {
                    head: t('analytics.ana04.sellPrice'),
                    end: true,
                    cell: ({ sell_price }) => <Figure value={sell_price} />,
                  },
                  {
                    head: t('analytics.ana04.costPrice'),
                    end: true,
                    cell: ({ cost_price }) => <Figure value={cost_price} />,
                  },
                  {
                    head: t('analytics.ana04.marginPct'),
                    end: true,
                    cell: ({ margin_pct }) => `${margin_pct}%`,
                  },
                ]}
              />
            </ReportBlock>
          </SimpleGrid>
        )}
      </ReportLoaded>
    </PageCard>
  );
}
