/*
 * Lets a reviewer approve or reject a fraud check, with an optional reason. Approving sends at
 * once, while rejecting first goes through a dialog; both end in the same mutation, which differs
 * only in the decision it is given. After success the affected queries are refreshed before the
 * form is emptied and the dialog closed.
 */
import { Button, Group, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { confirmationKeys, decideFraudCheck } from '../../../api/confirmations';
import { orderKeys } from '../../../api/orders';
import { errorText } from '../../../frame/errorText';
import { RejectFraudCheckDialog } from '../../../shared/orders/RejectFraudCheckDialog';
import { useOrderRefresh } from '../useOrderRefresh';

interface FraudReviewFormProps {
  orderId: number;
  checkId: number;
  /**
   * Null clears the message that the parent shows.
   */
  onFailure: (message: string | null) => void;
}

/** A reviewer's word on a check that the rules alone could not decide. */
export function FraudReviewForm({ orderId, checkId, onFailure }: FraudReviewFormProps) {
  const { t } = useTranslation();
  const refresh = useOrderRefresh(orderId);
  const [reason, setReason] = useState('');
  const [asks, { open, close }] = useDisclosure();

  const { mutate, isPending, variables, error, reset } = useMutation({
    // A reason of blanks alone becomes undefined, so no empty text is sent.
    mutationFn: (decision: 'approved' | 'rejected') =>
      decideFraudCheck(checkId, { decision, reason: reason.trim() || undefined }),
    // Awaiting the refresh keeps the mutation pending, and with it the button's loading state,
    // until the refresh has finished.
    async onSuccess() {
      // A rejection cancels the order as well.
      await refresh(
        confirmationKeys.fraudChecks(orderId),
        confirmationKeys.review('needs_review'),
        orderKeys.lists(),
      );
      onFailure(null);
      setReason('');
      close();
    },
    onError: (error) => onFailure(errorText(error)),
  });
  // The variables outlast the request, so isPending has to be checked as well. This tells which of
  // the two buttons shows the loading state.
  const isRejecting = isPending && variables === 'rejected';

  function askToReject() {
    // Clears the error of an earlier attempt. The dialog shows the mutation's error, so a failed
    // approval would otherwise greet the reviewer there.
    reset();
    open();
  }

  return (
    <>
      <TextInput
        label={t('confirmations.reviewReason')}
        value={reason}
        onChange={(event) => setReason(event.currentTarget.value)}
      />
      <Group justify="flex-end" gap="xs">
        <Button variant="light" color="red" loading={isRejecting} onClick={askToReject}>
          {t('confirmations.reject')}
        </Button>
        <Button
          variant="filled"
          color="teal"
          loading={isPending && !isRejecting}
          onClick={() => mutate('approved')}
        >
          {t('confirmations.approve')}
        </Button>
      </Group>
      <RejectFraudCheckDialog
        opened={asks}
        orderId={orderId}
        busy={isRejecting}
        failure={error && errorText(error)}
        onCancel={close}
        onReject={() => mutate('rejected')}
      />
    </>
  );
}
