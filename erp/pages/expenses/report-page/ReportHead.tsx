import { Badge, Button } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageHead } from '../../../../common/office/PageHead';
import type { ExpenseReport } from '../../../api/purchases/expenses';
import { usePartyName } from '../../../shared/parties/usePartyName';

const STATUS_COLORS: Record<string, string> = {
  posted: 'green',
  approved: 'teal',
  pending_approval: 'yellow',
  draft: 'gray',
  void: 'red',
};
const expenseReportStatusColor = (status: string) => STATUS_COLORS[status] ?? 'gray';

interface ReportHeadProps {
  id: number;
  /** Until it is loaded, only the id and the back link are shown. */
  report: ExpenseReport | null | undefined;
}

export const ReportHead = ({ id, report }: ReportHeadProps) => (
  <PageHead
    title={
      <>
        {report?.doc_no ?? `রিপোর্ট #${id}`}{' '}
        {report && (
          <Badge color={expenseReportStatusColor(report.status)} style={{ verticalAlign: 3 }}>
            {report.status}
          </Badge>
        )}
      </>
    }
    note={report && <ReportNote report={report} />}
  >
    <Button component={Link} to="/expenses">
      তালিকা
    </Button>
  </PageHead>
);

const ReportNote = ({ report }: { report: ExpenseReport }) => (
  <>
    <bdi>{usePartyName(report.party_id)}</bdi> · <Ltr>{report.report_date}</Ltr>
  </>
);
