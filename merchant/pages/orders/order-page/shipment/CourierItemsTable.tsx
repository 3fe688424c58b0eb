import { Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatAmountTrimmed, formatQuantity } from '../../../../../common/office/values/amounts';
import type { OrderItem } from '../../../../api/orders/orders';

/** Contents of the parcel. */
export function CourierItemsTable({ items }: { items: readonly OrderItem[] }) {
  const { t } = useTranslation();
  return (
    <Stack gap={6}>
      <Text size="sm" fw={600}>
        {t('shipping.courierItems')}
      </Text>
      <DataTable
        dense
        minWidth={340}
        rows={items}
        columns={[
          {
            head: t('shipping.itemName'),
            phone: [1, 'start'],
            cell: ({ product_name, item_name }) => <bdi>{product_name || item_name}</bdi>,
          },
          { head: t('shipping.itemWeight'), phone: [2, 'start'], cell: ({ weight }) => weight || '—' },
          {
            head: t('shipping.itemQty'),
            end: true,
            phone: [2, 'next', 'named'],
            cell: ({ qty }) => <b>{formatQuantity(qty)}</b>,
          },
          {
            head: t('shipping.itemUnitPrice'),
            end: true,
            phone: [2, 'end', 'named'],
            cell: ({ unit_price }) => formatAmountTrimmed(unit_price),
          },
          {
            head: t('shipping.itemAmount'),
            end: true,
            phone: [1, 'end'],
            cell: ({ line_total }) => <b>{formatAmountTrimmed(line_total)}</b>,
          },
        ]}
      />
    </Stack>
  );
}
