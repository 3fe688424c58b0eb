/*
 * Brings together the confirming call and the fraud checks of one order. Two queries supply the
 * data: the checks of this order, and the whole queue of calls, from which the one that matters is
 * picked. Completing the call and running a check are mutations that refresh what they affect,
 * which in turn redraws the panel. Both of them and the review form report into one failure
 * message above the content.
 */
import { Alert, Button, Stack, Text } from '@mantine/core';
import { useMutation, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  confirmationKeys,
  getFraudCheck,
  listConfirmQueueItems,
  releaseQueueItem,
  runFraudCheck,
} from '../../../api/confirmations';
import { errorText } from '../../../frame/errorText';
import { ShowIfPermitted } from '../../../frame/Gates';
import { PageCard } from '../../../shared/PageCard';
import { QueryErrorAlert } from '../../../shared/QueryErrorAlert';
import { useOrderRefresh } from '../useOrderRefresh';
import { confirmingCall } from './confirmingCall';
import { FraudCheckDetails } from './FraudCheckDetails';
import { FraudReviewForm } from './FraudReviewForm';

interface OrderConfirmationPanelProps {
  orderId: number;
  /** The waiting call through which the order was opened. */
  queueItemId: number | undefined;
}

/** What an order passes before it ships: the confirming call and the check for fraud. */
export function OrderConfirmationPanel({ orderId, queueItemId }: OrderConfirmationPanelProps) {
  const { t } = useTranslation();
  const refresh = useOrderRefresh(orderId);
  const [failure, setFailure] = useState<string | null>(null);
  // Shared by both mutations, so a later failure replaces the earlier one, and a success of either
  // clears it.
  const onError = (error: unknown) => setFailure(errorText(error));

  const checks = useQuery({
    queryKey: confirmationKeys.fraudChecks(orderId),
    queryFn: () => getFraudCheck(orderId),
  });
  // The list defaults to empty, so the search below can run before the queue has arrived.
  const { data: queue = [] } = useQuery({
    queryKey: confirmationKeys.queue(),
    queryFn: listConfirmQueueItems,
  });
  // Without a matching call this is undefined, and the button to complete it isn't drawn.
  const call = confirmingCall(queue, orderId, queueItemId);
  // Takes the first entry as the current check, so the list has to arrive newest first. With three
  // checks the details and the review form use the first, and the line at the bottom counts 3.
  const latest = checks.data?.[0];

  const complete = useMutation({
    // The queue item's id is passed in at the click, so the mutation doesn't depend on which call
    // is picked once the queue has been refreshed.
    mutationFn: (id: number) => releaseQueueItem(id, { complete: true, outcome: 'call_completed' }),
    async onSuccess() {
      // The button keeps its loading state until this resolves. Returning early would let the same
      // call be completed a second time while it is still drawn.
      await refresh(confirmationKeys.queue());
      setFailure(null);
    },
    onError,
  });
  const run = useMutation({
    mutationFn: () => runFraudCheck(orderId),
    async onSuccess() {
      // A new check can alter more than the list shown here: the queue of calls and the list of
      // checks awaiting review are refreshed along with it.
      await refresh(
        confirmationKeys.fraudChecks(orderId),
        confirmationKeys.queue(),
        confirmationKeys.review('needs_review'),
      );
      setFailure(null);
    },
    onError,
  });

  // The text for no checks needs a loaded, empty list; while the data is undefined neither it nor
  // the details appear. The review form is drawn for the decision needs_review alone, so it goes
  // away once a refreshed check carries another decision.
  return (
    <PageCard
      title={t('confirmations.fraudTitle')}
      end={
        <>
          {call && (
            <ShowIfPermitted code="feature.confirm_order">
              <Button
                size="xs"
                variant="light"
                color="teal"
                loading={complete.isPending}
                onClick={() => complete.mutate(call.id)}
              >
                {t('confirmations.completeCall')}
              </Button>
            </ShowIfPermitted>
          )}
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
          <ShowIfPermitted code="feature.fraud_review">
            <FraudReviewForm orderId={orderId} checkId={latest.id} onFailure={setFailure} />
          </ShowIfPermitted>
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
