import { Anchor, Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { ScanResult } from '../../../api/orders/shipments';
import { FROM_LIST } from '../../../shared/BackLink';

/** Results of the scanned parcels. */
export function ScanResults({ results }: { results: readonly ScanResult[] }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('shipping.scanResults', { count: results.length })}>
      <DataTable
        minWidth={560}
        rows={results}
        columns={[
          { head: t('shipping.awb'), phone: [1, 'start'], cell: ({ awb_no }) => <Ltr>{awb_no}</Ltr> },
          {
            head: t('shipping.order'),
            phone: [1, 'next'],
            cell: ({ order_id }) =>
              order_id ? (
                <Anchor component={Link} to={`/orders/${order_id}`} state={FROM_LIST} inherit c="teal">
                  <Ltr>#{order_id}</Ltr>
                </Anchor>
              ) : (
                '—'
              ),
          },
          {
            head: t('shipping.fromStatus'),
            phone: [2, 'start', 'named'],
            cell: ({ from_status }) => from_status,
          },
          { head: t('shipping.toStatus'), phone: [2, 'next', 'named'], cell: ({ to_status }) => to_status },
          {
            head: t('shipping.changed'),
            phone: [1, 'end', 'named'],
            cell: ({ changed }) => (
              <Badge color={changed ? 'teal' : 'gray'}>{t(changed ? 'shipping.yes' : 'shipping.no')}</Badge>
            ),
          },
        ]}
      />
    </PageCard>
  );
}
