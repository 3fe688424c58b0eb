import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../common/office/calls/useSentChange';
import { confirmationKeys, releaseQueueItem } from '../../../api/confirmations';
import { ShowIfPermitted } from '../../../frame/Gates';

interface CompleteCallButtonProps {
  queueItemId: number;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

/** The customer has been called; nobody else needs to. */
export function CompleteCallButton({ queueItemId, onFailure }: CompleteCallButtonProps) {
  const { t } = useTranslation();
  const { mutate, isPending } = useSentChange(
    () => releaseQueueItem(queueItemId, { complete: true, outcome: 'call_completed' }),
    { touches: [confirmationKeys.queue()], onFailure },
  );
  return (
    <ShowIfPermitted code="feature.confirm_order">
      <Button size="xs" variant="light" color="teal" loading={isPending} onClick={() => mutate()}>
        {t('confirmations.completeCall')}
      </Button>
    </ShowIfPermitted>
  );
}
