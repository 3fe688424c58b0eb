import { Text } from '@mantine/core';
import type { ListColumn } from '../../../../../common/office/table/list';
import type { PurchaseOrder } from '../../../../api/purchases/purchaseOrders';
import { t } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { MoneyText } from '../../../../shared/MoneyText';
import { PartyName } from '../../../../shared/parties/PartyName';
import { RowButton } from '../../../../shared/RowChange';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { billName, billStatusLabel } from '../../shared/billLabels';
import { MarkedCell } from '../cells';

export const ORDER_COLUMNS: ListColumn<PurchaseOrder>[] = [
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
    cell: ({ party_id }) => <PartyName id={party_id} />,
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
    cell: (order) =>
      order.status === 'draft' && (
        <RowButton id={order.id} rowName={billName(order)}>
          {t('common.actions.confirm')}
        </RowButton>
      ),
  },
];
