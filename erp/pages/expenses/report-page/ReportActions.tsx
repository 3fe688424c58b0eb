import { Anchor, Button, FileButton, Group } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import { useState } from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type ExpenseLine, type ExpenseReport, expenseChanges } from '../../../api/purchases/expenses';
import { LastActionError } from '../../../shared/LastActionError';
import { MainActions } from '../../../shared/MainActions';
import { RejectReport } from './RejectReport';
import type { ReceiptUpload } from './useReceiptUpload';

interface ReportActionsProps {
  report: ExpenseReport & { lines: ExpenseLine[] };
  upload: ReceiptUpload;
}

/** The actions that a report's status allows. */
export function ReportActions({ report, upload }: ReportActionsProps) {
  const { id, party_id, status, lines, vendor_bill_id, amount_due } = report;
  const [isRejecting, setRejecting] = useState(false);
  const notifyStatus = (action: string) => ({
    onDone: (response: { status: string }) => showSuccessToast(`${action}: ${response.status}`),
  });
  const submit = useChange(expenseChanges.submitExpenseReport, notifyStatus('submit'));
  const approve = useChange(expenseChanges.approveExpenseReport, notifyStatus('approve'));
  const post = useChange(expenseChanges.postExpenseReport, notifyStatus('post'));
  const voiding = useChange(expenseChanges.voidExpenseReport, {
    onDone: (response) => notifications.show({ color: 'blue', message: `void: ${response.status}` }),
  });
  const steps = [submit, approve, post, voiding];
  const isBusy = steps.some(({ isPending }) => isPending);

  return (
    <>
      {/* Voids without confirmation, so that button is kept apart. */}
      <Group gap="xl">
        {['draft', 'pending_approval', 'approved'].includes(status) && (
          <MainActions>
            {status === 'draft' && (
              <>
                <FileButton
                  accept="image/*,.pdf"
                  onChange={(file) => file && upload.press({ party_id, file, report_id: id })}
                >
                  {(button) => (
                    <Button
                      {...button}
                      variant={lines.length === 0 ? 'filled' : 'default'}
                      leftSection={<IconCamera size={16} stroke={1.6} />}
                      loading={upload.isPending}
                    >
                      রসিদ OCR আপলোড
                    </Button>
                  )}
                </FileButton>
                <Button
                  variant={lines.length === 0 ? 'default' : 'filled'}
                  loading={isBusy}
                  onClick={() => submit.press({ id })}
                >
                  সাবমিট
                </Button>
              </>
            )}
            {status === 'pending_approval' && (
              <>
                <Button variant="filled" loading={isBusy} onClick={() => approve.press({ id })}>
                  অনুমোদন
                </Button>
                <Button onClick={() => setRejecting(true)}>রিজেক্ট</Button>
              </>
            )}
            {status === 'approved' && (
              <Button variant="filled" loading={isBusy} onClick={() => post.press({ id })}>
                পোস্ট
              </Button>
            )}
          </MainActions>
        )}
        {status !== 'void' && (
          <Button c="var(--bv-danger)" loading={isBusy} onClick={() => voiding.press({ id })}>
            Void
          </Button>
        )}
        {vendor_bill_id !== null && (
          <Anchor component={Link} to={`/ap/bills/${vendor_bill_id}`}>
            AP বিল #{vendor_bill_id}
          </Anchor>
        )}
        {vendor_bill_id !== null && Number(amount_due) > 0 && (
          <Anchor component={Link} to="/ap?tab=payments">
            PAY-এ পরিশোধ
          </Anchor>
        )}
      </Group>
      {/* The error of the upload is shown below, with a retry button. */}
      <LastActionError steps={[...steps, { ...upload, error: null }]} />
      <FailureAlert
        error={upload.error}
        title={upload.failed?.file.name}
        onRetry={() => upload.failed && upload.press(upload.failed)}
      />
      <RejectReport id={id} opened={isRejecting} onClose={() => setRejecting(false)} />
    </>
  );
}
