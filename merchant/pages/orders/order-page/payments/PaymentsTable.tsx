import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import type { Payment } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';

interface PaymentsTableProps {
  payments: readonly Payment[];
  onRefund: (payment: Payment) => void;
}

export function PaymentsTable({ payments, onRefund }: PaymentsTableProps) {
  const { t } = useTranslation();
  return (
    <DataTable
      dense
      minWidth={340}
      rows={payments}
      emptyText={t('payments.noPayments')}
      columns={[
        { head: 'ID', cell: ({ id }) => id },
        { head: t('payments.gateway'), cell: ({ gateway }) => gateway },
        { head: t('payments.amount'), end: true, cell: ({ amount }) => <Ltr>{amount}</Ltr> },
        { head: t('payments.kind'), cell: ({ kind }) => kind },
        { head: t('payments.status'), cell: ({ status }) => status },
        {
          head: t('common.actions'),
          pinned: true,
          cell: (payment) => (
            <ShowIfPermitted code="feature.order_update">
              <Button size="compact-xs" variant="light" color="orange" onClick={() => onRefund(payment)}>
                {t('payments.refund')}
              </Button>
            </ShowIfPermitted>
          ),
        },
      ]}
    />
  );
}
