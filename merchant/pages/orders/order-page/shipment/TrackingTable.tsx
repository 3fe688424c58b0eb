import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import type { TrackingEvent } from '../../../../api/orders/shipments';

/** Tracking events that the courier has reported. */
export function TrackingTable({ events }: { events: readonly TrackingEvent[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      dense
      minWidth={340}
      rows={events}
      empty={t('shipping.noTracking')}
      columns={[
        {
          head: t('shipping.eventWhen'),
          phone: [2, 'start'],
          cell: ({ occurred_at }) => formatBnDateTime(occurred_at),
        },
        { head: t('shipping.rawStatus'), phone: [1, 'start'], cell: ({ raw_status }) => raw_status },
        {
          head: t('shipping.mappedStatus'),
          phone: [1, 'end'],
          cell: ({ mapped_status }) => mapped_status || '—',
        },
        {
          head: t('shipping.note'),
          phone: [3, 'start'],
          cell: ({ note }) => (note ? <bdi>{note}</bdi> : '—'),
        },
      ]}
    />
  );
}
