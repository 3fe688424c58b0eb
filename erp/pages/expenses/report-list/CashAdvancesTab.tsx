import { Button } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { createContext, use, useState } from 'react';
import { errorText } from '../../../../common/office/calls/errorText';
import { type PressableChange, useChange } from '../../../../common/office/calls/useChange';
import type { ListColumn } from '../../../../common/office/table/list';
import { showErrorToast } from '../../../../common/office/toasts';
import { type CashAdvance, expenseChanges, expenseQueries } from '../../../api/expenses';
import { ExpenseList } from './ExpenseList';
import { IssueAdvance } from './IssueAdvance';
import { dayColumn, employeeColumn, moneyColumn, ReportLink, statusColumn } from './reportCells';

const Voiding = createContext<PressableChange<number> | null>(null);

function VoidButton({ id, status }: CashAdvance) {
  const voiding = use(Voiding);
  if (status !== 'open' || !voiding) return null;
  return (
    <Button
      size="xs"
      c="var(--bv-danger)"
      loading={voiding.isPending}
      aria-label={`Void #${id}`}
      onClick={() => voiding.press(id)}
    >
      Void
    </Button>
  );
}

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
    cell: (advance) => <VoidButton {...advance} />,
  },
];

export function CashAdvancesTab() {
  const [isAdding, setAdding] = useState(false);
  const voiding = useChange(expenseChanges.voidCashAdvance, {
    onDone: () => notifications.show({ color: 'blue', message: 'Cash advance voided' }),
    onFailure: (error) => showErrorToast(errorText(error)),
  });
  return (
    <Voiding value={voiding}>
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
    </Voiding>
  );
}
