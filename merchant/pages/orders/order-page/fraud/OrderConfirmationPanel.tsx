import { Alert, Button, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import {
  confirmationKeys,
  getFraudCheck,
  listConfirmQueueItems,
  runFraudCheck,
} from '../../../../api/confirmations';
import { orderKeys } from '../../../../api/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { CompleteCallButton } from '../../../../shared/orders/confirming/CompleteCallButton';
import { FraudReviewForm } from '../../../../shared/orders/confirming/FraudReviewForm';
import { confirmingCall } from './confirmingCall';
import { FraudCheckDetails } from './FraudCheckDetails';

interface OrderConfirmationPanelProps {
  orderId: number;
  /** The waiting call through which the order was opened. */
  queueItemId: number | undefined;
}

/** What an order passes before it ships: the confirming call and the check for fraud. */
export function OrderConfirmationPanel({ orderId, queueItemId }: OrderConfirmationPanelProps) {
  const { t } = useTranslation();
  const [failure, setFailure] = useState<string | null>(null);
  const [reason, setReason] = useState('');

  const checks = useQuery({
    queryKey: confirmationKeys.fraudChecks(orderId),
    queryFn: () => getFraudCheck(orderId),
  });
  const { data: queue = [] } = useQuery({
    queryKey: confirmationKeys.queue(),
    queryFn: listConfirmQueueItems,
  });
  const call = confirmingCall(queue, orderId, queueItemId);
  const latest = checks.data?.[0];

  const run = useSentChange(() => runFraudCheck(orderId), {
    touches: [confirmationKeys.all, orderKeys.detail(orderId)],
    onFailure: setFailure,
  });

  return (
    <PageCard
      title={t('confirmations.fraudTitle')}
      end={
        <>
          {call && <CompleteCallButton queueItemId={call.id} onFailure={setFailure} />}
          <ShowIfPermitted code="feature.fraud_review">
            <Button
              size="xs"
              variant="light"
              color="teal"
              loading={run.isPending}
              onClick={() => run.mutate()}
            >
              {t('confirmations.runFraudCheck')}
            </Button>
          </ShowIfPermitted>
        </>
      }
    >
      <Stack>
        {failure && <Alert color="red">{failure}</Alert>}
        {checks.error && <QueryErrorAlert error={checks.error} />}
        {checks.data?.length === 0 && <Text c="dimmed">{t('confirmations.noFraudChecks')}</Text>}
        {latest && <FraudCheckDetails check={latest} />}
        {latest?.decision === 'needs_review' && (
          <FraudReviewForm
            checkId={latest.id}
            orderId={orderId}
            reason={reason}
            onReasonChange={setReason}
            onFailure={setFailure}
          />
        )}
        {checks.data && checks.data.length > 1 && (
          <Text size="xs" c="dimmed">
            {t('confirmations.historyCount', { count: checks.data.length })}
          </Text>
        )}
      </Stack>
    </PageCard>
  );
}
