import { Anchor, Box } from '@mantine/core';
import { Link } from 'react-router';
import type { ListColumn } from '../../../../../common/office/table/list';
import type { Bill } from '../../../../api/purchases/bills';
import { t } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { DueText } from '../../../../shared/figures/DueText';
import { MoneyText } from '../../../../shared/MoneyText';
import { PartyName } from '../../../../shared/parties/PartyName';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { billDocTypeLabel, billName, billStatusLabel } from '../../shared/billLabels';
import { MarkedCell } from '../cells';

export const BILL_COLUMNS: ListColumn<Bill>[] = [
  {
    key: 'doc_no',
    label: () => t('common.field.document'),
    width: 148,
    stays: 'start',
    phone: [2, 'start'],
    cell: (bill) => (
      <MarkedCell status={bill.status}>
        <Anchor component={Link} to={`/ap/bills/${bill.id}`}>
          <Code>{billName(bill)}</Code>
        </Anchor>
        {bill.payment_hold && <StatusBadge status="warning" label={t('ap.bills.hold')} />}
      </MarkedCell>
    ),
  },
  {
    key: 'party_id',
    label: () => t('common.field.vendor'),
    width: 180,
    phone: [1, 'start'],
    cell: ({ party_id }) => <PartyName id={party_id} />,
  },
  {
    key: 'bill_date',
    label: () => t('common.field.date'),
    width: 110,
    phone: [2, 'start'],
    cell: ({ bill_date }) => <Code>{bill_date}</Code>,
  },
  {
    key: 'doc_type',
    label: () => t('common.field.type'),
    width: 110,
    phone: [3, 'start'],
    cell: ({ doc_type }) => (
      // Phones only show the type if it isn't a standard bill.
      <Box visibleFrom={doc_type === 'standard' ? 'xs' : undefined}>
        <StatusBadge status={doc_type} label={billDocTypeLabel(doc_type)} />
      </Box>
    ),
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 156,
    phone: [2, 'end'],
    cell: ({ status }) => <StatusBadge status={status} label={billStatusLabel(status)} />,
  },
  {
    key: 'grand_total',
    label: () => t('common.field.total'),
    width: 100,
    end: true,
    phone: [1, 'end'],
    cell: ({ grand_total }) => <MoneyText value={grand_total} decimals={2} />,
  },
  {
    key: 'amount_due',
    label: () => t('ap.table.due'),
    width: 100,
    end: true,
    phone: [3, 'end'],
    cell: ({ amount_due }) => <DueText label={t('ap.table.due')} value={amount_due} decimals={2} />,
  },
];
