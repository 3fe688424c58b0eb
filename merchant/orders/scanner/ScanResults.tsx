import { Anchor, Badge, Table } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import type { ScanResult } from '../../api/shipments';
import { Ltr } from '../../shared/Ltr';
import { PageCard } from '../../shared/PageCard';

/** What became of each scanned parcel. */
export function ScanResults({ results }: { results: readonly ScanResult[] }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('shipping.scanResults', { count: results.length })}>
      <Table.ScrollContainer minWidth={560} type="native" tabIndex={0}>
        <Table striped fz="sm">
          <Table.Thead>
            <Table.Tr c="dimmed" fz="xs">
              <Table.Th fw={500}>{t('shipping.awb')}</Table.Th>
              <Table.Th fw={500}>{t('shipping.order')}</Table.Th>
              <Table.Th fw={500}>{t('shipping.fromStatus')}</Table.Th>
              <Table.Th fw={500}>{t('shipping.toStatus')}</Table.Th>
              <Table.Th fw={500}>{t('shipping.changed')}</Table.Th>
            </Table.Tr>
          </Table.Thead>
          <Table.Tbody>
            {results.map(({ awb_no, order_id, from_status, to_status, changed }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a list is never changed, and may name a parcel twice
              <Table.Tr key={index}>
                <Table.Td>
                  <Ltr>{awb_no}</Ltr>
                </Table.Td>
                <Table.Td>
                  {order_id ? (
                    <Anchor component={Link} to={`/orders/${order_id}`} inherit c="teal">
                      <Ltr>#{order_id}</Ltr>
                    </Anchor>
                  ) : (
                    '—'
                  )}
                </Table.Td>
                <Table.Td>{from_status}</Table.Td>
                <Table.Td>{to_status}</Table.Td>
                <Table.Td>
                  <Badge color={changed ? 'teal' : 'gray'}>
                    {t(changed ? 'shipping.yes' : 'shipping.no')}
                  </Badge>
                </Table.Td>
              </Table.Tr>
            ))}
          </Table.Tbody>
        </Table>
      </Table.ScrollContainer>
    </PageCard>
  );
}
