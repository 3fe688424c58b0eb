import { Stack, Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { formatAmountTrimmed, formatQuantity } from '../../../api/amounts';
import type { OrderItem } from '../../../api/orders';
import { PanelTable } from '../PanelTable';

/** What the parcel holds. */
export function CourierItemsTable({ items }: { items: readonly OrderItem[] }) {
  const { t } = useTranslation();
  return (
    <Stack gap={6}>
      <Text size="sm" fw={600}>
        {t('shipping.courierItems')}
      </Text>
      <PanelTable minWidth={340}>
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('shipping.itemName')}</Table.Th>
            <Table.Th>{t('shipping.itemWeight')}</Table.Th>
            <Table.Th ta="end">{t('shipping.itemQty')}</Table.Th>
            <Table.Th ta="end">{t('shipping.itemUnitPrice')}</Table.Th>
            <Table.Th ta="end">{t('shipping.itemAmount')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {items.map((item) => (
            <Table.Tr key={item.id}>
              <Table.Td>
                <bdi>{item.product_name || item.item_name}</bdi>
              </Table.Td>
              <Table.Td>{item.weight || '—'}</Table.Td>
              <Table.Td ta="end" fw={600}>
                {formatQuantity(item.qty)}
              </Table.Td>
              <Table.Td ta="end">{formatAmountTrimmed(item.unit_price)}</Table.Td>
              <Table.Td ta="end" fw={600}>
                {formatAmountTrimmed(item.line_total)}
              </Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </PanelTable>
    </Stack>
  );
}
