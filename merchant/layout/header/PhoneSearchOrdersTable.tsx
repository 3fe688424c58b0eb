import { Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { formatDueTrimmed } from '../../api/amounts';
import { orderStatusLabel } from '../../api/orderLabels';
import type { PriorOrder } from '../../api/orders';
import { Ltr } from '../../shared/Ltr';
import classes from './HeaderSearch.module.css';

/** A customer's orders with what is still to be paid. */
export function PhoneSearchOrdersTable({ orders }: { orders: readonly PriorOrder[] }) {
  const { t } = useTranslation();
  if (orders.length === 0) {
    return (
      <Text c="dimmed" size="sm" p="xs">
        {t('opsQueue.noPriorOrders')}
      </Text>
    );
  }
  return (
    <Table striped withTableBorder highlightOnHover verticalSpacing={6}>
      <Table.Thead>
        <Table.Tr>
          <Table.Th>{t('orders.invoice')}</Table.Th>
          <Table.Th>{t('orders.status')}</Table.Th>
          <Table.Th ta="end">{t('orders.grandTotal')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {orders.map((order) => (
          <Table.Tr key={order.id} className={classes.row}>
            <Table.Td>
              <Link to={`/orders/${order.id}`} className={classes.rowLink}>
                <Ltr>{order.invoice_no || `#${order.id}`}</Ltr>
              </Link>
            </Table.Td>
            <Table.Td>{orderStatusLabel(order, t)}</Table.Td>
            <Table.Td ta="end">
              <Ltr>{formatDueTrimmed(order.grand_total, order.advance_paid)}</Ltr>
            </Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </Table>
  );
}
