import { Button, Text } from '@mantine/core';
import { createContext, use } from 'react';
import type { PressableChange } from '../../../../../common/office/calls/useChange';
import type { ListColumn } from '../../../../../common/office/table/list';
import type { VendorPurchaseOrder } from '../../../../api/payables';
import { t, useTranslation } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { MoneyText } from '../../../../shared/MoneyText';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { billName, billStatusLabel } from '../../shared/billLabels';
import { MarkedCell, VendorName } from '../cells';

/** One order at a time is confirmed. */
export const Confirming = createContext<PressableChange<number> | null>(null);

function ConfirmButton({ order }: { order: VendorPurchaseOrder }) {
  const { t } = useTranslation();
  const confirming = use(Confirming);
  return (
    <Button
      size="xs"
      aria-label={`${t('common.actions.confirm')}: ${billName(order)}`}
      loading={confirming?.isPending ?? false}
      onClick={() => confirming?.press(order.id)}
    >
      {t('common.actions.confirm')}
    </Button>
  );
}

export const ORDER_COLUMNS: ListColumn<VendorPurchaseOrder>[] = [
  {
    key: 'doc_no',
    label: () => t('common.field.document'),
    width: 140,
    stays: 'start',
    phone: [2, 'start'],
    cell: (order) => (
      <MarkedCell status={order.status}>
        <Code>{billName(order)}</Code>
      </MarkedCell>
    ),
  },
  {
    key: 'party_id',
    label: () => t('common.field.vendor'),
    width: 240,
    phone: [1, 'start'],
    cell: ({ party_id }) => <VendorName id={party_id} />,
  },
  {
    key: 'po_date',
    label: () => t('common.field.date'),
    width: 110,
    phone: [2, 'start'],
    cell: ({ po_date }) => <Code>{po_date}</Code>,
  },
  {
    key: 'expense_category_code',
    label: () => t('common.field.category'),
    width: 180,
    cell: ({ expense_category_code }) => <Text dir="auto">{expense_category_code || '—'}</Text>,
  },
  {
    key: 'grand_total',
    label: () => t('common.field.total'),
    width: 130,
    end: true,
    phone: [1, 'end'],
    cell: ({ grand_total }) => (
      <b>
        <MoneyText value={grand_total} decimals={2} />
      </b>
    ),
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 120,
    phone: [2, 'end'],
    cell: ({ status }) => <StatusBadge status={status} label={billStatusLabel(status)} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 110,
    end: true,
    holdsControls: true,
    phone: [3, 'end'],
    cell: (order) => order.status === 'draft' && <ConfirmButton order={order} />,
  },
];
