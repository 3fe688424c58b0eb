import { Badge, Button, Stack } from '@mantine/core';
import { useState } from 'react';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import type { DuplicateReceiptWarning, ExpenseLine, ExpenseReport } from '../../../api/purchases/expenses';
import { NamesNotLoaded } from '../../../shared/parties/NamesNotLoaded';
import { usePartyName } from '../../../shared/parties/usePartyName';
import { DuplicateReceiptWarnings } from './DuplicateReceiptWarnings';
import { ExpenseLineAttachments } from './ExpenseLineAttachments';
import { ExpenseLines } from './ExpenseLines';
import { ReportActions } from './ReportActions';
import { ReportSums } from './ReportSums';
import { useReceiptUpload } from './useReceiptUpload';

const STATUS_COLORS: Record<string, string> = {
  posted: 'green',
  approved: 'teal',
  pending_approval: 'yellow',
  draft: 'gray',
  void: 'red',
};
const expenseReportStatusColor = (status: string) => STATUS_COLORS[status] ?? 'gray';

export function ReportCards({ report }: { report: ExpenseReport & { lines: ExpenseLine[] } }) {
  const employee = usePartyName(report.party_id);
  const [warnings, setWarnings] = useState<readonly DuplicateReceiptWarning[]>([]);
  const upload = useReceiptUpload(setWarnings);
  return (
    <Stack>
      <PageHead
        title={
          <>
            {report.doc_no ?? `রিপোর্ট #${report.id}`}{' '}
            <Badge color={expenseReportStatusColor(report.status)} style={{ verticalAlign: 3 }}>
              {report.status}
            </Badge>
          </>
        }
        note={
          <>
            <bdi>{employee}</bdi> · <Ltr>{report.report_date}</Ltr>
          </>
        }
      >
        <Button component={Link} to="/expenses">
          তালিকা
        </Button>
      </PageHead>
      <NamesNotLoaded />
      <DuplicateReceiptWarnings warnings={warnings} />
      <ReportActions report={report} upload={upload} />
      <ReportSums report={report} employee={employee} />
      <PageCard title="লাইন">
        <ExpenseLines
          reportId={report.id}
          lines={report.lines}
          canEdit={report.status === 'draft'}
          isReading={upload.isPending}
        />
      </PageCard>
      <ExpenseLineAttachments lineIds={report.lines.map(({ id }) => id)} />
    </Stack>
  );
}
