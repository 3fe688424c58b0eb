import { Stack } from '@mantine/core';
import { useState } from 'react';
import { PageCard } from '../../../../common/office/PageCard';
import type { DuplicateReceiptWarning, ExpenseLine, ExpenseReport } from '../../../api/purchases/expenses';
import { PartyNamesError } from '../../../shared/parties/PartyNamesError';
import { usePartyName } from '../../../shared/parties/usePartyName';
import { DuplicateReceiptWarnings } from './DuplicateReceiptWarnings';
import { ExpenseLineAttachments } from './ExpenseLineAttachments';
import { ExpenseLines } from './ExpenseLines';
import { ReportActions } from './ReportActions';
import { ReportSums } from './ReportSums';
import { useReceiptUpload } from './useReceiptUpload';

export function ReportCards({ report }: { report: ExpenseReport & { lines: ExpenseLine[] } }) {
  const employee = usePartyName(report.party_id);
  const [warnings, setWarnings] = useState<readonly DuplicateReceiptWarning[]>([]);
  const upload = useReceiptUpload(setWarnings);
  return (
    <Stack>
      <PartyNamesError />
      <DuplicateReceiptWarnings warnings={warnings} />
      <ReportActions report={report} upload={upload} />
      <ReportSums report={report} employee={employee} />
      <PageCard title="লাইন">
        <ExpenseLines
          reportId={report.id}
          lines={report.lines}
          canEdit={report.status === 'draft'}
          isUploading={upload.isPending}
        />
      </PageCard>
      <ExpenseLineAttachments lineIds={report.lines.map(({ id }) => id)} />
    </Stack>
  );
}
