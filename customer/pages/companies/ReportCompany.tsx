import { Alert, Button } from '@mantine/core';
import { useState } from 'react';
import { typedBefore } from '../../../common/session/leftPage';
import { useKeptTyping } from '../../../common/session/useKeptTyping';
import { type Report, ReportForm } from './ReportForm';

export function ReportCompany({ companyId }: { companyId: number }) {
  const name = `report on ${companyId}`;
  const [before] = useState(() => typedBefore<Report>(name));
  const [step, setStep] = useState<'closed' | 'open' | 'sent'>(before ? 'open' : 'closed');
  const [report, setReport] = useState<Report>(before ?? { reason: null, detail: '' });
  useKeptTyping(
    () => name,
    () => (step === 'open' && (report.reason || report.detail) ? report : undefined),
  );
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
