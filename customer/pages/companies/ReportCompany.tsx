import { Alert, Button } from '@mantine/core';
import { useState } from 'react';
import { type Report, ReportForm } from './ReportForm';

export function ReportCompany({ companyId }: { companyId: number }) {
  const [step, setStep] = useState<'closed' | 'open' | 'sent'>('closed');
  const [report, setReport] = useState<Report>({ reason: null, detail: '' });
  if (step === 'sent') {
    return (
      <Alert color="teal" role="status" data-testid="report-sent">
        Your report has been sent. Thank you.
      </Alert>
    );
  }
  if (step === 'closed') {
    return (
      <Button
        variant="subtle"
        color="red"
        px="xs"
        style={{ alignSelf: 'start' }}
        onClick={() => setStep('open')}
      >
        Report this company
      </Button>
    );
  }
  return (
    <ReportForm
      companyId={companyId}
      report={report}
      onChange={setReport}
      onSent={() => setStep('sent')}
      onCancel={() => setStep('closed')}
    />
  );
}
