import { Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { formatDueTrimmed } from '../../api/amounts';
import { formatBnDateTime } from '../../api/dates';
import type { PriorOrder } from '../../api/orders';
import cells from '../cells/cells.module.css';
import { Ltr } from '../Ltr';

interface PriorOrdersTableProps {
  orders: readonly PriorOrder[];
  /** The order that the others are compared with. */
  excludeOrderId?: number;
  compact?: boolean;
}

/** Orders of one phone number, each with what is still to be paid. */
export function PriorOrdersTable({ orders, excludeOrderId, compact = false }: PriorOrdersTableProps) {
  const { t } = useTranslation();
  const rows = orders.filter((order) => order.id !== excludeOrderId);
  if (rows.length === 0) return <Text c="dimmed">{t('opsQueue.noPriorOrders')}</Text>;
  return (
    <Table.ScrollContainer minWidth={420}>
      <Table striped withTableBorder highlightOnHover={!compact} verticalSpacing={compact ? 4 : 8}>
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('orders.invoice')}</Table.Th>
            <Table.Th>{t('orders.status')}</Table.Th>
            <Table.Th ta="end">{t('orders.grandTotal')}</Table.Th>
            <Table.Th>{t('orders.placedAt')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {rows.map((order) => (
            <Table.Tr key={order.id}>
              <Table.Td>
                <Link to={`/orders/${order.id}`} className={cells.invoice}>
                  <Ltr>{order.invoice_no}</Ltr>
                </Link>
              </Table.Td>
              <Table.Td>{order.status_label_bn || order.status_code}</Table.Td>
              <Table.Td ta="end">
                <Ltr>{formatDueTrimmed(order.grand_total, order.advance_paid)}</Ltr>
              </Table.Td>
              <Table.Td>{formatBnDateTime(order.placed_at)}</Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </Table.ScrollContainer>
  );
}
