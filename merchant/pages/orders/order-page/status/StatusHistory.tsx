import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { orderStatusLabel } from '../../../../api/orders/orderLabels';
import { orderQueries } from '../../../../api/orders/orders';
import { workflowQueries } from '../../../../api/orders/orderWorkflows';

export function StatusHistory({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const { data: statuses } = useQuery(workflowQueries.statuses());
  const events = useQuery(orderQueries.events(orderId));

  function label(code: string) {
    const label_bn = statuses?.find((status) => status.code === code)?.label_bn ?? code;
    return orderStatusLabel({ code, label_bn }, t);
  }

  return (
    <PageCard title={t('orders.events')}>
      <Loaded query={events}>
        {(rows) => (
          <DataTable
            withTableBorder
            minWidth={560}
            rows={rows}
            empty={t('orders.noEvents')}
            columns={[
              {
                head: t('orders.eventWhen'),
                phone: [2, 'start'],
                cell: ({ occurred_at }) => formatBnDateTime(occurred_at),
              },
              {
                head: t('orders.eventFrom'),
                phone: [1, 'end', 'named'],
                cell: ({ from_code }) => (from_code ? label(from_code) : '—'),
              },
              { head: t('orders.eventTo'), phone: [1, 'start'], cell: ({ to_code }) => label(to_code) },
              { head: t('orders.eventVia'), phone: [2, 'end'], cell: ({ via }) => via },
              {
                head: t('orders.reason'),
                phone: [3, 'start'],
                cell: ({ reason }) => (reason ? <bdi>{reason}</bdi> : '—'),
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
