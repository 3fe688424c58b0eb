import { Select, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatMoment } from '../../../../../common/office/values/dates';
import { type AnalyticsPeriod, analyticsQueries } from '../../../../api/figures/analytics';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { ReportTable } from '../../shared/ReportTable';
import { activityMessage } from './activityMessage';

interface PartProps {
  range: AnalyticsPeriod;
}

/** Recent activity, or the web orders that are still pending. */
export function ActivityWidget({ range }: PartProps) {
  const { t } = useTranslation();
  const [part, setPart] = useState('activity');
  return (
    <PageCard
      title={t('analytics.ana07.title')}
      end={
        <Select
          w={200}
          size="xs"
          aria-label={t('analytics.ana07.title')}
          allowDeselect={false}
          data={[
            { value: 'activity', label: t('analytics.ana07.title') },
            { value: 'pending_web_orders', label: t('analytics.ana07.pendingWebOrders') },
          ]}
          value={part}
          onChange={(value) => setPart(value ?? part)}
        />
      }
    >
      {part === 'activity' ? <Events range={range} /> : <PendingWebOrders range={range} />}
    </PageCard>
  );
}

function Events({ range }: PartProps) {
  const { t, i18n } = useTranslation();
  return (
    <ReportLoaded query={useQuery(analyticsQueries.activity('activity', range))}>
      {({ items }) => (
        <ReportTable
          minWidth={500}
          rows={items}
          columns={[
            {
              head: t('analytics.ana07.occurredAt'),
              phone: [2, 'start'],
              cell: ({ occurred_at }) => <Ltr>{formatMoment(occurred_at)}</Ltr>,
            },
            {
              head: t('analytics.ana07.title'),
              phone: [1, 'start'],
              cell: (event) => activityMessage(i18n, event),
            },
            {
              head: t('analytics.ana07.actor'),
              phone: [2, 'end'],
              cell: ({ actor_name }) => (actor_name ? <bdi>{actor_name}</bdi> : '—'),
            },
          ]}
        />
      )}
    </ReportLoaded>
  );
}

const PendingWebOrders = ({ range }: PartProps) => (
  <ReportLoaded query={useQuery(analyticsQueries.activity('pending_web_orders', range))}>
    {({ count }) => (
      <Text fw={600} fz={24}>
        {count}
      </Text>
    )}
  </ReportLoaded>
);
