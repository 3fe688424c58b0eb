import { Group, Select, Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { getChoices } from '../../../../common/office/form/getChoices';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { integrationChanges, integrationQueries } from '../../../api/administration/integrations';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { localMinute } from '../../../shared/localMinute';
import { RowButton } from '../../../shared/RowChange';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useRowChange } from '../../../shared/useRowChange';

const STATUSES = ['pending', 'delivered', 'failed', 'dead'] as const;
const LIMIT = 200;

/** The log of webhook deliveries, including failed ones. */
export default function WebhookDeliveriesPage() {
  const { t } = useTranslation();
  const [endpoint, setEndpoint] = useState('');
  const [status, setStatus] = useState('');
  const endpoints = getChoices(useQuery(integrationQueries.webhooks()));
  const deliveries = useQuery({
    ...integrationQueries.deliveries({
      endpoint_id: endpoint ? Number(endpoint) : null,
      status,
      limit: LIMIT,
    }),
    placeholderData: keepPreviousData,
  });
  const retry = useRowChange(integrationChanges.retryWebhookDelivery);
  const all = { value: '', label: t('common.option.all') };

  return (
    <Stack>
      <PageHead title={t('webhookDeliveries.page.title')} note={t('webhookDeliveries.page.description')} />
      <PageCard>
        <Group mb="md" align="flex-start">
          <Select
            flex="1 1 280px"
            maw={480}
            label={t('webhookDeliveries.endpoint')}
            data={[
              all,
              ...endpoints.all.map(({ id, url, events }) => ({
                value: String(id),
                label: `${url} (${events.join(', ')})`,
              })),
            ]}
            value={endpoint}
            onChange={(id) => setEndpoint(id ?? '')}
            {...endpoints.field}
          />
          <Select
            label={t('common.field.status')}
            data={[
              all,
              ...STATUSES.map((one) => ({ value: one, label: t(`webhookDeliveries.status.${one}`) })),
            ]}
            value={status}
            onChange={(one) => setStatus(one ?? '')}
          />
        </Group>
        <Loaded query={deliveries} failedTitle={t('webhookDeliveries.errorTitle')}>
          {(rows) => (
            <DataTable
              empty={
                <EmptyState title={t('webhookDeliveries.emptyTitle')}>
                  {t('webhookDeliveries.emptyDescription')}
                </EmptyState>
              }
              minWidth={720}
              rows={rows}
              columns={[
                { head: 'ID', phone: [2, 'start'], cell: ({ id }) => <Ltr>#{id}</Ltr> },
                {
                  head: t('common.field.type'),
                  phone: [1, 'start'],
                  cell: ({ event_type }) => <Ltr>{event_type}</Ltr>,
                },
                {
                  head: t('common.field.status'),
                  phone: [1, 'end'],
                  cell: (delivery) => (
                    <StatusBadge
                      status={delivery.status}
                      label={t(`webhookDeliveries.status.${delivery.status}`)}
                    />
                  ),
                },
                {
                  head: t('webhookDeliveries.attempts'),
                  phone: [2, 'end', 'named'],
                  end: true,
                  cell: ({ attempts }) => attempts,
                },
                {
                  head: t('common.field.date'),
                  phone: [2, 'next'],
                  cell: ({ created_at }) => <Ltr>{localMinute(created_at)}</Ltr>,
                },
                {
                  head: t('webhookDeliveries.nextRetry'),
                  phone: [3, 'start', 'named'],
                  cell: ({ next_retry_at }) => <Ltr>{next_retry_at ? localMinute(next_retry_at) : '—'}</Ltr>,
                },
                {
                  head: t('common.field.actions'),
                  phone: [3, 'end'],
                  end: true,
                  pinned: true,
                  cell: (delivery) =>
                    ['failed', 'dead'].includes(delivery.status) && (
                      <RowButton change={retry} id={delivery.id} rowName={`#${delivery.id}`}>
                        {t('webhookDeliveries.retry')}
                      </RowButton>
                    ),
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
