import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import type { ListColumn } from '../../../../common/office/table/list';
import { type CashAdvance, expenseChanges, expenseQueries } from '../../../api/purchases/expenses';
import { RowButton, RowChange } from '../../../shared/RowChange';
import { useRowChange } from '../../../shared/useRowChange';
import { ExpenseList } from './ExpenseList';
import { IssueAdvance } from './IssueAdvance';
import { dayColumn, employeeColumn, moneyColumn, ReportLink, statusColumn } from './reportCells';

const COLUMNS: ListColumn<CashAdvance>[] = [
  { key: 'id', label: () => 'ID', width: 70 },
  employeeColumn(),
  dayColumn(({ issue_date }) => issue_date),
  moneyColumn('Amount', ({ amount }) => amount, [1, 'end']),
  { ...statusColumn(), phone: [2, 'start'] },
  {
    key: 'expense_report_id',
    label: () => 'Report',
    width: 110,
    phone: [3, 'start'],
    cell: ({ expense_report_id: id }) => (id === null ? '—' : <ReportLink id={id}>{`#${id}`}</ReportLink>),
  },
  {
    key: 'action',
    label: () => 'Action',
    width: 110,
    end: true,
    phone: [3, 'end'],
    cell: ({ id, status }) =>
      status === 'open' && (
        <RowButton id={id} rowName={`#${id}`} c="var(--bv-danger)">
          Void
        </RowButton>
      ),
  },
];

export function CashAdvancesTab() {
  const [isAdding, setAdding] = useState(false);
  const voiding = useRowChange(expenseChanges.voidCashAdvance, {
    onDone: () => notifications.show({ color: 'blue', message: 'Cash advance voided' }),
  });
  return (
    <RowChange value={voiding}>
      <ExpenseList
        name="cash-advances"
        title="Cash Advances"
        query={expenseQueries.advances()}
        columns={COLUMNS}
        rowName={({ id }) => `#${id}`}
        texts={{
          empty: 'No cash advances',
          hint: 'Issue a cash advance to get started.',
          failed: 'Failed to load cash advances',
          many: 'advances',
        }}
        add={{ text: 'Issue Advance', onClick: () => setAdding(true) }}
      >
        <IssueAdvance opened={isAdding} onClose={() => setAdding(false)} />
      </ExpenseList>
    </RowChange>
  );
}
