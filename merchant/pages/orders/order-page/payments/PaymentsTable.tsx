import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import type { Payment } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';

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
      empty={t('payments.noPayments')}
      columns={[
        { head: 'ID', phone: [2, 'start', 'named'], cell: ({ id }) => id },
        { head: t('payments.gateway'), phone: [1, 'start'], cell: ({ gateway }) => gateway },
        {
          head: t('payments.amount'),
          phone: [1, 'end'],
          end: true,
          cell: ({ amount }) => <ExactFigure value={amount} strong />,
        },
        { head: t('payments.kind'), phone: [1, 'next'], cell: ({ kind }) => kind },
        {
          head: t('payments.status'),
          phone: [2, 'next'],
          // A zero-width space lets long codes wrap after an underscore.
          cell: ({ status }) => status.replaceAll('_', '_\u200B'),
        },
        {
          head: t('common.actions'),
          phone: [2, 'end'],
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
