import { Button, Text } from '@mantine/core';
import { Link, useNavigate } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import { type ExpenseReport, expenseQueries } from '../../../api/purchases/expenses';
import { ExpenseList } from './ExpenseList';
import { dayColumn, employeeColumn, moneyColumn } from './reportCells';

const COLUMNS: ListColumn<ExpenseReport>[] = [
  { key: 'id', label: () => 'ID', width: 90, phone: [2, 'start'], cell: ({ id }) => <Ltr>#{id}</Ltr> },
  employeeColumn(),
  dayColumn(({ report_date }) => report_date),
  moneyColumn('Total', ({ gross_total }) => gross_total, [1, 'end']),
  {
    key: 'action',
    label: () => 'Action',
    width: 110,
    end: true,
    phone: [3, 'end'],
    cell: ({ id }) => (
      <Button component={Link} to={`/expenses/${id}`} size="xs" aria-label={`Open #${id}`}>
        Open
      </Button>
    ),
  },
];

export function ExpenseApprovalsTab() {
  const navigate = useNavigate();
  return (
    <>
      <Text c="dimmed" mb="sm">
        Reports above the threshold require a second user to approve.
      </Text>
      <ExpenseList
        name="expense-approvals"
        title="Pending Approvals"
        query={expenseQueries.reports('pending_approval')}
        columns={COLUMNS}
        rowName={({ id }) => `#${id}`}
        texts={{
          empty: 'No pending approvals',
          failed: 'Failed to load pending approvals',
          many: 'reports',
        }}
        onOpen={({ id }) => void navigate(`/expenses/${id}`)}
      />
    </>
  );
}
