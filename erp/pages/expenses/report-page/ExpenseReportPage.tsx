import { Alert, Stack } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useQuery } from '@tanstack/react-query';
import { useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { expenseQueries } from '../../../api/purchases/expenses';
import { ReportCards } from './ReportCards';
import { ReportHead } from './ReportHead';

/** One expense report, from the first receipt to the reimbursement. In Bengali in every language. */
export default function ExpenseReportPage() {
  const id = Number(useParams().reportId);
  return Number.isFinite(id) ? <ReportPage key={id} id={id} /> : <NotFound />;
}

function ReportPage({ id }: { id: number }) {
  const report = useQuery(expenseQueries.report(id));
  return (
    <Stack className="erp-page">
      <ReportHead id={id} report={report.data} />
      <Loaded query={report}>{(loaded) => (loaded ? <ReportCards report={loaded} /> : <NotFound />)}</Loaded>
    </Stack>
  );
}

const NotFound = () => (
  <Alert color="red" icon={<IconAlertCircle size={20} stroke={1.6} />}>
    রিপোর্ট পাওয়া যায়নি
  </Alert>
);
