import { Button, Group, Stack, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { confirmationChanges } from '../../../api/orders/confirmations';
import { ShowIfPermitted } from '../../../frame/Gates';
import { RejectFraudCheckDialog } from './RejectFraudCheckDialog';

interface FraudReviewFormProps {
  checkId: number;
  orderId: number;
  reason: string;
  onReasonChange: (reason: string) => void;
  /**
   * Called with the error if a decision was refused, and with null after a successful one. The page shows the error,
   * as the form disappears when a colleague has decided the check.
   */
  onFailure: (error: unknown) => void;
  /** For table rows. */
  compact?: boolean;
}

/** A reviewer's decision on a fraud check that the automatic rules left open. */
export function FraudReviewForm({
  checkId,
  orderId,
  reason,
  compact = false,
  ...props
}: FraudReviewFormProps) {
  const { t } = useTranslation();
  const [asks, dialog] = useDisclosure();
  const [decision, setDecision] = useState<'approved' | 'rejected'>('approved');

  const { press, isPending, failure } = useChange(confirmationChanges.decide, {
    onDone() {
      props.onReasonChange('');
      props.onFailure(null);
      dialog.close();
    },
    onFailure: props.onFailure,
  });
  const isRejecting = isPending && decision === 'rejected';

  function decide(verdict: typeof decision) {
    setDecision(verdict);
    press({ id: checkId, order_id: orderId, decision: verdict, reason: reason.trim() || undefined });
  }

  const label = t('confirmations.reviewReason');
  const size = compact ? 'xs' : 'sm';
  return (
    <ShowIfPermitted code="feature.fraud_review">
      <Stack gap={size}>
        <TextInput
          {...(compact ? { 'aria-label': label, placeholder: label } : { label })}
          size={size}
          dir="auto"
          value={reason}
          onChange={(event) => props.onReasonChange(event.currentTarget.value)}
        />
        <Group justify="flex-end" gap="xs" wrap="nowrap">
          <Button size={size} variant="light" color="red" loading={isRejecting} onClick={dialog.open}>
            {t('confirmations.reject')}
          </Button>
          <Button
            size={size}
            variant={compact ? 'light' : 'filled'}
            color="teal"
            loading={isPending && !isRejecting}
            onClick={() => decide('approved')}
          >
            {t('confirmations.approve')}
          </Button>
        </Group>
      </Stack>
      <RejectFraudCheckDialog
        opened={asks}
        orderId={orderId}
        busy={isRejecting}
        failure={decision === 'rejected' ? failure : null}
        onCancel={dialog.close}
        onReject={() => decide('rejected')}
      />
    </ShowIfPermitted>
  );
}
