import { Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { type AnalyticsPeriod, analyticsQueries } from '../../../../api/figures/analytics';
import { Figure } from '../../../../shared/analytics/Figure';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { ReportTable } from '../../shared/ReportTable';

interface PartProps {
  range: AnalyticsPeriod;
}

/** Agent performance, or customer statistics. */
export function CustomersTeamWidget({ range }: PartProps) {
  const { t } = useTranslation();
  const [part, setPart] = useState('agent_performance');
  return (
    <PageCard
      title={t('analytics.ana06.title')}
      end={
        <Select
          w={200}
          size="xs"
          aria-label={t('analytics.ana06.title')}
          allowDeselect={false}
          data={[
            { value: 'agent_performance', label: t('analytics.ana06.agentPerformanceTitle') },
            { value: 'customer_details', label: t('analytics.ana06.customerDetailsTitle') },
          ]}
          value={part}
          onChange={(value) => setPart(value ?? part)}
        />
      }
    >
      {part === 'agent_performance' ? <Agents range={range} /> : <Customers range={range} />}
    </PageCard>
  );
}

function Agents({ range }: PartProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded query={useQuery(analyticsQueries.customersTeam('agent_performance', range))}>
      {({ rows }) => (
        <ReportTable
          minWidth={500}
          rows={rows}
          columns={[
            {
              head: t('analytics.ana06.agent'),
              phone: [1, 'start'],
              cell: ({ full_name, user_id }) => <bdi>{full_name || `#${user_id}`}</bdi>,
            },
            {
              head: t('analytics.ana06.orders'),
              phone: [2, 'start', 'named'],
              end: true,
              cell: ({ assigned }) => assigned,
            },
            {
              head: t('analytics.ana06.revenue'),
              phone: [1, 'end'],
              end: true,
              cell: ({ revenue }) => <Figure value={revenue} />,
            },
            {
              head: t('analytics.ana06.assigned'),
              phone: [2, 'next', 'named'],
              end: true,
              cell: ({ assigned }) => assigned,
            },
            {
              head: t('analytics.ana06.delivered'),
              phone: [2, 'end', 'named'],
              end: true,
              cell: ({ delivered }) => delivered,
            },
            {
              head: t('analytics.ana06.cancelPct'),
              phone: [3, 'start', 'named'],
              end: true,
              cell: ({ cancel_pct }) => `${cancel_pct}%`,
            },
            {
              head: t('analytics.ana06.returnPct'),
              phone: [3, 'end', 'named'],
              end: true,
              cell: ({ return_pct }) => `${return_pct}%`,
            },
          ]}
        />
      )}
    </ReportLoaded>
  );
}

function Customers({ range }: PartProps) {
  const { t } = useTranslation();
  return (
    <ReportLoaded query={useQuery(analyticsQueries.customersTeam('customer_details', range))}>
      {({ rows }) => (
        <ReportTable
          minWidth={500}
          rows={rows}
          columns={[
            {
              head: t('analytics.ana06.customer'),
              phone: [1, 'start'],
              cell: ({ full_name }) => <bdi>{full_name || '—'}</bdi>,
            },
            {
              head: t('analytics.ana06.orders'),
              phone: [2, 'end', 'named'],
              end: true,
              cell: ({ orders }) => orders,
            },
            {
              head: t('analytics.ana06.revenue'),
              phone: [1, 'end'],
              end: true,
              cell: ({ revenue }) => <Figure value={revenue} />,
            },
            {
              head: t('analytics.ana06.phone'),
              phone: [2, 'start'],
              cell: ({ phone }) => <Ltr>{phone}</Ltr>,
            },
            {
              head: t('analytics.ana06.lastPlaced'),
              phone: [3, 'start', 'named'],
              cell: ({ last_placed }) => <Ltr>{last_placed}</Ltr>,
            },
            {
              head: t('analytics.ana06.repeat'),
              phone: [3, 'end', 'named'],
              cell: ({ repeat }) => (repeat ? 'Yes' : 'No'),
            },
          ]}
        />
      )}
    </ReportLoaded>
  );
}
