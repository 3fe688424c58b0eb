import { Alert, Button } from '@mantine/core';
import { useState } from 'react';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { type Report, ReportForm } from './ReportForm';

const NOTHING: Report & { isOpen: boolean } = { isOpen: false, reason: null, detail: '' };

export function ReportCompany({ companyId }: { companyId: number }) {
  const [{ isOpen, ...report }, setReport] = usePersistedState(`report on ${companyId}`, NOTHING);
  const [isSent, setIsSent] = useState(false);
  if (isSent) {
    return (
      <Alert color="teal" role="status" data-testid="report-sent">
        Your report has been sent. Thank you.
      </Alert>
    );
  }
  if (!isOpen) {
    return (
      <Button
        variant="subtle"
        color="red"
        px="xs"
        style={{ alignSelf: 'start' }}
        onClick={() => setReport({ ...report, isOpen: true })}
      >
        Report this company
      </Button>
    );
  }
  return (
    <ReportForm
      companyId={companyId}
      report={report}
      onChange={(typed) => setReport({ ...typed, isOpen })}
      onSent={() => {
        setReport(NOTHING);
        setIsSent(true);
      }}
      onCancel={() => setReport({ ...report, isOpen: false })}
    />
  );
}
