import { useState } from 'react';
import { useNavigate } from 'react-router';
import type { ListColumn } from '../../../../common/office/table/list';
import { type ExpenseReport, expenseQueries } from '../../../api/purchases/expenses';
import { DueText } from '../../../shared/figures/DueText';
import { ExpenseList } from './ExpenseList';
import { NewReport } from './NewReport';
import { dayColumn, employeeColumn, moneyColumn, ReportLink, reportName, statusColumn } from './reportCells';

const COLUMNS: ListColumn<ExpenseReport>[] = [
  {
    key: 'doc_no',
    label: () => 'Doc',
    width: 130,
    phone: [2, 'start'],
    cell: (report) => <ReportLink id={report.id}>{reportName(report)}</ReportLink>,
  },
  employeeColumn(),
  dayColumn(({ report_date }) => report_date),
  moneyColumn('Total', ({ gross_total }) => gross_total, [1, 'end']),
  {
    ...moneyColumn<ExpenseReport>('Due', ({ amount_due }) => amount_due, [3, 'start']),
    cell: ({ amount_due }) => <DueText label="Due" value={amount_due} />,
  },
  statusColumn(),
];

export function ExpenseReportsTab() {
  const navigate = useNavigate();
  const [isAdding, setAdding] = useState(false);
  return (
    <ExpenseList
      name="expense-reports"
      title="Expense Reports"
      query={expenseQueries.reports()}
      columns={COLUMNS}
      rowName={reportName}
      texts={{
        empty: 'No expense reports',
        hint: 'Create a new expense report to get started.',
        failed: 'Failed to load expense reports',
        many: 'reports',
      }}
      add={{ text: 'New Expense Report', onClick: () => setAdding(true) }}
      onOpen={({ id }) => void navigate(`/expenses/${id}`)}
    >
      <NewReport opened={isAdding} onClose={() => setAdding(false)} />
    </ExpenseList>
  );
}
