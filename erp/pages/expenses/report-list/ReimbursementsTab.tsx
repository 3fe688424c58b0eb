import { Anchor, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link } from 'react-router';
import type { ListColumn } from '../../../../common/office/table/list';
import { type ExpenseReport, expenseQueries } from '../../../api/purchases/expenses';
import { ScopeNote } from '../../../shared/ScopeNote';
import { ExpenseList } from './ExpenseList';
import { employeeColumn, moneyColumn, ReportLink, reportName } from './reportCells';

const COLUMNS: ListColumn<ExpenseReport>[] = [
  {
    key: 'doc_no',
    label: () => 'Report',
    width: 130,
    phone: [2, 'start'],
    cell: (report) => <ReportLink id={report.id}>{reportName(report)}</ReportLink>,
  },
  employeeColumn(),
  moneyColumn('Due', ({ amount_due }) => amount_due, [1, 'end']),
  {
    key: 'vendor_bill_id',
    label: () => 'AP Bill',
    width: 130,
    phone: [2, 'end'],
    cell: ({ vendor_bill_id }) => (
      <Anchor component={Link} to={`/ap/bills/${vendor_bill_id}`}>
        Bill #{vendor_bill_id}
      </Anchor>
    ),
  },
];

const hasBill = ({ vendor_bill_id }: ExpenseReport) => vendor_bill_id !== null;
const payable = (reports: readonly ExpenseReport[]) =>
  reports.filter((report) => hasBill(report) && Number(report.amount_due) > 0);

/** Reimbursements that are still due. They are paid through the bills that posted reports create. */
export function ReimbursementsTab() {
  const posted = useQuery(expenseQueries.reports('posted'));
  const paid = posted.data?.filter((report) => hasBill(report) && Number(report.amount_due) === 0) ?? [];
  return (
    <Stack>
      <ScopeNote title="Payment workflow" color="blue">
        After posting, an AP bill is created — payment is made from the{' '}
        <Anchor component={Link} to="/ap?tab=payments" inherit underline="always">
          Bills / AP → Payment
        </Anchor>{' '}
        tab using the same BEFTN/bKash flow.
      </ScopeNote>
      <ExpenseList
        name="expense-reimbursements"
        title="Payable"
        query={expenseQueries.reports('posted')}
        columns={COLUMNS}
        choose={payable}
        rowName={reportName}
        texts={{
          empty: 'No payable reimbursements',
          failed: 'Failed to load posted reports',
          many: 'reports',
        }}
      />
      {paid.length > 0 && (
        <Text>
          <b>Paid (amount_due = 0)</b>
          <br />
          {paid.length} report(s) — see the report / bill page for details.
        </Text>
      )}
    </Stack>
  );
}
