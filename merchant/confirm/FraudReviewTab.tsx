import { Alert, Select } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  confirmationKeys,
  decideFraudCheck,
  FRAUD_DECISIONS,
  type FraudCheck,
  listFraudChecks,
} from '../api/confirmations';
import { orderKeys } from '../api/orders';
import { errorText } from '../frame/errorText';
import { RejectFraudCheckDialog } from '../shared/orders/RejectFraudCheckDialog';
import { FraudReviewRow } from './FraudReviewRow';
import { WorkTable } from './WorkTable';

type Verdict = 'approved' | 'rejected';

export function FraudReviewTab() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [filter, setFilter] = useState<string>('needs_review');
  const checks = useQuery({
    queryKey: confirmationKeys.review(filter),
    queryFn: () => listFraudChecks(filter),
  });
  /** By the check that they are for. */
  const [reasons, setReasons] = useState<Readonly<Record<number, string>>>({});
  const [failure, setFailure] = useState<string | null>(null);
  const [rejected, setRejected] = useState<FraudCheck>();
  const [asks, { open, close }] = useDisclosure();

  const { mutate, isPending, variables, error } = useMutation({
    mutationFn: ({ check, verdict }: { check: FraudCheck; verdict: Verdict }) =>
      decideFraudCheck(check.id, { decision: verdict, reason: reasons[check.id]?.trim() || undefined }),
    async onSuccess(_, { verdict }) {
      // A rejection cancels the order as well.
      const touched = verdict === 'rejected' ? [confirmationKeys.all, orderKeys.all] : [confirmationKeys.all];
      await Promise.all(touched.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
      setFailure(null);
      close();
    },
    onError: (error) => setFailure(errorText(error)),
  });
  const isDeciding = (check: FraudCheck | undefined, verdict: Verdict) =>
    isPending && variables.check.id === check?.id && variables.verdict === verdict;

  return (
    <>
      <WorkTable
        query={checks}
        emptyText={t('confirmations.reviewEmpty')}
        minWidth={1080}
        columns={[
          t('confirmations.order'),
          t('confirmations.score'),
          t('confirmations.systemTag'),
          t('confirmations.decision'),
          t('confirmations.rulesFired'),
          t('common.actions'),
        ]}
        above={
          <>
            {failure && <Alert color="red">{failure}</Alert>}
            <Select
              w={200}
              aria-label={t('confirmations.decision')}
              data={FRAUD_DECISIONS.map((value) => ({ value, label: t(`confirmations.effects.${value}`) }))}
              value={filter}
              // Choosing the chosen one again takes it back.
              onChange={(value) => setFilter(value ?? 'needs_review')}
            />
          </>
        }
        row={(check) => (
          <FraudReviewRow
            key={check.id}
            check={check}
            reason={reasons[check.id] ?? ''}
            onReasonChange={(reason) => setReasons({ ...reasons, [check.id]: reason })}
            isApproving={isDeciding(check, 'approved')}
            isRejecting={isDeciding(check, 'rejected')}
            onApprove={() => mutate({ check, verdict: 'approved' })}
            onReject={() => {
              setRejected(check);
              open();
            }}
          />
        )}
      />
      <RejectFraudCheckDialog
        opened={asks}
        orderId={rejected?.order_id ?? 0}
        busy={isDeciding(rejected, 'rejected')}
        failure={error && variables?.check === rejected ? errorText(error) : null}
        onCancel={close}
        onReject={() => rejected && mutate({ check: rejected, verdict: 'rejected' })}
      />
    </>
  );
}
