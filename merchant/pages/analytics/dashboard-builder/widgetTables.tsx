import { useQuery } from '@tanstack/react-query';
import type { ComponentType } from 'react';
import { useTranslation } from 'react-i18next';
import { type AnalyticsPeriod, analyticsQueries } from '../../../api/figures/analytics';
import { Figure } from '../../../shared/analytics/Figure';
import { ReportLoaded } from '../../../shared/analytics/ReportLoaded';
import { BottleneckTable } from '../shared/BottleneckTable';
import { CountTable } from '../shared/CountTable';
import { FactTable } from '../shared/FactTable';
import { OrderFunnelTable } from '../shared/OrderFunnelTable';
import { OrdersBySourceTable, OrdersByStatusTable } from '../shared/orderCounts';
import { ReportBlock } from '../shared/ReportBlock';
import { ReportTable } from '../shared/ReportTable';
import { TopProductsTable } from '../shared/TopProductsTable';

interface WidgetTableProps {
  title: string;
  range: AnalyticsPeriod;
}

/** Widgets that show a report, by id. Cards of the same report share its cached request. */
export const WIDGET_TABLES: Readonly<Record<string, ComponentType<WidgetTableProps>>> = {
  table_ana02_overview: OverviewKpiTable,
  funnel_ana02: ({ title, range }) => (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.overview(range))}>
      {({ funnel }) => <OrderFunnelTable funnel={funnel} />}
    </ReportLoaded>
  ),
  table_ana11_source: OrderSources,
  table_ana11_status: OrderStatuses,
  table_ana04_products: ({ title, range }) => (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.products(range))}>
      {({ top_selling }) => <TopProductsTable top_selling={top_selling} />}
    </ReportLoaded>
  ),
  table_ana03_bottleneck: ({ title, range }) => (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.operations(range))}>
      {(report) => <BottleneckTable {...report} />}
    </ReportLoaded>
  ),
  table_ana06_agents: AgentPerformanceTable,
};

function OverviewKpiTable({ title, range }: WidgetTableProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.overview(range))}>
      {({ kpis, orders_by_status = {} }) => {
        const statuses = Object.entries(orders_by_status);
        return (
          <ReportBlock title={t('analytics.ana02')}>
            {kpis && (
              <FactTable
                rows={[
                  [
                    [t('analytics.kpi.orders'), kpis.total_orders],
                    [t('analytics.kpi.confirmed'), kpis.confirmed_orders],
                  ],
                  [
                    [t('analytics.kpi.revenue'), <Figure key="sale" value={kpis.revenue} />],
                    [t('analytics.kpi.netProfit'), <Figure key="profit" value={kpis.net_profit} />],
                  ],
                  [
                    [
                      t('analytics.kpi.estimatedProfit'),
                      <Figure key="likely" value={kpis.estimated_profit} />,
                    ],
                    [t('analytics.kpi.adSpend'), <Figure key="ads" value={kpis.ad_spend} />],
                  ],
                ]}
              />
            )}
            {statuses.length > 0 && <CountTable head={t('analytics.status')} counts={statuses} />}
          </ReportBlock>
        );
      }}
    </ReportLoaded>
  );
}

function OrderSources({ title, range }: WidgetTableProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.sourceStatus(range))}>
      {(orders) => (
        <ReportBlock title={t('analytics.source')}>
          <OrdersBySourceTable {...orders} />
        </ReportBlock>
      )}
    </ReportLoaded>
  );
}

function OrderStatuses({ title, range }: WidgetTableProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.sourceStatus(range))}>
      {(orders) => (
        <ReportBlock title={t('analytics.status')}>
          <OrdersByStatusTable {...orders} />
        </ReportBlock>
      )}
    </ReportLoaded>
  );
}

function AgentPerformanceTable({ title, range }: WidgetTableProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded title={title} query={useQuery(analyticsQueries.customersTeam('agent_performance', range))}>
      {({ rows }) => (
        <ReportBlock title={t('analytics.ana06.agentPerformanceTitle')}>
          <ReportTable
            minWidth={300}
            rows={rows}
            columns={[
              {
                head: t('analytics.ana06.agent'),
                cell: ({ full_name, user_id }) => <bdi>{full_name || `#${user_id}`}</bdi>,
              },
              { head: t('analytics.ana06.assigned'), end: true, cell: ({ assigned }) => assigned },
              { head: t('analytics.ana06.delivered'), end: true, cell: ({ delivered }) => delivered },
              { head: t('analytics.ana06.cancelPct'), end: true, cell: ({ cancel_pct }) => `${cancel_pct}%` },
              { head: t('analytics.ana06.returnPct'), end: true, cell: ({ return_pct }) => `${return_pct}%` },
            ]}
          />
        </ReportBlock>
      )}
    </ReportLoaded>
  );
}
