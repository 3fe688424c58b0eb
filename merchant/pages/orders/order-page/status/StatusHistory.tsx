import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { orderStatusLabel } from '../../../../api/orderLabels';
import { listOrderEvents, orderKeys } from '../../../../api/orders';
import { listOrderStatuses } from '../../../../api/orderWorkflows';

export function StatusHistory({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const { data: statuses = [] } = useQuery({ queryKey: orderKeys.statuses(), queryFn: listOrderStatuses });
  const events = useQuery({ queryKey: orderKeys.events(orderId), queryFn: () => listOrderEvents(orderId) });

  function label(code: string) {
    const label_bn = statuses.find((status) => status.code === code)?.label_bn ?? code;
    return orderStatusLabel({ code, label_bn }, t);
  }

  return (
    <PageCard title={t('orders.events')}>
      {events.error && <QueryErrorAlert error={events.error} />}
      <DataTable
        withTableBorder
        minWidth={560}
        rows={events.data ?? []}
        columns={[
          { head: t('orders.eventWhen'), cell: ({ occurred_at }) => formatBnDateTime(occurred_at) },
          { head: t('orders.eventFrom'), cell: ({ from_code }) => (from_code ? label(from_code) : '—') },
          { head: t('orders.eventTo'), cell: ({ to_code }) => label(to_code) },
          { head: t('orders.eventVia'), cell: ({ via }) => via },
          { head: t('orders.reason'), cell: ({ reason }) => <bdi>{reason || '—'}</bdi> },
        ]}
      />
      {!events.isLoading && !events.data?.length && <Text c="dimmed">{t('orders.noEvents')}</Text>}
    </PageCard>
  );
}
