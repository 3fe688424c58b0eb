import { type MantineColor, Text } from '@mantine/core';
import type { ListColumn } from '../../../../../common/office/table/list';
import type { Receipt } from '../../../../api/sales/receipts';
import { t } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { MoneyText } from '../../../../shared/MoneyText';
import { PartyName } from '../../../../shared/parties/PartyName';
import { RowButton } from '../../../../shared/RowChange';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { NumberCell } from '../cells';

export const receiptName = ({ id }: Receipt) => `#${id}`;

const amountOrDash = (amount: string, color: MantineColor) =>
  Number(amount) > 0 ? (
    <Text span c={`var(--mantine-color-${color}-text)`}>
      <MoneyText value={amount} decimals={2} />
    </Text>
  ) : (
    '—'
  );

export const RECEIPT_COLUMNS: ListColumn<Receipt>[] = [
  {
    key: 'id',
    label: () => t('ar.receiptsTab.table.id'),
    width: 80,
    phone: [2, 'start'],
    cell: (receipt) => <NumberCell name={receiptName(receipt)} day={receipt.receipt_date} />,
  },
  {
    key: 'receipt_date',
    label: () => t('common.field.date'),
    width: 120,
    cell: ({ receipt_date }) => <Code>{receipt_date}</Code>,
  },
  {
    key: 'party_id',
    label: () => t('ar.customer'),
    width: 260,
    phone: [1, 'start'],
    cell: ({ party_id }) => <PartyName id={party_id} />,
  },
  {
    key: 'total_amount',
    label: () => t('common.field.total'),
    width: 130,
    end: true,
    phone: [1, 'end'],
    cell: ({ total_amount }) => <MoneyText value={total_amount} decimals={2} />,
  },
  {
    key: 'on_account_amount',
    label: () => t('ar.receiptsTab.table.onAccount'),
    width: 130,
    end: true,
    cell: ({ on_account_amount }) => amountOrDash(on_account_amount, 'blue'),
  },
  {
    key: 'write_off_amount',
    label: () => t('ar.receiptsTab.table.writeOff'),
    width: 110,
    end: true,
    cell: ({ write_off_amount }) => amountOrDash(write_off_amount, 'orange'),
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 100,
    phone: [3, 'start'],
    cell: ({ status }) => <StatusBadge status={status} />,
  },
  {
    key: 'void',
    label: () => '',
    width: 90,
    end: true,
    holdsControls: true,
    phone: [3, 'end'],
    cell: (receipt) =>
      receipt.status === 'posted' && (
        <RowButton id={receipt.id} rowName={receiptName(receipt)} c="var(--bv-danger)">
          {t('ar.receiptsTab.void')}
        </RowButton>
      ),
  },
];
