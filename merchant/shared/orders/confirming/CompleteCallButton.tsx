import { Button, type ButtonProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import { confirmationChanges } from '../../../api/orders/confirmations';
import { ShowIfPermitted } from '../../../frame/Gates';

/** Marks the confirmation call as made, which removes it from the queue. */
export function CompleteCallButton({ queueItemId, ...button }: ButtonProps & { queueItemId: number }) {
  const { t } = useTranslation();
  const { press, isPending } = useChange(confirmationChanges.completeCall, {
    onFailure: toastFailure,
  });
  return (
    <ShowIfPermitted code="feature.confirm_order">
      <Button
        size="xs"
        variant="light"
        color="teal"
        {...button}
        loading={isPending}
        onClick={() => press({ id: queueItemId })}
      >
        {t('confirmations.completeCall')}
      </Button>
    </ShowIfPermitted>
  );
}
