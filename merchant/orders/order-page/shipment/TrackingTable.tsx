import { Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { formatBnDateTime } from '../../../api/dates';
import type { TrackingEvent } from '../../../api/shipments';
import { PanelTable } from '../PanelTable';

/** What the courier has told of the parcel. */
export function TrackingTable({ events }: { events: readonly TrackingEvent[] }) {
  const { t } = useTranslation();
  if (events.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {t('shipping.noTracking')}
      </Text>
    );
  }
  return (
    <PanelTable minWidth={340}>
      <Table.Thead>
        <Table.Tr>
          <Table.Th>{t('shipping.eventWhen')}</Table.Th>
          <Table.Th>{t('shipping.rawStatus')}</Table.Th>
          <Table.Th>{t('shipping.mappedStatus')}</Table.Th>
          <Table.Th>{t('shipping.note')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {events.map((event) => (
          <Table.Tr key={event.id}>
            <Table.Td>{formatBnDateTime(event.occurred_at)}</Table.Td>
            <Table.Td>{event.raw_status}</Table.Td>
            <Table.Td>{event.mapped_status || '—'}</Table.Td>
            <Table.Td>
              <bdi>{event.note || '—'}</bdi>
            </Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </PanelTable>
  );
}
