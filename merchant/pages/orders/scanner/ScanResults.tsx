import { Anchor, Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { ScanResult } from '../../../api/orders/shipments';

/** What became of each scanned parcel. */
export function ScanResults({ results }: { results: readonly ScanResult[] }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('shipping.scanResults', { count: results.length })}>
      <DataTable
        minWidth={560}
        rows={results}
        columns={[
          { head: t('shipping.awb'), cell: ({ awb_no }) => <Ltr>{awb_no}</Ltr> },
          {
            head: t('shipping.order'),
            cell: ({ order_id }) =>
              order_id ? (
                <Anchor component={Link} to={`/orders/${order_id}`} inherit c="teal">
                  <Ltr>#{order_id}</Ltr>
                </Anchor>
              ) : (
                '—'
              ),
          },
          { head: t('shipping.fromStatus'), cell: ({ from_status }) => from_status },
          { head: t('shipping.toStatus'), cell: ({ to_status }) => to_status },
          {
            head: t('shipping.changed'),
            cell: ({ changed }) => (
              <Badge color={changed ? 'teal' : 'gray'}>{t(changed ? 'shipping.yes' : 'shipping.no')}</Badge>
            ),
          },
        ]}
      />
    </PageCard>
  );
}
