import { Button, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { confirmationChanges, confirmationQueries } from '../../../../api/orders/confirmations';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { CompleteCallButton } from '../../../../shared/orders/confirming/CompleteCallButton';
import { FraudReviewForm } from '../../../../shared/orders/confirming/FraudReviewForm';
import { FraudCheckDetails } from './FraudCheckDetails';
import { findConfirmationCall } from './findConfirmationCall';

interface OrderConfirmationPanelProps {
  orderId: number;
  /** Id of the confirmation call from which the order was opened. */
  queueItemId: number | undefined;
}

/** The steps before an order is shipped: the confirmation call and the fraud check. */
export function OrderConfirmationPanel({ orderId, queueItemId }: OrderConfirmationPanelProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState('');
  /** Error of the last decision. */
  const [failure, setFailure] = useState<unknown>(null);

  const checks = useQuery(confirmationQueries.fraudChecks(orderId));
  const queue = useQuery(confirmationQueries.queue());
  const call = queue.data && findConfirmationCall(queue.data, orderId, queueItemId);

  const run = useChange(confirmationChanges.runFraudCheck, { onDone: () => setFailure(null) });

  return (
    <PageCard
      title={t('confirmations.fraudTitle')}
      end={
        <>
          {call && <CompleteCallButton queueItemId={call.id} />}
          <ShowIfPermitted code="feature.fraud_review">
            <Button
              size="xs"
              variant="light"
              color="teal"
              loading={run.isPending}
              onClick={() => run.press({ order_id: orderId })}
            >
              {t('confirmations.runFraudCheck')}
            </Button>
          </ShowIfPermitted>
        </>
      }
    >
      <Stack>
        <FailureAlert error={run.error ?? failure} />
        {/* Explains why the button to complete the call is missing. */}
        <ShowIfPermitted code="feature.confirm_order">
          <FailureAlert error={queue.error} onRetry={queue.refetch} />
        </ShowIfPermitted>
        <Loaded query={checks}>
          {([latest, ...earlier]) =>
            latest ? (
              <>
                <FraudCheckDetails check={latest} />
                {latest.decision === 'needs_review' && (
                  <FraudReviewForm
                    checkId={latest.id}
                    orderId={orderId}
                    reason={reason}
                    onReasonChange={setReason}
                    onFailure={setFailure}
                  />
                )}
                {earlier.length > 0 && (
                  <Text size="xs" c="dimmed">
                    {t('confirmations.historyCount', { count: earlier.length + 1 })}
                  </Text>
                )}
              </>
            ) : (
              <Text c="dimmed">{t('confirmations.noFraudChecks')}</Text>
            )
          }
        </Loaded>
      </Stack>
    </PageCard>
  );
}
