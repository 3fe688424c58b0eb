import { Button, Card, Group, Stack, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { notifications } from '@mantine/notifications';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { defineChange } from '../../../../../common/office/calls/defineChange';
import { useChange } from '../../../../../common/office/calls/useChange';
import {
  downloadPaymentRunBankFile,
  isMobileWalletMethod,
  type PaymentRun,
  paymentRunChanges,
} from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { ReasonDialog } from '../../../../shared/ReasonDialog';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { billStatusLabel, paymentMethodLabel } from '../../shared/billLabels';
import { Payouts } from './Payouts';
import { RunBreakdown } from './RunBreakdown';
import { ThresholdBadge } from './ThresholdBadge';
import type { RunSteps } from './useRunSteps';

interface RunPanelProps {
  run: PaymentRun;
  threshold: string;
  steps: RunSteps;
  onRun(run: PaymentRun): void;
}

/** A download, defined as a change so that a double click saves only one file. */
const bankFile = defineChange({
  send: ({ id, format }: { id: number; format: 'beftn' | 'rtgs' }) => downloadPaymentRunBankFile(id, format),
  invalidates: () => [],
  retry: 'idempotent',
});

/** Scrolls to the run that was just created or selected. */
const reveal = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' });

/** One payment run with its amounts, approval, and bank files or wallet payouts. */
export function RunPanel({ run, threshold, steps, onRun }: RunPanelProps) {
  const { t } = useTranslation();
  const { id, status, payment_method } = run;
  const [isRejecting, rejecting] = useDisclosure();
  const download = useChange(bankFile);
  const isWallet = isMobileWalletMethod(payment_method);
  const format = payment_method === 'rtgs' ? 'rtgs' : 'beftn';
  const name = t('ap.payments.runWithId', { id });
  return (
    <Card component="section" aria-label={name} padding="lg" ref={reveal} style={{ scrollMarginBlock: 92 }}>
      <Stack>
        <Group gap={8}>
          <Title order={2}>{name}</Title>
          <StatusBadge status={status} label={billStatusLabel(status)} />
          <StatusBadge status={payment_method} label={paymentMethodLabel(payment_method)} />
          <ThresholdBadge run={run} threshold={threshold} />
        </Group>
        <RunBreakdown run={run} />
        <Group gap="sm">
          {status === 'pending_approval' && (
            <>
              <Button
                variant="filled"
                loading={steps.approve.isPending}
                disabled={steps.isBusy}
                onClick={() => steps.approveRun(id, 'panel')}
              >
                {t('common.actions.approve')}
              </Button>
              <Button disabled={steps.isBusy} onClick={rejecting.open}>
                {t('common.actions.reject')}
              </Button>
            </>
          )}
          {status === 'approved' && (
            <Button
              variant="filled"
              loading={steps.post.isPending}
              disabled={steps.isBusy}
              onClick={() => steps.postRun(id)}
            >
              {t('common.actions.post')}
            </Button>
          )}
          {status === 'posted' && !isWallet && (
            <Button
              leftSection={<IconDownload size={16} stroke={1.6} />}
              loading={download.isPending}
              onClick={() => download.press({ id, format })}
            >
              {t('ap.payments.csvDownload', { method: format.toUpperCase() })}
            </Button>
          )}
        </Group>
        <FailureAlert
          error={steps.pressed === 'panel' && steps.approve.failed?.id === id && steps.approve.error}
        />
        <FailureAlert error={steps.pressed === 'post' && steps.post.failed?.id === id && steps.post.error} />
        <FailureAlert error={download.error} />
        {isWallet && <Payouts run={run} />}
      </Stack>
      <ReasonDialog
        title={t('ap.payments.rejectTitle')}
        label={t('ap.payments.rejectCommentLabel')}
        confirm={t('common.actions.reject')}
        change={paymentRunChanges.rejectPaymentRun}
        input={(comment) => ({ id, comment: comment.trim() })}
        onDone={(response) => {
          onRun(response);
          notifications.show({ color: 'orange', message: t('ap.payments.rejectedToDraft', { id }) });
        }}
        opened={isRejecting}
        onClose={rejecting.close}
      />
    </Card>
  );
}
