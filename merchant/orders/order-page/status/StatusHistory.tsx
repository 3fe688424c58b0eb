import { Table, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatBnDateTime } from '../../../api/dates';
import { orderStatusLabel } from '../../../api/orderLabels';
import { listOrderEvents, orderKeys } from '../../../api/orders';
import { listOrderStatuses } from '../../../api/orderWorkflows';
import { PageCard } from '../../../shared/PageCard';
import { QueryErrorAlert } from '../../../shared/QueryErrorAlert';
import { PanelTable } from '../PanelTable';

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
      <PanelTable minWidth={560} fz="sm" withTableBorder>
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('orders.eventWhen')}</Table.Th>
            <Table.Th>{t('orders.eventFrom')}</Table.Th>
            <Table.Th>{t('orders.eventTo')}</Table.Th>
            <Table.Th>{t('orders.eventVia')}</Table.Th>
            <Table.Th>{t('orders.reason')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {events.data?.map((event) => (
            <Table.Tr key={event.id}>
              <Table.Td>{formatBnDateTime(event.occurred_at)}</Table.Td>
              <Table.Td>{event.from_code ? label(event.from_code) : '—'}</Table.Td>
              <Table.Td>{label(event.to_code)}</Table.Td>
              <Table.Td>{event.via}</Table.Td>
              <Table.Td>
                <bdi>{event.reason || '—'}</bdi>
              </Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </PanelTable>
      {!events.isLoading && !events.data?.length && <Text c="dimmed">{t('orders.noEvents')}</Text>}
    </PageCard>
  );
}
