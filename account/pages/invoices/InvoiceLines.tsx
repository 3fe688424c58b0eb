import { Card, Table, Text } from '@mantine/core';
import type { BillingInvoice } from '../../api/billing';
import { formatAmount } from '../../api/shop';
import { useTexts } from '../../frame/i18n';

export function InvoiceLines({ invoice: { items, total, currency } }: { invoice: BillingInvoice }) {
  const t = useTexts();
  return (
    <Card withBorder padding={0}>
      <Table horizontalSpacing="md" verticalSpacing="sm">
        <Table.Thead>
          <Table.Tr c="dimmed">
            <Table.Th>{t('invoices.item')}</Table.Th>
            <Table.Th ta="end">{t('invoices.qty')}</Table.Th>
            <Table.Th ta="end" visibleFrom="xs">
              {t('invoices.unitPrice')}
            </Table.Th>
            <Table.Th ta="end">{t('invoices.lineTotal')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {items.map(({ description, qty, unit_price, line_total }, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: lines have no id and never move
            <Table.Tr key={place}>
              <Table.Td>
                {description}
                <Text size="xs" c="dimmed" hiddenFrom="xs">
                  {t('invoices.unitPrice')}: {unit_price}
                </Text>
              </Table.Td>
              <Table.Td ta="end">{qty}</Table.Td>
              <Table.Td ta="end" visibleFrom="xs">
                {unit_price}
              </Table.Td>
              <Table.Td ta="end">{line_total}</Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
        <Table.Tfoot>
          <Table.Tr fw={700}>
            <Table.Td>{t('shop.total')}</Table.Td>
            <Table.Td />
            <Table.Td visibleFrom="xs" />
            <Table.Td ta="end" style={{ whiteSpace: 'nowrap' }}>
              {formatAmount(total, currency)}
            </Table.Td>
          </Table.Tr>
        </Table.Tfoot>
      </Table>
    </Card>
  );
}
