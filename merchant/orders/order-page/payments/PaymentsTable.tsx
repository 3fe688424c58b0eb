import { Button, Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { Payment } from '../../../api/payments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { Ltr } from '../../../shared/Ltr';
import { PanelTable } from '../PanelTable';

interface PaymentsTableProps {
  payments: readonly Payment[];
  onRefund: (payment: Payment) => void;
}

export function PaymentsTable({ payments, onRefund }: PaymentsTableProps) {
  const { t } = useTranslation();
  if (payments.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {t('payments.noPayments')}
      </Text>
    );
  }
  return (
    <PanelTable minWidth={340}>
      <Table.Thead>
        <Table.Tr>
          <Table.Th>ID</Table.Th>
          <Table.Th>{t('payments.gateway')}</Table.Th>
          <Table.Th ta="end">{t('payments.amount')}</Table.Th>
          <Table.Th>{t('payments.kind')}</Table.Th>
          <Table.Th>{t('payments.status')}</Table.Th>
          <Table.Th>{t('common.actions')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {payments.map((payment) => (
          <Table.Tr key={payment.id}>
            <Table.Td>{payment.id}</Table.Td>
            <Table.Td>{payment.gateway}</Table.Td>
            <Table.Td ta="end">
              <Ltr>{payment.amount}</Ltr>
            </Table.Td>
            <Table.Td>{payment.kind}</Table.Td>
            <Table.Td>{payment.status}</Table.Td>
            <Table.Td>
              <ShowIfPermitted code="feature.order_update">
                <Button size="compact-xs" variant="light" color="orange" onClick={() => onRefund(payment)}>
                  {t('payments.refund')}
                </Button>
              </ShowIfPermitted>
            </Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </PanelTable>
  );
}
