import { Anchor } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import type { ExpenseReport } from '../../../api/purchases/expenses';
import { humanizeCode } from '../../../shared/figures/humanizeCode';
import { MoneyText } from '../../../shared/MoneyText';
import { PartyName } from '../../../shared/parties/PartyName';
import { StatusBadge } from '../../../shared/StatusBadge';

/** Cells and columns that several lists share. */

export const reportName = ({ id, doc_no }: ExpenseReport) => doc_no ?? `#${id}`;

export const ReportLink = ({ id, children }: { id: number; children: string }) => (
  <Anchor component={Link} to={`/expenses/${id}`} fw={600}>
    <Ltr>{children}</Ltr>
  </Anchor>
);

export const employeeColumn = <Row extends { party_id: number }>(): ListColumn<Row> => ({
  key: 'party_id',
  label: () => 'Employee',
  width: 220,
  phone: [1, 'start'],
  cell: ({ party_id }) => <PartyName id={party_id} />,
});

export const dayColumn = <Row extends object>(read: (row: Row) => string): ListColumn<Row> => ({
  key: 'day',
  label: () => 'Date',
  width: 120,
  phone: [2, 'end'],
  cell: (row) => <Ltr>{read(row)}</Ltr>,
});

export const moneyColumn = <Row extends object>(
  label: string,
  read: (row: Row) => string,
  phone?: ListColumn<Row>['phone'],
): ListColumn<Row> => ({
  key: label,
  label: () => label,
  width: 130,
  end: true,
  ...(phone && { phone }),
  cell: (row) => <MoneyText value={read(row)} />,
});

export const statusColumn = <Row extends { status: string }>(): ListColumn<Row> => ({
  key: 'status',
  label: () => 'Status',
  width: 160,
  phone: [3, 'end'],
  cell: ({ status }) => <StatusBadge status={status} label={humanizeCode(status)} />,
});
