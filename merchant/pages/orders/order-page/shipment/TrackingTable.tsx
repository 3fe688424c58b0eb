import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import type { TrackingEvent } from '../../../../api/shipments';

/** What the courier has told of the parcel. */
export function TrackingTable({ events }: { events: readonly TrackingEvent[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      dense
      minWidth={340}
      rows={events}
      emptyText={t('shipping.noTracking')}
      columns={[
        { head: t('shipping.eventWhen'), cell: ({ occurred_at }) => formatBnDateTime(occurred_at) },
        { head: t('shipping.rawStatus'), cell: ({ raw_status }) => raw_status },
        { head: t('shipping.mappedStatus'), cell: ({ mapped_status }) => mapped_status || '—' },
        { head: t('shipping.note'), cell: ({ note }) => <bdi>{note || '—'}</bdi> },
      ]}
    />
  );
}
