import { Badge, Text } from '@mantine/core';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatTaka } from '../../../../../common/office/values/amounts';
import { formatDateBnOrDash, type WalletTransaction } from '../../../../api/staff/wallet';

export function TransactionTable({ rows }: { rows: readonly WalletTransaction[] }) {
  const { t } = useTranslation();
  const colorOf = ({ type }: WalletTransaction) => (type === 'credit' ? 'teal' : 'red');
  return (
    <DataTable
      minWidth={560}
      rows={rows}
      empty={t('wallet.noTransactions')}
      columns={[
        {
          head: t('wallet.txnType'),
          phone: [2, 'start'],
          cell: (row) => {
            const Arrow = row.type === 'credit' ? IconArrowUp : IconArrowDown;
            return (
              <Badge color={colorOf(row)} leftSection={<Arrow size={12} stroke={2} />}>
                {t(row.type === 'credit' ? 'wallet.credit' : 'wallet.debit')}
              </Badge>
            );
          },
        },
        {
          head: t('wallet.amount'),
          phone: [1, 'end'],
          end: true,
          cell: (row) => (
            <Text span inherit fw={600} c={`var(--mantine-color-${colorOf(row)}-text)`}>
              <Ltr>
                {row.type === 'credit' ? '+' : '-'}
                {formatTaka(row.amount)}
              </Ltr>
            </Text>
          ),
        },
        {
          head: t('wallet.reasonLabel'),
          phone: [1, 'start'],
          cell: ({ reason }) => t(`wallet.reason.${reason}`, { defaultValue: reason }),
        },
        {
          head: t('wallet.balanceAfter'),
          phone: [2, 'end'],
          end: true,
          cell: ({ balance_after }) => <Ltr>{formatTaka(balance_after)}</Ltr>,
        },
        {
          head: t('wallet.date'),
          phone: [2, 'next'],
          end: true,
          cell: ({ created_at }) => formatDateBnOrDash(created_at),
        },
      ]}
    />
  );
}
