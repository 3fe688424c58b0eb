import { Button, Group, Stack, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../common/office/calls/useSentChange';
import { confirmationKeys, decideFraudCheck } from '../../../api/confirmations';
import { orderKeys } from '../../../api/orders';
import { ShowIfPermitted } from '../../../frame/Gates';
import { RejectFraudCheckDialog } from './RejectFraudCheckDialog';

interface FraudReviewFormProps {
  checkId: number;
  orderId: number;
  reason: string;
  onReasonChange: (reason: string) => void;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
  /** For the row of a table. */
  compact?: boolean;
}

/** A reviewer's word on a check that the rules alone could not decide. */
export function FraudReviewForm({
  checkId,
  orderId,
  reason,
  compact = false,
  ...props
}: FraudReviewFormProps) {
  const { t } = useTranslation();
  const [asks, dialog] = useDisclosure();
  const [failure, setFailure] = useState<string | null>(null);

  const { mutate, isPending, variables } = useSentChange(
    (decision: 'approved' | 'rejected') =>
      decideFraudCheck(checkId, { decision, reason: reason.trim() || undefined }),
    {
      // A rejection cancels the order as well.
      touches: [confirmationKeys.all, orderKeys.detail(orderId), orderKeys.lists()],
      onFailure(message) {
        setFailure(message);
        props.onFailure(message);
      },
      onDone() {
        props.onReasonChange('');
        dialog.close();
      },
    },
  );
  const isRejecting = isPending && variables === 'rejected';

  function askToReject() {
    setFailure(null);
    dialog.open();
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
          <Button size={size} variant="light" color="red" loading={isRejecting} onClick={askToReject}>
            {t('confirmations.reject')}
          </Button>
          <Button
            size={size}
            variant={compact ? 'light' : 'filled'}
            color="teal"
            loading={isPending && !isRejecting}
            onClick={() => mutate('approved')}
          >
            {t('confirmations.approve')}
          </Button>
        </Group>
      </Stack>
      <RejectFraudCheckDialog
        opened={asks}
        orderId={orderId}
        busy={isRejecting}
        failure={failure}
        onCancel={dialog.close}
        onReject={() => mutate('rejected')}
      />
    </ShowIfPermitted>
  );
}
